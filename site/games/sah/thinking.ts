import type { ChessMatch } from '../../../logic/boards/sah/match.ts';
import type { ChessPosition } from '../../../logic/boards/sah/position.ts';
import { SahEngine } from '../../../logic/boards/sah.ts';
import { offer } from '../../screens/match/thinker.ts';

const tasks = {
  /** What the computer plays at the match's level. */
  play: (g: ChessMatch, seat: number) => SahEngine.Game.bot(g, seat, Math.random),
  /** A good move for a player who asks for one. */
  hint: (s: ChessPosition) => SahEngine.advise(s),
};

export type ChessTasks = typeof tasks;
offer(tasks);
