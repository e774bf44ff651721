import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { BJEngine, type BlackjackView } from '../../logic/casino/blackjack.ts';
import { LOST_SEAT } from '../../logic/portal/table-events.ts';
import { seeded } from '../../tests/kit/chance.ts';
import { openTestHub } from '../testing/hub.ts';
import { blackjackNamespace } from './blackjack-namespace.ts';
import type { Hub } from './namespace.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('seven players split, double, leave and time out: every stake is in the ledger exactly once', async () => {
  const { namespace, store, set, newPlayer, close } = openTestHub(
    'bj',
    blackjackNamespace,
    seeded(4),
  );
  set({ blackjack: { tables: [{ id: 'b7', name: 'M', minBet: 10, maxBet: 200, seats: 7 }] } });
  const table = namespace.find?.('b7', 0);
  const see = (id: number) => table?.view(id) as BlackjackView;
  const players = Array.from({ length: 7 }, () => newPlayer());
  const rnd = seeded(9);
  const done = { split: 0, double: 0, left: 0, silent: 0 };

  for (let round = 0; round < 40; round++) {
    for (const { id, ask } of players) {
      if (see(id).you < 0) await ask('sit', { id: 'b7' });
      await ask('bet', { amount: 10 + Math.floor(rnd() * 60) }).catch(() => {});
    }
    for (const { ask } of players) await ask('ready');
    await vi.advanceTimersByTimeAsync(12_000);
    while (see(0).phase === 'playing') {
      const player = players.find(({ id }) => see(id).opts);
      const { opts, dealer } = see(player?.id ?? 0);
      const [up, hidden] = dealer.cards;
      expect([hidden, dealer.value]).toEqual([null, up && BJEngine.value([up]).total]);
      const chance = rnd();
      if (!player || !opts) await vi.advanceTimersByTimeAsync(100);
      else if (chance < 0.04) {
        await player.ask('leave');
        done.left++;
      } else if (chance < 0.08) {
        await vi.advanceTimersByTimeAsync(15_000);
        done.silent++;
      } else {
        const action = opts.split ? 'split' : opts.double && chance < 0.3 ? 'double' : 'stand';
        const { ok } = (await player.ask('act', { action }).catch(() => ({ ok: false }))) as {
          ok: boolean;
        };
        if (!ok) await player.ask('act', { action: 'stand' });
        else if (action !== 'stand') done[action]++;
      }
    }
    while (see(0).phase !== 'betting') await vi.advanceTimersByTimeAsync(250);
  }

  expect(Math.min(...Object.values(done))).toBeGreaterThan(3);
  const count = (sql: string) => store.get<{ n: number }>(`SELECT COUNT(*) AS n FROM ${sql}`)!.n;
  expect(count('open_stakes')).toBe(0);
  expect(
    count(`players WHERE credit < 0 OR credit <>
      (SELECT SUM(amount) FROM ledger WHERE player = players.id)`),
  ).toBe(0);
  expect(count("ledger WHERE kind = 'win'")).toBeGreaterThan(50);
  await close();
});

test('a server stop during a hand refunds the stakes', async () => {
  const { newPlayer, store, close, namespace } = openTestHub('bj', blackjackNamespace, seeded(2));
  const ana = newPlayer();
  await ana.ask('sit', { id: 'b1', seat: 3 });
  await expect(ana.ask('sit', { id: 'b2' })).rejects.toThrow('Stai deja la Masa Mică · Masa 1.');
  await ana.ask('bet', { amount: 50 });
  await ana.ask('ready');
  await vi.advanceTimersByTimeAsync(900);
  expect(namespace.find?.('b1', 0)?.view(ana.id)).toMatchObject({ phase: 'playing', you: 3 });
  const credit = () =>
    store.get<{ credit: number }>('SELECT credit FROM players WHERE id = ?', ana.id)!.credit;
  expect(credit()).toBe(1950);
  const run = store.run;
  let last = 0;
  store.run = (...args) => {
    const result = run(...args);
    last = credit();
    return result;
  };
  await close();
  expect(last).toBe(2000);
});

