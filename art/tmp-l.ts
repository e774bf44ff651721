import { loadingPicture } from './lobby/loading.ts';
import { save } from './save.ts';
save(await loadingPicture(), '/tmp/ws/loading.webp', 220000, 84);
