import type { ChessMatch } from '../../../logic/boards/sah/match.ts';
import type { ChessPosition } from '../../../logic/boards/sah/position.ts';
import { SahEngine } from '../../../logic/boards/sah.ts';
import { serveTasks } from '../../screens/match/task-worker.ts';

const tasks = {
  /** Returns the computer's move at the level of the match. */
  play: (g: ChessMatch, seat: number) => SahEngine.Game.bot(g, seat, Math.random),
  /** Returns a good move for a player who asks for a hint. */
  hint: (s: ChessPosition) => SahEngine.advise(s),
};

export type ChessTasks = typeof tasks;
serveTasks(tasks);
