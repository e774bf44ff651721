import type { MoaraMatch, MoaraView } from '../../../logic/boards/moara/match.ts';
import { MoaraEngine } from '../../../logic/boards/moara.ts';
import { serveTasks } from '../../screens/match/task-worker.ts';

const tasks = {
  /**
   * Returns the computer's move and, if it closes a mill, the opponent's piece that it will take
   * next.
   */
  play(g: MoaraMatch, seat: number) {
    const action = MoaraEngine.Game.bot(g, seat, Math.random);
    return { action, plan: g.plan };
  },
  /**
   * Suggests a move to the player: the points from which and to which to move, or the piece to
   * take.
   */
  hint(view: MoaraView, seat: number): number[] {
    const position = MoaraEngine.fromView(view);
    if (view.take) return [MoaraEngine.botPickTake(position, seat)];
    const picked = MoaraEngine.advise(position, seat);
    return picked ? [picked.m.from, picked.m.to].filter(point => point >= 0) : [];
  },
};

export type MillTasks = typeof tasks;
serveTasks(tasks);
