import { cardRooms } from './boards/card-rooms.ts';
import { duels } from './boards/duel.ts';
import { patience } from './boards/patience.ts';
import { rummy } from './boards/rummy.ts';
import { boards } from './boards/works.ts';
import { brand } from './brand/works.ts';
import { cards } from './cards/works.ts';
import { tournaments } from './lobby/tournaments.ts';
import { lobby } from './lobby/works.ts';
import { parts } from './parts/works.ts';
import { party } from './party/works.ts';
import { rooms } from './rooms/works.ts';
import { slots } from './slots/works.ts';
import { solids } from './solid/works.ts';
import { sounds } from './sound/works.ts';
import type { Work } from './work.ts';

/** All files that the programs in art/ generate. */
export const works: Work[] = [
  ...boards,
  ...duels,
  ...patience,
  ...cardRooms,
  ...rummy,
  ...sounds,
  ...brand,
  ...parts,
  ...cards,
  ...party,
  ...rooms,
  ...slots,
  ...solids,
  ...lobby,
  ...tournaments,
];
