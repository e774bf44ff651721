import { spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { VeskRules } from '../logic/index.ts';
import { openStore, type Store } from './base/store.ts';
import { openLedger } from './ledger.ts';
import { openPlayers } from './players.ts';

const MONDAY = Date.parse('2026-03-02T00:00:00+02:00');
let folder: string;
let store: Store;
let now: number;
let told: number[];

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'ledger-'));
  store = openStore(folder);
  now = MONDAY + 3_600_000;
  told = [];
});
afterEach(() => {
  store.close();
  rmSync(folder, { recursive: true });
});

const open = () => {
  const players = openPlayers(store, () => now);
  const settings = VeskRules.merge();
  const ledger = openLedger({
    store,
    players,
    now: () => now,
    settings: () => settings,
    changed: player => told.push(player),
  });
  const newPlayer = (credit: number): number => {
    const { id } = store.run(
      "INSERT INTO players (name, name_key, created_at, last_seen) VALUES ('A', 'a', 0, 0)",
    );
    ledger.give(id, 'start', credit);
    return id;
  };
  return { ...ledger, newPlayer, credit: (id: number) => players.profile(id).credit };
};
const entries = (player: number) =>
  store
    .all<{ kind: string; amount: number }>('SELECT * FROM ledger WHERE player = ?', player)
    .map(({ kind, amount }) => `${kind} ${amount}`);

test('a table takes, refunds and pays stakes, and the ledger entries add up to the credit', () => {
  const { newPlayer, bank, credit } = open();
  const ana = newPlayer(100);
  const table = bank('sah', 'sah/s1');

  expect(table.take(ana, 101)).toBe(false);
  expect(table.take(ana, 60)).toBe(true);
  table.refund(ana, 20);
  table.pay(ana, 75);
  expect(credit(ana)).toBe(135);
  expect(entries(ana)).toEqual(['start 100', 'stake -60', 'refund 20', 'win 75']);
  const atTable = store.get("SELECT count(*) AS n FROM ledger WHERE round = 'sah/s1'");
  expect(atTable).toMatchObject({ n: 3 });
  expect(store.get('SELECT * FROM open_stakes')).toBeUndefined();
  // Only the part of the stake that wasn't refunded counts as played.
  expect(openPlayers(store, () => now).profile(ana)).toMatchObject({
    spins: 1,
    played: 40,
    bestWin: 75,
  });
});

test('a round that completes a level pays the level bonus and records it in the ledger', () => {
  const { newPlayer, bank, credit } = open();
  const { spins, played, bonus } = VeskRules.merge().levels[0];
  const ana = newPlayer(played);
  const table = bank('sah', 'sah/s1');
  const stake = Math.ceil(played / spins);
  for (let round = 0; round < spins; round++) {
    table.take(ana, stake);
    table.pay(ana, stake);
  }
  expect(credit(ana)).toBe(played + bonus);
  expect(entries(ana).slice(-2)).toEqual([`win ${stake}`, `level_bonus ${bonus}`]);
});

test("a failed change is undone completely, and credit can't change without a ledger entry", () => {
  const { newPlayer, change, credit } = open();
  const ana = newPlayer(100);
  const fail = () =>
    change(ana, ({ prof, entry }) => {
      prof.credit -= 30;
      entry('stake', -30);
      throw new Error('broken rule');
    });
  expect(fail).toThrow('broken rule');
  const unwritten = () =>
    change(ana, ({ prof }) => {
      prof.credit += 5;
    });
  expect(unwritten).toThrow('ledger entries');
  expect(() =>
    change(ana, ({ prof, entry }) => {
      prof.credit += 0.5;
      entry('win', 0.5);
    }),
  ).toThrow();
  expect(credit(ana)).toBe(100);
  expect(entries(ana)).toEqual(['start 100']);
  expect(told).toEqual([ana]);
});

test('after a crash, open stakes and poker chips are refunded exactly once', () => {
  const { newPlayer, bank } = open();
  const [ana, dan] = [newPlayer(500), newPlayer(500)];
  bank('sah', 'sah/s1').take(ana, 100);
  const poker = bank('poker', 'poker/p1');
  poker.take(dan, 200);
  poker.keep(dan, 350, { staked: 50, won: 200 });

  const again = open();
  again.refundOpen();
  again.refundOpen();
  expect([again.credit(ana), again.credit(dan)]).toEqual([500, 650]);
});

test('poker: chips left in the pot by a leaving player count towards the level', () => {
  const { newPlayer, bank } = open();
  const [ana, dan] = [newPlayer(500), newPlayer(500)];
  const table = bank('poker', 'poker/p1');
  for (const player of [ana, dan]) table.take(player, 200);
  table.cashOut(ana, 140);
  table.cashOut(dan, 200);
  const { profile } = openPlayers(store, () => now);
  expect(profile(ana)).toMatchObject({ credit: 440, spins: 1, played: 60 });
  expect(profile(dan)).toMatchObject({ credit: 500, spins: 0, played: 0 });
});

test('wins are added up by week, starting on Monday 00:00 in Romania', () => {
  const { newPlayer, bank } = open();
  const ana = newPlayer(500);
  const win = (at: number) => {
    now = at;
    const table = bank('sah', 'sah/s1');
    table.take(ana, 10);
    table.pay(ana, 20);
  };
  win(MONDAY - 1);
  win(MONDAY);
  win(MONDAY + 6 * 86_400_000);
  const weeks = store.all<{ week: number; rounds: number; won: number }>(
    'SELECT * FROM tallies ORDER BY week',
  );
  expect(weeks).toMatchObject([
    { week: MONDAY - 7 * 86_400_000, rounds: 1, won: 20 },
    { week: MONDAY, rounds: 2, won: 40 },
  ]);
});

test('killing the process while it writes loses no confirmed entry, and the entries still match the credit', async () => {
  store.close();
  const writer = spawn(
    process.execPath,
    ['--import', 'tsx', join(import.meta.dirname, 'testing/spender.ts'), folder],
    { stdio: ['ignore', 'pipe', 'inherit'] },
  );
  let confirmed = 0;
  await new Promise<void>(resolve => {
    writer.stdout.on('data', (text: Buffer) => {
      confirmed = Number(text.toString().trim().split('\n').at(-1)) || confirmed;
      if (confirmed > 300) resolve();
    });
  });
  writer.kill('SIGKILL');
  await new Promise(resolve => writer.on('exit', resolve));

  store = openStore(folder);
  const { n, sum } = store.get<{ n: number; sum: number }>(
    "SELECT count(*) FILTER (WHERE kind = 'stake') AS n, sum(amount) AS sum FROM ledger",
  )!;
  expect(n).toBeGreaterThanOrEqual(confirmed);
  expect(store.get<{ credit: number }>('SELECT credit FROM players')?.credit).toBe(sum);
  const { refundOpen, credit } = open();
  refundOpen();
  expect(credit(1)).toBe(1_000_000);
});