test('maintenance refunds undecided hands and pays decided ones; the refunded tables reopen at once', async () => {
  const { newPlayer, store, set, close, namespace } = openTestHub(
    'bj',
    blackjackNamespace,
    seeded(3),
  );
  const ids = ['b1', 'b2', 'b3', 'b4'];
  set({ blackjack: { tables: ids.map(id => ({ id, name: id, minBet: 10, maxBet: 200 })) } });
  const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);
  const [bets, dealt, asked, stands, waits] = Array.from({ length: 5 }, () => newPlayer());
  const join = async ({ ask }: typeof bets, id: string) => {
    await ask('sit', { id });
    await ask('bet', { amount: 50 });
  };
  await join(stands, 'b1');
  await join(asked, 'b2');
  await join(waits, 'b2');
  for (const { ask } of [stands, asked, waits]) await ask('ready');
  await pass(900);
  await stands.ask('act', { action: 'stand' });
  await join(bets, 'b3');
  await join(dealt, 'b4');
  await dealt.ask('ready');
  await pass(0);
  const phases = ids.map(id => namespace.find?.(id, 0)?.view(0) as BlackjackView);
  expect(phases.map(({ phase }) => phase)).toEqual(['playing', 'playing', 'betting', 'playing']);

  namespace.onMaintenance?.();
  const eva = newPlayer();
  for (const id of ids.slice(1)) {
    await join(eva, id);
    expect(await eva.ask('leave')).toEqual({ left: true });
  }
  await pass(60_000);
  const last = store.all<{ kind: string }>(
    'SELECT kind FROM ledger WHERE id IN (SELECT max(id) FROM ledger GROUP BY player) ORDER BY player',
  );
  const [refund, win] = ['refund', 'win'];
  expect(last.map(({ kind }) => kind)).toEqual([refund, refund, refund, win, refund, refund]);
  await close();
});

test('a player who leaves before seeing the cards is asked again, and may then leave', async () => {
  const { newPlayer, close } = openTestHub('bj', blackjackNamespace, seeded(2));
  const { ask } = newPlayer();
  await ask('sit', { id: 'b1' });
  await ask('bet', { amount: 50 });
  await ask('ready');
  await vi.advanceTimersByTimeAsync(900);
  expect(await ask('leave', { id: 'b1', round: 0 })).toEqual({ begun: true });
  expect(await ask('act', { action: 'hit' })).toEqual({ ok: true });
  expect(await ask('leave', { id: 'b1', round: 1 })).toEqual({ left: false });
  await vi.advanceTimersByTimeAsync(20_000);
  await close();
});

test('at a full table, one of five idle players loses the seat and is told why', async () => {
  const send = vi.fn();
  const openWithSend = (hub: Hub) => blackjackNamespace({ ...hub, send });
  const { newPlayer, close, namespace } = openTestHub('bj', openWithSend, seeded(2));
  const sleepers = Array.from({ length: 5 }, () => newPlayer());
  for (const { ask } of sleepers) {
    await ask('sit', { id: 'b1' });
    await vi.advanceTimersByTimeAsync(60_000);
  }
  const seated = () => sleepers.map(({ id }) => namespace.seatedAt?.(id) !== undefined);
  await vi.advanceTimersByTimeAsync(4 * 60_000);
  expect(seated()).toEqual([true, true, true, true, true]);
  await vi.advanceTimersByTimeAsync(60 * 60_000);
  expect(seated()).toEqual([false, true, true, true, true]);
  const told = send.mock.calls.filter(([, event]) => event === 'queueMsg');
  expect(told).toEqual([[sleepers[0].id, 'queueMsg', { text: LOST_SEAT }]]);
  await close();
});
