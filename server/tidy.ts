import { setImmediate as otherWork } from 'node:timers/promises';
import type { Store } from './base/store.ts';
import { DAY, weekStart } from './base/week.ts';
import type { Services } from './services.ts';

// Deletes or condenses old data that would otherwise grow forever, in steps too small to delay
// players.

const PAUSE_MS = 250;
const AT_ONCE = 500;
/** Rows per step while a player is waiting for the result. */
const AT_ONCE_IN_HASTE = 2000;
/**
 * Cleanup pauses for this time after the start and after each jump of the system clock: the clock
 * may be wrong for a moment, which would make all data look old.
 */
const CALM_MS = 3_600_000;
const LEAP_MS = 60_000;
/** Sessions not used for this long are deleted; the player then has to sign in again. */
const SIGN_IN_DAYS = 180;
/** Remembered responses are deleted after this time. No phone repeats a request later than that. */
const LAST_CALL_DAYS = 7;

interface Entry {
  id: number;
  player: number;
  at: number;
  /** Null if the entry doesn't belong to a game round; such entries are never deleted. */
  game: string | null;
  amount: number;
}

const ENTRIES = 'SELECT id, player, at, game, amount FROM ledger';

/**
 * Deletes game rounds from the ledger and adds their amounts to the tally of their week, so that
 * each player's credit still equals the sum of all records.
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

/**
 * Moves all of one player's rounds from the ledger to the tallies, in steps, so that other requests
 * needn't wait.
 */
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
  /**
   * Condenses the rounds played before last week. Those of this week and last week stay in the
   * ledger.
   */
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

  /** The cleanup of `last_calls` continues after this player id. */
  let looked = 0;
  /**
   * Deletes old remembered responses of inactive players. For active ones, `lastCalls` deletes
   * them.
   */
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
