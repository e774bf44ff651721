import type { Frame, GameRow } from './page.ts';

export const slotFrame: Frame = row => row.markup ?? '';

const ids =
  'fructe pirati egipt templul oceanul samurai vikingi roma timpului vampir zombi pirati2 ' +
  'lupulargint jad neon alchimist ferma comori fructe2 sapte legume dacii luckydrop fruitcrash atlantis';

export const slots: GameRow[] = ids.split(' ').map(id => ({ id }));
