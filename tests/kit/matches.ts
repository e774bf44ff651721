import { vi } from 'vitest';
import type { Action, AnyGame, Outcome, TableConfig } from '../../logic/match/game.ts';
import type { Human } from '../../logic/match/seats.ts';
import { type Hooks, MatchTable } from '../../logic/match/table.ts';
import { seeded } from './chance.ts';

export interface Played {
  /** How each match ended. */
  endings: Outcome[];
  /** Actions of computer players that were rejected. */
  refused: { seat: number; action: Action; error?: string }[];
  /** Total win or loss of the human player in seat 0. */
  balance: number;
}

/**
 * Plays whole matches between a human player in seat 0 and computer players. The clock jumps from
 * one timer to the next. The human player sometimes lets the time run out. Needs fake timers.
 */
export async function playMatches(
  game: AnyGame,
  matches: number,
  cfg: Partial<TableConfig> = {},
  seed = 1,
): Promise<Played> {
  const rnd = seeded(seed);
  const played: Played = { endings: [], refused: [], balance: 0 };
  const timers = new Map<object, { at: number; run: () => void }>();
  const take = async (_: Human, amount: number) => {
    played.balance -= amount;
    return amount;
  };
  const hooks: Partial<Hooks> = {
    rnd,
    now: Date.now,
    setTimeout: (run, ms) => {
      const timer = {};
      timers.set(timer, { at: Date.now() + ms, run });
      return timer;
    },
    clearTimeout: timer => timers.delete(timer as object),
    debit: async (seat, amount) => (await take(seat, amount)) === amount,
    extra: take,
    credit: async (_, amount) => {
      played.balance += amount;
    },
  };
  const watched: AnyGame = {
    ...game,
    act: (g, seat, action, chance) => {
      const reply = game.act(g, seat, action, chance);
      if (!reply.ok) played.refused.push({ seat, action, error: reply.error });
      return reply;
    },
    over: g => {
      const outcome = game.over(g);
      if (outcome) played.endings.push(outcome);
      return outcome;
    },
  };

  const settings = { id: 't1', name: 'Masa', seq: 1, stake: 100, ...cfg };
  const table = new MatchTable(settings, hooks, watched);
  while (played.endings.length < matches) {
    // The player sits down before the first match, and again after losing the seat by being
    // inactive for a whole match.
    if (table.phase === 'waiting') table.sit({ uid: 'me', name: 'Ana' });
    const mine = table.phase === 'playing' && game.current(table.g) === 0;
    if (mine && rnd() < 0.97) {
      await table.act('me', game.bot(table.g, 0, rnd));
    } else {
      const [next] = [...timers].sort(([, a], [, b]) => a.at - b.at);
      if (!next) throw new Error(`The table stands still in phase ${table.phase}`);
      timers.delete(next[0]);
      vi.advanceTimersByTime(Math.max(0, next[1].at - Date.now()));
      next[1].run();
    }
    // The table may have queued further steps, such as the end of the match. Waits for all of them.
    let tail: unknown;
    while (tail !== table.lock) {
      tail = table.lock;
      await tail;
    }
    table.drainEvents();
  }
  return played;
}
