import { BiliardEngine } from '../../../../logic/pool/biliard.ts';
import { SnookerEngine } from '../../../../logic/pool/snooker.ts';
import { serveTasks } from '../task-worker.ts';

const tasks = {
  /** Calculates the computer player's shot, by trying many on a copy of the table. */
  biliard: (g: Parameters<typeof BiliardEngine.Game.bot>[0], seat: number) =>
    BiliardEngine.Game.bot(g, seat, Math.random),
  snooker: (g: Parameters<typeof SnookerEngine.Game.bot>[0], seat: number) =>
    SnookerEngine.Game.bot(g, seat, Math.random),
};

export type PoolTasks = typeof tasks;
serveTasks(tasks);
