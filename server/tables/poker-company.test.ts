import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PokerTableSummary, PokerView } from '../../logic/poker/view.ts';
import { seeded } from '../../tests/kit/chance.ts';
import { openTestHub, type TestPlayer } from '../testing/hub.ts';
import { pokerNamespace } from './poker-namespace.ts';

// Players who join or leave must not influence who wins a pot.

const MINUTE = 60_000;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

function openPoker(seed: number, settings = {}) {
  const hub = openTestHub('poker', pokerNamespace('poker'), seeded(seed));
  hub.set({ poker: settings });
  const seatOf = (player: TestPlayer) => hub.namespace.seatedAt?.(player.id);
  const view = (player: TestPlayer) => seatOf(player)?.view(player.id) as PokerView | undefined;
  const credit = ({ id }: TestPlayer) =>
    hub.store.get<{ credit: number }>('SELECT credit FROM players WHERE id = ?', id)!.credit;
  const line = (at: string) =>
    (hub.namespace.listRows?.() as PokerTableSummary[] | undefined)?.find(({ id }) => id === at);
  return { ...hub, seatOf, view, credit, line };
}

type Poker = ReturnType<typeof openPoker>;

/** Plays until at most one player in the hand can still bet, so that the cards are revealed. */
async function allIn({ view }: Poker, players: TestPlayer[]): Promise<void> {
  for (let step = 0; step < 5000; step++) {
    const open = players.map(view).find(seen => seen?.toAct === -1 && seen.stage !== 'waiting');
    if (open && !open.result) return;
    for (const player of players) {
      const { opts, seats = [], you = 0 } = view(player) ?? {};
      if (opts) await player.ask('act', { action: 'allin' });
      if (seats[you]?.broke) await player.ask('rebuy', { amount: 200 });
    }
    await pass(100);
  }
  throw new Error('Nobody went all in.');
}

test('computer players who have called finish the hand after the last human player has left', async () => {
  const poker = openPoker(3);
  const [ana, dan] = [poker.newPlayer(), poker.newPlayer()];
  let shown = 0;
  for (let hand = 0; hand < 5; hand++) {
    for (const { ask } of [ana, dan]) await ask('sit', { id: 'p1', buyIn: 200 }).catch(() => {});
    await dan.ask('sitout');
    await allIn(poker, [ana]);
    const table = poker.seatOf(ana)!;
    await ana.ask('leave');
    await dan.ask('leave');
    while (poker.seatOf(ana)) {
      const { result } = table.view(0) as PokerView;
      if (result) expect(result.showdown).toBe(true);
      if (result) shown++;
      await pass(500);
    }
    await pass(1000);
    expect(poker.line('p1')?.players).toBe(0);
  }
  expect(shown).toBeGreaterThan(5);
  await poker.close();
});

test('a full table frees the seat of the player idle for longest, so that newcomers can play', async () => {
  const poker = openPoker(5);
  const sleepers = [1, 2, 3, 4].map(() => poker.newPlayer());
  for (const { ask } of sleepers) {
    await ask('sit', { id: 'p1', buyIn: 200 });
    await ask('sitout');
  }
  await pass(60 * MINUTE);
  const asleep = () => sleepers.filter(poker.seatOf).length;
  expect([asleep(), poker.line('p1')?.players]).toEqual([4, 5]);

  // Two newcomers get seats. The table is then full, so the player idle for longest loses the seat.
  const [ana, dan] = [poker.newPlayer(), poker.newPlayer()];
  for (const { ask } of [ana, dan]) {
    await ask('sit', { id: 'p1', buyIn: 200 });
    await pass(5000);
  }
  expect(poker.view(ana)?.handNo).toBeGreaterThan(0);
  expect([ana, dan].map(player => poker.seatOf(player)?.id)).toEqual(['p1', 'p1']);
  expect([poker.seatOf(sleepers[0]), asleep()]).toEqual([undefined, 3]);
  await poker.close();
});

async function openPrivate(seed: number) {
  const poker = openPoker(seed);
  const [ana, dan, eva] = [poker.newPlayer(), poker.newPlayer(), poker.newPlayer()];
  for (const { id } of [dan, eva]) {
    poker.store.run('INSERT INTO friends VALUES (?, ?), (?, ?)', ana.id, id, id, ana.id);
  }
  const wish = { seats: 3, level: 1, invite: [dan.id, eva.id] };
  const { id } = (await ana.ask('privCreate', wish)) as { id: string };
  const sit = async () => {
    for (const { ask } of [ana, dan]) await ask('sit', { id, buyIn: 1000 });
  };
  return { poker, ana, dan, eva, id, sit };
}

