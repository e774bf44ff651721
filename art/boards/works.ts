import { save } from '../save.ts';
import type { Work } from '../work.ts';
import { chessBoard } from './chess.ts';
import { drawLeather } from './leather.ts';

const KB = 1024;

export const boards: Work[] = [
  {
    to: 'public/games/sah/img/board.webp',
    from: 'boards/chess.ts',
    make: file => save(chessBoard(), file, 150 * KB),
  },
  { to: 'site/screens/match/pictures/leather.webp', from: 'boards/leather.ts', make: drawLeather },
];
