import { save } from '../save.ts';
import type { Work } from '../work.ts';
import { drawPlank } from './plank.ts';
import { velvetRoom } from './velvet.ts';

export const rooms: Work[] = [
  {
    to: 'public/games/vpoker/img/bg.webp',
    from: 'rooms/velvet.ts',
    make: file => save(velvetRoom(), file, 110_000, 82),
  },
  { to: 'site/shell/plank.webp', from: 'rooms/plank.ts', make: drawPlank },
];