test.each([
  ['private table', ({ ana, dan }) => ana.ask('privRemove', { id: dan.id })],
  [
    "owner's friends",
    ({ poker, dan }) => poker.store.run('DELETE FROM friends WHERE friend = ?', dan.id),
  ],
] as [string, (open: Awaited<ReturnType<typeof openPrivate>>) => unknown][])(
  'a player removed from the %s finishes the hand, and then leaves the table',
  async (_, remove) => {
    const open = await openPrivate(4);
    const { poker, ana, dan, sit } = open;
    await sit();
    await pass(1500);
    const [first, second] = poker.view(ana)?.opts ? [ana, dan] : [dan, ana];
    await first.ask('act', { action: 'raise', amount: 500 });
    await remove(open);
    await second.ask('act', { action: 'allin' });
    await first.ask('act', { action: 'call' });
    await pass(5000);
    expect(poker.view(dan)?.result?.showdown).toBe(true);
    const [won] = poker.view(dan)!.result!.winners;
    const winner = won.seat === poker.view(dan)!.you ? dan : ana;
    await pass(5200);
    expect(poker.seatOf(dan)).toBeUndefined();
    await expect(dan.ask('sit', { buyIn: 200 })).rejects.toThrow('Masa nu există.');
    await ana.ask('leave');
    expect([ana, dan].map(poker.credit)).toEqual(winner === dan ? [1000, 3000] : [3000, 1000]);
    await poker.close();
  },
);

test('a planned server stop pays a decided hand at a private table', async () => {
  const { poker, ana, dan, sit } = await openPrivate(4);
  await sit();
  await allIn(poker, [ana, dan]);
  const closed = poker.namespace.close?.();
  await pass(10_000);
  await closed;
  expect([ana, dan].map(poker.credit).sort()).toEqual([1000, 3000]);
  await poker.close();
});

test('a private table closes a day after the last player has left', async () => {
  const { poker, ana, dan, id, sit } = await openPrivate(4);
  const there = () => poker.namespace.find?.(id, ana.id) !== undefined;
  await pass(23 * 60 * MINUTE);
  await sit();
  await pass(10 * MINUTE);
  for (const { ask } of [ana, dan]) await ask('leave');
  await pass(23 * 60 * MINUTE);
  expect(there()).toBe(true);
  await pass(2 * 60 * MINUTE);
  expect(there()).toBe(false);
  await poker.close();
});

test('a player who stays away leaves after the hand, and can still win it', async () => {
  const poker = openPoker(8, { bots: false });
  const [ana, dan] = [poker.newPlayer(), poker.newPlayer()];
  for (const { ask } of [ana, dan]) await ask('sit', { id: 'p1', buyIn: 200 });
  const { view, seatOf } = poker;
  while (!view(ana)?.result) {
    const { stage } = view(ana)!;
    if (stage === 'flop') poker.namespace.onMissing?.(dan.id);
    for (const player of stage === 'preflop' ? [ana, dan] : [ana]) {
      if (view(player)?.opts) await player.ask('act', { action: 'call' });
    }
    await pass(100);
  }
  expect(view(ana)?.result?.showdown).toBe(true);
  await pass(6000);
  expect([seatOf(ana)?.id, seatOf(dan)]).toEqual(['p1', undefined]);
  await poker.close();
});

test.each(['regular', 'private'])(
  'maintenance at a %s table refunds the bet of a player who has left the hand',
  async whose => {
    const { poker, ana, dan, eva, id } = await openPrivate(4);
    poker.set({ poker: { bots: false } });
    const players = [ana, dan, eva];
    const table = whose === 'private' ? id : 'p1';
    for (const { ask } of players) await ask('sit', { id: table, buyIn: 1000 });
    await pass(1500);
    const first = players.find(player => poker.view(player)?.opts)!;
    await first.ask('act', { action: 'raise', amount: 400 });
    await first.ask('leave');
    expect(poker.credit(first)).toBe(1600);
    poker.namespace.onMaintenance?.();
    expect(players.map(poker.credit)).toEqual([2000, 2000, 2000]);
    // Leftover records would prevent the players from deleting their accounts.
    expect(poker.store.get('SELECT * FROM open_stakes')).toBeUndefined();
    await poker.close();
  },
);
