import type { Rnd } from './chance.ts';
import { cancel, later, now, report, type Timer } from './platform.ts';

// What every table of several players needs, whatever is played at it: work that is done one piece
// after another, steps that come by themselves, and words for the credit that moves.

/** Chance and time, as the table's host gives them. */
export interface Machine {
  rnd: Rnd;
  setTimeout(run: () => void, ms: number): Timer;
  clearTimeout(timer: Timer): void;
  now(): number;
}

export const machine: Machine = {
  rnd: Math.random,
  setTimeout: later,
  clearTimeout: cancel,
  now,
};

/** Why credit goes to a player; a payout settles what was staked, even when it is 0. */
export type Payment = { refund: true } | { payout: true; staked: number };

/** A player's part of what has just ended. */
export interface Settlement {
  uid: string | number;
  name: string;
  staked: number;
  won: number;
}

/**
 * The work of one table. Whatever awaits credit or changes the game goes through `serial`; a
 * failure reaches only who asked for it. At most one step is due: `after` and `stop` call off the
 * one before, even if its time had come and it only waited for its turn.
 */
export function tableWork(host: Machine) {
  let timer: Timer = 0;
  let due = 0;

  const work = {
    /** The end of all that has been asked for so far. */
    lock: Promise.resolve() as Promise<unknown>,
    serial<T>(task: () => T | Promise<T>): Promise<T> {
      const done = work.lock.then(task);
      work.lock = done.catch(() => {});
      return done;
    },
    after(ms: number, step: () => unknown): Timer {
      work.stop();
      const still = work.still();
      timer = host.setTimeout(() => still(step), ms);
      return timer;
    },
    stop(): void {
      host.clearTimeout(timer);
      timer = 0;
      due++;
    },
    /** For what is worked out elsewhere: queues a task, unless what was due has changed since. */
    still(): (task: () => unknown) => void {
      const mine = due;
      return task => void work.serial(() => (mine === due ? task() : undefined)).catch(report);
    },
  };
  return work;
}
