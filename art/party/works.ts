import { save } from '../save.ts';
import type { Work } from '../work.ts';
import { schoolDesk } from './desk.ts';
import { fair } from './fair.ts';
import { studio } from './studio.ts';

/** Where the party games are played. */
export const party: Work[] = [
  {
    to: 'public/games/bingo/img/fair.webp',
    from: 'party/fair.ts',
    make: async file => save(fair(), file, 90_000, 82),
  },
  {
    to: 'public/games/arena/img/studio.webp',
    from: 'party/studio.ts',
    make: async file => save(studio(), file, 80_000, 82),
  },
  {
    to: 'public/games/fazan/img/masa.webp',
    from: 'party/desk.ts',
    make: async file => save(schoolDesk(), file, 190_000, 84),
  },
];
