import { emoji } from '../emoji.ts';
import { save } from '../save.ts';
import type { Work } from '../work.ts';
import { schoolDesk } from './desk.ts';
import { fair } from './fair.ts';
import { studio } from './studio.ts';

/** Emoji codes of the word categories in the game Fazan, and of the winner's cup. */
const SIGNS = {
  fructe: '1f34e',
  legume: '1f955',
  animale: '1f98a',
  tari: '1f30d',
  orase: '1f3d9-fe0f',
  nume: '1f464',
  meserii: '1f6e0-fe0f',
  plante: '1f338',
  sporturi: '26bd',
  instrumente: '1f3bb',
  mancaruri: '1f372',
  obiecte: '1f3e0',
  cupa: '1f3c6',
};

/** Backgrounds of the party games, and the emoji of Fazan. */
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
  ...Object.entries(SIGNS).map(([name, code]) => ({
    to: `public/games/fazan/img/${name}.webp`,
    from: 'party/works.ts',
    make: (file: string) => emoji(code, 112, file),
  })),
];
