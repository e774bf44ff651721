import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { VeskRules } from '../../logic/index.ts';
import { seeded } from '../../tests/kit/chance.ts';
import { openLedger } from '../ledger.ts';
import { openPlayers } from '../players.ts';
import { openStore } from '../store.ts';
import { rouletteTables } from './casino.ts';
import type { Room, Visitor } from './space.ts';

const PLAYERS = 30;
const ROUNDS = 100;

test('thirty players, a hundred rounds: every stake and payment stands in the ledger once', async () => {
  vi.useFakeTimers();
  const folder = mkdtempSync(join(tmpdir(), 'roulette-'));
  const store = openStore(folder);
  const players = openPlayers(store, Date.now);
  const settings = VeskRules.merge();
  const ledger = openLedger({
    ...{ store, players, now: Date.now },
    settings: () => settings,
    changed() {},
  });
  const chance = vi.fn(seeded(3));
  const room = {
    name: 'roulette',
    house: { players, settings: { all: () => settings }, rnd: chance },
    bank: (table: string, game: string) => ledger.bank(game, `roulette/${table}`),
    changed() {},
    send() {},
  } as unknown as Room;
  const space = rouletteTables(room);
  const table = space.find?.('r1');
  const visitors = Array.from({ length: PLAYERS }, (_, i) => {
    const { id } = store.run(
      'INSERT INTO players (name, name_key, created_at, last_seen) VALUES (?, ?, 0, 0)',
      ...[`J${i}`, `j${i}`],
    );
    ledger.give(id, 'start', 2000);
    const player = { id, name: `J${i}` };
    return { player, watch: () => ({}), watched: () => table } as unknown as Visitor;
  });

  const rnd = seeded(8);
  const keys = ['red', 'black', 'n:7', 'sp:8-11', 'dz:2', 'cl:3', 'co:8-9-11-12', 'low'];
  const ask = (visitor: Visitor, request: string, data = {}) =>
    Promise.resolve(space.requests[request](visitor, data)).catch(() => {});
  for (const visitor of visitors) await ask(visitor, 'sit', { id: 'r1' });

  for (let round = 1; round <= ROUNDS; round++) {
    // Changes of mind and bets that the player cannot afford are part of it.
    for (const visitor of [...visitors, ...visitors.slice(0, 9)]) {
      const key = () => keys[Math.floor(rnd() * keys.length)];
      const bets = { [key()]: 5 + Math.floor(rnd() * 300), [key()]: Math.floor(rnd() * 90) };
      await ask(visitor, 'bets', { bets });
    }
    await vi.advanceTimersByTimeAsync(28_000);
    const seen = visitors.map(({ player }) => table?.view(player.id) as { result: unknown });
    expect(new Set(seen.map(({ result }) => JSON.stringify(result))).size).toBe(1);
    await vi.advanceTimersByTimeAsync(5000);
  }

  expect(chance).toHaveBeenCalledTimes(ROUNDS);
  const sum = (sql: string) => store.get<{ n: number }>(`SELECT ${sql}`)!.n;
  expect(sum('COUNT(*) AS n FROM open_stakes')).toBe(0);
  expect(
    sum(`COUNT(*) AS n FROM players WHERE credit < 0 OR credit <>
      (SELECT SUM(amount) FROM ledger WHERE player = players.id)`),
  ).toBe(0);
  expect(sum("COUNT(*) AS n FROM ledger WHERE kind = 'win'")).toBeGreaterThan(500);
  await space.close?.();
  store.close();
  rmSync(folder, { recursive: true });
  vi.useRealTimers();
});
