import { setImmediate as otherWork } from 'node:timers/promises';
import type { Store } from './base/store.ts';
import { DAY, weekStart } from './base/week.ts';
import type { Services } from './services.ts';

// Cleanup of old data: what only grows is made smaller bit by bit, each time for a moment that nobody
// notices.

const PAUSE_MS = 250;
const AT_ONCE = 500;
/** Where somebody waits for it. */
const AT_ONCE_IN_HASTE = 2000;
/**
 * A clock that has just been set may be wrong for a moment, in which everything would look old. Also
 * a machine that starts may not know the time yet.
 */
const CALM_MS = 3_600_000;
const LEAP_MS = 60_000;
/** Whoever comes back later has to sign in again. */
const SIGN_IN_DAYS = 180;
/** No phone sleeps longer and then repeats its last call. */
const LAST_CALL_DAYS = 7;

interface Entry {
  id: number;
  player: number;
  at: number;
  /** None for what is no round: these stay. */
  game: string | null;
  amount: number;
}

const ENTRIES = 'SELECT id, player, at, game, amount FROM ledger';

/**
 * Takes rounds out of the ledger. The tally of their week keeps what they moved in all, so that
 * everybody's credit still adds up.
 */
function fold(store: Store, entries: Entry[]): void {
  for (const { id, player, at, game, amount } of entries) {
    if (game === null) continue;
    store.run(
      `INSERT INTO tallies (week, game, player, rounds, won, at, net) VALUES (?, ?, ?, 0, 0, ?, ?)
       ON CONFLICT DO UPDATE SET net = net + excluded.net`,
      weekStart(at),
      game,
      player,
      at,
      amount,
    );
    store.run('DELETE FROM ledger WHERE id = ?', id);
  }
}

/** Folds all that somebody has played, while others go on. */
export async function foldPlayer(store: Store, player: number): Promise<void> {
  for (;;) {
    const rounds = store.all<Entry>(
      `${ENTRIES} WHERE player = ? AND game IS NOT NULL LIMIT ?`,
      player,
      AT_ONCE_IN_HASTE,
    );
    if (rounds.length === 0) return;
    store.atomic(() => fold(store, rounds));
    await otherWork();
  }
}

export function keepTidy({ store, facts, now }: Services): { close(): void } {
  /** This week's rounds and those of the last one can be looked up one by one. */
  function foldOldRounds(): void {
    const done = Number(facts.read('folded') ?? 0);
    const lastWeek = weekStart(weekStart(now()) - DAY);
    const entries = store.all<Entry>(`${ENTRIES} WHERE id > ? ORDER BY id LIMIT ?`, done, AT_ONCE);
    const recent = entries.findIndex(({ at }) => at >= lastWeek);
    const old = recent < 0 ? entries : entries.slice(0, recent);
    if (old.length === 0) return;
    fold(store, old);
    facts.write('folded', old.at(-1)!.id);
  }

  function endSignIns(): void {
    const unused = store.all<{ token: string }>(
      'SELECT token FROM sessions WHERE used_at < ? LIMIT ?',
      now() - SIGN_IN_DAYS * DAY,
      AT_ONCE,
    );
    for (const { token } of unused) store.run('DELETE FROM sessions WHERE token = ?', token);
  }

  function endRankings(): void {
    const over = store.all<{ week: number; board: string; player: number }>(
      'SELECT week, board, player FROM standings WHERE week < ? LIMIT ?',
      weekStart(now()),
      AT_ONCE,
    );
    for (const { week, board, player } of over) {
      store.run(
        'DELETE FROM standings WHERE week = ? AND board = ? AND player = ?',
        week,
        board,
        player,
      );
    }
  }

  /** Up to this player they have been looked through. */
  let looked = 0;
  /** Who plays on loses old ones by that; here go those of people who stay away. */
  function forgetLastCalls(): void {
    const upTo = store.get<{ player: number | null }>(
      `SELECT max(player) AS player FROM
       (SELECT player FROM last_calls WHERE player > ? ORDER BY player LIMIT ?)`,
      looked,
      AT_ONCE,
    )?.player;
    store.run(
      'DELETE FROM last_calls WHERE player > ? AND player <= ? AND at < ?',
      looked,
      upTo ?? looked,
      now() - LAST_CALL_DAYS * DAY,
    );
    looked = upTo ?? 0;
  }

  const set = (): number => now() - performance.now();
  let lastSet = set();
  let calmAt = performance.now() + CALM_MS;
  function isCalm(): boolean {
    if (Math.abs(set() - lastSet) > LEAP_MS) calmAt = performance.now() + CALM_MS;
    lastSet = set();
    return performance.now() >= calmAt;
  }

  const tasks = [foldOldRounds, endSignIns, endRankings, forgetLastCalls];
  let turn = 0;
  const working = setInterval(() => {
    if (isCalm()) store.atomic(tasks[turn++ % tasks.length]);
  }, PAUSE_MS);
  working.unref();
  return { close: () => clearInterval(working) };
}
