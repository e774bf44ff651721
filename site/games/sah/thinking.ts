import type { ChessMatch } from '../../../logic/boards/sah/match.ts';
import type { ChessPosition } from '../../../logic/boards/sah/position.ts';
import { SahEngine } from '../../../logic/boards/sah.ts';
import { offer } from '../../screens/match/thinker.ts';

const tasks = {
  /** Returns the computer's move at the level of the match. */
  play: (g: ChessMatch, seat: number) => SahEngine.Game.bot(g, seat, Math.random),
  /** Returns a good move for a player who asks for a hint. */
  hint: (s: ChessPosition) => SahEngine.advise(s),
};

export type ChessTasks = typeof tasks;
offer(tasks);
