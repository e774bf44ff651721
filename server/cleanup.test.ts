import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { VeskRules } from '../logic/index.ts';
import { openKeyValues } from './base/key-values.ts';
import { openStore, type Store } from './base/store.ts';
import { condensePlayer, startCleanup } from './cleanup.ts';
import { openLedger } from './ledger.ts';
import { openPlayers } from './players.ts';
import type { Services } from './services.ts';

const DAY = 86_400_000;
const HOUR = 3_600_000;
let folder: string;
let store: Store;
let now: number;

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'performance'] });
  folder = mkdtempSync(join(tmpdir(), 'tidy-'));
  store = openStore(folder);
  now = Date.parse('2026-03-04T12:00+02:00');
});
afterEach(() => {
  vi.useRealTimers();
  store.close();
  rmSync(folder, { recursive: true });
});

function open() {
  const players = openPlayers(store, () => now);
  const settings = VeskRules.merge();
  const ledger = openLedger({
    store,
    players,
    now: () => now,
    settings: () => settings,
    changed() {},
  });
  const table = ledger.bank('sah', 'sah/s1');
  return {
    ...players,
    newPlayer() {
      const { id } = store.run(
        "INSERT INTO players (name, name_key, created_at, last_seen) VALUES ('A', 'a', 0, 0)",
      );
      ledger.give(id, 'start', 100_000);
      return id;
    },
    play(player: number, rounds: number, won: number) {
      for (let i = 0; i < rounds; i++) {
        table.take(player, 10);
        table.pay(player, won);
      }
    },
  };
}

const count = (sql: string) => store.get<{ n: number }>(`SELECT count(*) AS n FROM ${sql}`)?.n;
const sums = () =>
  store.all<{ credit: number; sum: number }>(
    `SELECT credit, (SELECT sum(amount) FROM ledger WHERE player = players.id) +
       (SELECT coalesce(sum(net), 0) FROM tallies WHERE player = players.id) AS sum FROM players`,
  );

test('old rounds are condensed into one sum per week, and every credit still matches its entries', () => {
  const { newPlayer, play } = open();
  const [ana, dan] = [newPlayer(), newPlayer()];
  for (const won of [0, 25, 5]) {
    play(ana, 400, won);
    play(dan, 3, won);
    now += 7 * DAY;
  }
  now -= 7 * DAY;
  const before = sums().map(({ credit }) => credit);
  const tidy = startCleanup({ store, keyValues: openKeyValues(store), now: () => now } as Services);
  vi.advanceTimersByTime(HOUR + 60_000);
  tidy.close();
  // The ledger still has every round of this week and last week.
  expect(count("ledger WHERE kind = 'stake'")).toBe(2 * 403);
  expect(store.all('SELECT player, rounds, net FROM tallies WHERE net <> 0')).toMatchObject([
    { player: ana, rounds: 400, net: -4000 },
    { player: dan, rounds: 3, net: -30 },
  ]);
  expect(sums()).toMatchObject(before.map(credit => ({ credit, sum: credit })));
  expect(count('standings')).toBe(2);
});

test('all rounds of a player who deletes the account are condensed at once', async () => {
  const { newPlayer, play } = open();
  const [ana, dan] = [newPlayer(), newPlayer()];
  play(ana, 700, 15);
  play(dan, 1, 5);
  await condensePlayer(store, ana);
  expect(store.all('SELECT player FROM ledger WHERE game IS NOT NULL')).toMatchObject([
    { player: dan },
    { player: dan },
  ]);
  expect(sums().every(({ credit, sum }) => credit === sum)).toBe(true);
});

test("a session stays valid while it is used, and expires when it isn't", () => {
  const { newPlayer, signIn, byToken } = open();
  const ana = newPlayer();
  const [phone, computer] = [signIn(ana), signIn(ana)];
  for (let month = 0; month < 8; month++) {
    now += 30 * DAY;
    expect(byToken(phone)?.id).toBe(ana);
  }
  const tidy = startCleanup({ store, keyValues: openKeyValues(store), now: () => now } as Services);
  vi.advanceTimersByTime(HOUR + 2000);
  tidy.close();
  expect([byToken(phone)?.id, byToken(computer)]).toEqual([ana, undefined]);
});

test('a clock that is ahead for a moment deletes neither sessions nor rankings', () => {
  const { newPlayer, signIn, byToken, play } = open();
  const ana = newPlayer();
  const phone = signIn(ana);
  play(ana, 3, 25);
  // The portal's clock in this test. It advances with the fake timers, because these also replace
  // `performance.now`.
  const began = performance.now();
  const time = () => now + performance.now() - began;
  const tidy = startCleanup({ store, keyValues: openKeyValues(store), now: time } as Services);
  vi.advanceTimersByTime(2 * HOUR);
  now += 365 * DAY;
  vi.advanceTimersByTime(10_000);
  now -= 365 * DAY;
  vi.advanceTimersByTime(2 * HOUR);
  tidy.close();
  expect(byToken(phone)?.id).toBe(ana);
  expect(count('standings')).toBe(1);
});

test('remembered responses of inactive players are deleted after a week', () => {
  const { newPlayer } = open();
  for (let i = 0; i < 700; i++) {
    const player = newPlayer();
    for (const days of [6, 8]) {
      const at = now - days * DAY;
      store.run("INSERT INTO last_calls VALUES (?, ?, '{}', ?)", player, `${days}`, at);
    }
  }
  const tidy = startCleanup({ store, keyValues: openKeyValues(store), now: () => now } as Services);
  vi.advanceTimersByTime(HOUR + 60_000);
  tidy.close();
  expect(count("last_calls WHERE name = '8'")).toBe(0);
  expect(count('last_calls')).toBe(700);
});
