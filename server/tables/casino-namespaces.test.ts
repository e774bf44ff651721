import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { LOST_SEAT } from '../../logic/portal/table-events.ts';
import { seeded } from '../../tests/kit/chance.ts';
import { openTestHub } from '../testing/hub.ts';
import { blackjackNamespace } from './blackjack-namespace.ts';
import { baccaratNamespace, rouletteNamespace } from './casino-namespaces.ts';
import type { OpenNamespace } from './namespace.ts';

const PLAYERS = 30;
const ROUNDS = 100;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('thirty players, a hundred rounds: every stake and payout is in the ledger exactly once', async () => {
  const chance = vi.fn(seeded(3));
  const { namespace, store, newPlayer, close } = openTestHub('roulette', rouletteNamespace, chance);
  const table = namespace.find?.('r1', 0);
  const players = Array.from({ length: PLAYERS }, () => newPlayer());
  for (const { ask } of players) await ask('sit', { id: 'r1' });

  const rnd = seeded(8);
  const keys = ['red', 'black', 'n:7', 'sp:8-11', 'dz:2', 'cl:3', 'co:8-9-11-12', 'low'];
  for (let round = 1; round <= ROUNDS; round++) {
    // Some players change their bets, and some bets exceed the player's credit.
    for (const { ask } of [...players, ...players.slice(0, 9)]) {
      const key = () => keys[Math.floor(rnd() * keys.length)];
      const bets = { [key()]: 5 + Math.floor(rnd() * 300), [key()]: Math.floor(rnd() * 90) };
      await ask('bets', { bets }).catch(() => {});
    }
    await vi.advanceTimersByTimeAsync(28_000);
    const seen = players.map(({ id }) => table?.view(id) as { result: unknown });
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
  await close();
});

test.each<[string, OpenNamespace, string, object]>([
  ['roulette', rouletteNamespace, 'r1', { red: 10 }],
  ['baccarat', baccaratNamespace, 'c1', { player: 10 }],
])('%s: players receive the same state as in demo mode', async (name, open, id, bets) => {
  const { namespace, newPlayer, close } = openTestHub(name, open, seeded(2));
  const [ana, dan] = [newPlayer(), newPlayer()];
  for (const { ask } of [ana, dan]) await ask('sit', { id });
  await dan.ask('bets', { bets });
  const table = namespace.find?.(id, dan.id);
  const sent = namespace.states?.(table!, [])?.(dan.id);
  expect(
    JSON.parse(`${sent}`),
    'State that differs between players belongs in BetTable.own. All else is sent as spectators see it.',
  ).toEqual({ ...table!.view(dan.id), ev: [] });
  await close();
});

test('roulette: a player who places no bets loses the seat and is told why', async () => {
  const send = vi.fn();
  const openWithSend: OpenNamespace = hub => rouletteNamespace({ ...hub, send });
  const { namespace, newPlayer, close } = openTestHub('roulette', openWithSend, seeded(5));
  const [ana, dan] = [newPlayer(), newPlayer()];
  for (const { ask } of [ana, dan]) await ask('sit', { id: 'r1' });
  await dan.ask('leave');
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(namespace.seatedAt?.(ana.id)).toBeUndefined();
  const told = send.mock.calls.filter(([, event]) => event === 'queueMsg');
  expect(told).toEqual([[ana.id, 'queueMsg', { text: LOST_SEAT }]]);
  await close();
});

test('changed settings apply to a table once it is empty, and spectators stay connected to it', async () => {
  const { namespace, newPlayer, set, close } = openTestHub(
    'roulette',
    rouletteNamespace,
    seeded(1),
  );
  const ana = newPlayer();
  await ana.ask('sit', { id: 'r1' });
  const watched = [namespace.find?.('r1', 0), namespace.find?.('u1', 0)];
  const limits = () => watched.map(table => (table!.view(0) as { minBet: number }).minBet);
  const ids = () => namespace.listRows?.().map(row => (row as { id: string }).id);
  const row = { name: 'Nouă', minBet: 50, maxBet: 100 };
  set({ roulette: { tables: [{ id: 'r9', ...row }], usTables: [{ id: 'u1', ...row }] } });
  expect(ids()).toEqual(['r9', 'u1', 'r1']);
  expect(limits()).toEqual([5, 50]);

  await ana.ask('leave');
  await vi.advanceTimersByTimeAsync(0);
  expect(ids()).toEqual(['r9', 'u1']);
  await expect(ana.ask('sit', { id: 'r1' })).rejects.toThrow('Masa nu există.');
  await close();
});

test('maintenance refunds bets that can still be changed, and pays the others', async () => {
  const { namespace, store, newPlayer, close } = openTestHub(
    'roulette',
    rouletteNamespace,
    () => 0,
  );
  const [ana, dan] = [newPlayer(), newPlayer()];
  await ana.ask('sit', { id: 'r1' });
  await ana.ask('bets', { bets: { 'n:0': 10 } });
  await vi.advanceTimersByTimeAsync(19_000);
  await dan.ask('sit', { id: 'u1' });
  await dan.ask('bets', { bets: { 'n:0': 10 } });
  await dan.ask('spin');
  // The ball is rolling on both wheels, but at the first table, bets can still be changed.
  await vi.advanceTimersByTimeAsync(2000);
  namespace.onMaintenance?.();
  await vi.advanceTimersByTimeAsync(60_000);
  const credit = store.all<{ credit: number }>('SELECT credit FROM players ORDER BY id');
  expect(credit).toMatchObject([{ credit: 2000 }, { credit: 2350 }]);
  await close();
});

test('leaving the previous table after an accepted invitation doesn’t free the new seat', async () => {
  const { namespace, newPlayer, close } = openTestHub('roulette', rouletteNamespace, seeded(4));
  const { id, ask } = newPlayer();
  await ask('sit', { id: 'r1' });
  await namespace.acceptInvite?.(id, 'r2');
  expect(await ask('leave', { id: 'r1', round: 0 })).toEqual({ left: true });
  expect(namespace.seatedAt?.(id)?.id).toBe('r2');
  await close();
});

test.each<[string, OpenNamespace, string, string, object, number]>([
  ['roulette', rouletteNamespace, 'r1', 'bets', { bets: { red: 10 } }, 25_000],
  ['bj', blackjackNamespace, 'b1', 'bet', { amount: 10 }, 13_000],
])(
  '%s: a player who leaves during a round and returns before its end keeps the seat',
  async (name, open, id, bet, stake, closedMs) => {
    const { namespace, newPlayer, close } = openTestHub(name, open, seeded(6));
    const [ana, dan] = [newPlayer(), newPlayer()];
    for (const { ask } of [ana, dan]) {
      await ask('sit', { id });
      await ask(bet, stake);
    }
    await vi.advanceTimersByTimeAsync(closedMs);
    for (const { ask } of [ana, dan]) expect(await ask('leave')).toEqual({ left: false });
    namespace.onReturn?.(ana.id);
    await vi.advanceTimersByTimeAsync(20_000);
    expect([ana, dan].map(player => namespace.seatedAt?.(player.id)?.id)).toEqual([id, undefined]);
    await close();
  },
);
