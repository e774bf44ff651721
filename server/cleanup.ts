import { setImmediate as otherWork } from 'node:timers/promises';
import type { Store } from './base/store.ts';
import { DAY, weekStart } from './base/week.ts';
import type { Services } from './services.ts';

// Deletes or condenses old data that would otherwise grow forever, in steps too small to delay
// players.

const PAUSE_MS = 250;
const ROWS_PER_STEP = 500;
/** Rows per step while a player is waiting for the result. */
const URGENT_ROWS_PER_STEP = 2000;
/**
 * Cleanup pauses for this time after the start and after each jump of the system clock. The clock
 * may be wrong for a moment, and if it is ahead, all data looks old.
 */
const CLOCK_CHECK_MS = 3_600_000;
const CLOCK_JUMP_MS = 60_000;
/** Sessions not used for this long are deleted; the player then has to sign in again. */
const SIGN_IN_DAYS = 180;
/**
 * Remembered responses are deleted after this time, because no phone repeats a request later than
 * that.
 */
const LAST_CALL_DAYS = 7;

interface Entry {
  id: number;
  player: number;
  at: number;
  /**
   * Null if the entry doesn't belong to a game round, but for example to a bonus. The cleanup keeps
   * such entries.
   */
  game: string | null;
  amount: number;
}

const ENTRIES = 'SELECT id, player, at, game, amount FROM ledger';

/**
 * Deletes game rounds from the ledger and adds their amounts to the tally of their week, so that
 * each player's credit still equals the sum of all records.
 */
function condenseRounds(store: Store, entries: Entry[]): void {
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
export async function condensePlayer(store: Store, player: number): Promise<void> {
  for (;;) {
    const rounds = store.all<Entry>(
      `${ENTRIES} WHERE player = ? AND game IS NOT NULL LIMIT ?`,
      player,
      URGENT_ROWS_PER_STEP,
    );
    if (rounds.length === 0) return;
    store.atomic(() => condenseRounds(store, rounds));
    await otherWork();
  }
}

export function startCleanup({ store, keyValues, now }: Services): { close(): void } {
  /**
   * Condenses the rounds played before last week. Rounds of this week and last week stay in the
   * ledger.
   */
  function condenseOldRounds(): void {
    const done = Number(keyValues.read('folded') ?? 0);
    const lastWeek = weekStart(weekStart(now()) - DAY);
    const entries = store.all<Entry>(
      `${ENTRIES} WHERE id > ? ORDER BY id LIMIT ?`,
      done,
      ROWS_PER_STEP,
    );
    const recent = entries.findIndex(({ at }) => at >= lastWeek);
    const old = recent < 0 ? entries : entries.slice(0, recent);
    if (old.length === 0) return;
    condenseRounds(store, old);
    keyValues.write('folded', old.at(-1)!.id);
  }

  function deleteOldSessions(): void {
    const unused = store.all<{ token: string }>(
      'SELECT token FROM sessions WHERE used_at < ? LIMIT ?',
      now() - SIGN_IN_DAYS * DAY,
      ROWS_PER_STEP,
    );
    for (const { token } of unused) store.run('DELETE FROM sessions WHERE token = ?', token);
  }

  function deleteOldRankings(): void {
    const over = store.all<{ week: number; board: string; player: number }>(
      'SELECT week, board, player FROM standings WHERE week < ? LIMIT ?',
      weekStart(now()),
      ROWS_PER_STEP,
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
  let scannedUpTo = 0;
  /**
   * Deletes old remembered responses of inactive players. Those of active players are deleted by
   * `lastCalls`.
   */
  function deleteOldResponses(): void {
    const upTo = store.get<{ player: number | null }>(
      `SELECT max(player) AS player FROM
       (SELECT player FROM last_calls WHERE player > ? ORDER BY player LIMIT ?)`,
      scannedUpTo,
      ROWS_PER_STEP,
    )?.player;
    store.run(
      'DELETE FROM last_calls WHERE player > ? AND player <= ? AND at < ?',
      scannedUpTo,
      upTo ?? scannedUpTo,
      now() - LAST_CALL_DAYS * DAY,
    );
    scannedUpTo = upTo ?? 0;
  }

  const clockOffset = (): number => now() - performance.now();
  let lastOffset = clockOffset();
  let stableAt = performance.now() + CLOCK_CHECK_MS;
  function isClockStable(): boolean {
    if (Math.abs(clockOffset() - lastOffset) > CLOCK_JUMP_MS)
      stableAt = performance.now() + CLOCK_CHECK_MS;
    lastOffset = clockOffset();
    return performance.now() >= stableAt;
  }

  const tasks = [condenseOldRounds, deleteOldSessions, deleteOldRankings, deleteOldResponses];
  let turn = 0;
  const working = setInterval(() => {
    if (isClockStable()) store.atomic(tasks[turn++ % tasks.length]);
  }, PAUSE_MS);
  working.unref();
  return { close: () => clearInterval(working) };
}
