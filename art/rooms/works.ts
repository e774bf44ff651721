import { save } from '../save.ts';
import type { Work } from '../work.ts';
import { embroideredCloth } from './cloth.ts';
import { highway } from './highway.ts';
import { marbleTable } from './marble.ts';
import { drawPlank } from './plank.ts';
import { roadSign } from './road-sign.ts';
import { velvetRoom } from './velvet.ts';

export const rooms: Work[] = [
  {
    to: 'public/games/vpoker/img/bg.webp',
    from: 'rooms/velvet.ts',
    make: file => save(velvetRoom(), file, 110_000, 82),
  },
  {
    to: 'public/games/baccarat/img/table.webp',
    from: 'rooms/marble.ts',
    make: file => save(marbleTable(), file, 170_000, 84),
  },
  {
    to: 'public/games/table_ro/img/cloth.webp',
    from: 'rooms/cloth.ts',
    make: file => save(embroideredCloth(), file, 90_000, 80),
  },
  {
    to: 'public/games/pinball/img/road.webp',
    from: 'rooms/highway.ts',
    make: file => save(highway(), file, 60_000, 82),
  },
  {
    to: 'public/games/pinball/img/logo.webp',
    from: 'rooms/road-sign.ts',
    make: file => save(roadSign(), file, 70_000, 86),
  },
  { to: 'site/shell/plank.webp', from: 'rooms/plank.ts', make: drawPlank },
];
