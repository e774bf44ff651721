import type { Rnd } from './chance.ts';
import { cancel, later, logError, now, type Timer } from './platform.ts';

// Shared by all multiplayer tables: a task queue, a timer for the next step, and types for
// payments.

/** Random numbers, timers and clock of a table; its host can replace them. */
export interface TableHost {
  rnd: Rnd;
  setTimeout(run: () => void, ms: number): Timer;
  clearTimeout(timer: Timer): void;
  now(): number;
}

export const defaultHost: TableHost = {
  rnd: Math.random,
  setTimeout: later,
  clearTimeout: cancel,
  now,
};

/**
 * The reason for a payment to a player: a refund, or the payout of a round. A payout is sent even
 * if it is 0, because it settles the stake.
 */
export type Payment = { refund: true } | { payout: true; staked: number };

/** A player's result in the round or match that has just ended. */
export interface Settlement {
  uid: string | number;
  name: string;
  staked: number;
  won: number;
}

/**
 * Creates the task queue of one table. Every task that waits for a payment or changes the game runs
 * through `serial`, one after another; if a task fails, only its own promise is rejected. Only one
 * step can be scheduled at a time: `after` and `stop` cancel the previous one, even if its timer
 * has fired and it is waiting in the queue.
 */
export function createTaskQueue(host: TableHost) {
  let timer: Timer = 0;
  let due = 0;

  const work = {
    /** Settles when all tasks queued so far have finished. */
    lastTask: Promise.resolve() as Promise<unknown>,
    serial<T>(task: () => T | Promise<T>): Promise<T> {
      const done = work.lastTask.then(task);
      work.lastTask = done.catch(() => {});
      return done;
    },
    after(ms: number, step: () => unknown): Timer {
      work.stop();
      const ifNotCancelled = work.still();
      timer = host.setTimeout(() => ifNotCancelled(step), ms);
      return timer;
    },
    stop(): void {
      host.clearTimeout(timer);
      timer = 0;
      due++;
    },
    /**
     * Returns a function that queues a task, for example to apply a move that was computed in
     * another thread. The task is skipped if `after` or `stop` was called in the meantime.
     */
    still(): (task: () => unknown) => void {
      const mine = due;
      return task => void work.serial(() => (mine === due ? task() : undefined)).catch(logError);
    },
  };
  return work;
}
