import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { BJEngine, type BlackjackTable } from '../../../logic/casino/blackjack.ts';
import { seeded } from '../../../tests/kit/chance.ts';
import { wait } from '../../base/motion.ts';
import { scope } from '../../base/scope.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { View } from '../../screens/casino/blackjack/net.ts';
import { showCredit } from '../../screens/tables/credit.ts';
import './bjlive.ts';

interface Clip {
  until: number;
  rate: number;
  at: { second: number; run(): void };
}
/** Video clips played so far. */
const clips = vi.hoisted(() => [] as Clip[]);
vi.mock('../../screens/cards/clip.ts', () => ({
  async playClip(_: unknown, clip: Clip) {
    clips.push(clip);
    const { until, rate, at } = clip;
    await wait((1000 * at.second) / rate);
    at.run();
    await wait((1000 * (until - at.second)) / rate);
  },
}));

beforeEach(() => {
  vi.useFakeTimers();
  clips.length = 0;
  document.body.innerHTML = '<b id="credit"></b>';
});

// Lets the last clip end, so that it doesn't run on into the next test.
afterEach(() => pass(10_000));

let shown: View | undefined;
const apply = (view: View) => {
  shown = view;
};
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

/** Returns a table view in which the dealer has this number of cards. */
const view = (cards: number, more: object = {}) =>
  ({
    id: 'b1',
    phase: 'playing',
    timeLeft: 10_000,
    ev: [],
    seats: [],
    you: -1,
    opts: null,
    dealer: { cards: Array(cards).fill('2s') },
    ...more,
  }) as unknown as View;

const push = async (...views: View[]) => {
  for (const each of views) scope.BJ_STATE_FILTER?.(each, apply, () => shown);
  await pass(0);
};

test.each([
  [-1, [0, 1, 2, 3, 4]],
  [0, [2, 3, 4, 0, 1]],
  [4, [3, 4, 0, 1, 2]],
])(
  'live blackjack: seen from seat %i (-1 for spectators), the player sits in the middle, facing the dealer',
  (you, positions) => {
    const table = { you, seats: Array(5).fill(null) } as unknown as View;
    const spot = (seat: number) => scope.BJ_SPOT?.(seat, table, at => [at, 0])[0];
    expect([0, 1, 2, 3, 4].map(spot)).toEqual(positions);
  },
);

test("live blackjack: a card appears when the dealer's hand puts it down, and the time to decide keeps running", async () => {
  shown = view(0);
  await push(view(2));
  await pass(2150);
  expect(shown.dealer.cards).toHaveLength(0);
  await pass(50);
  expect(shown.dealer.cards).toHaveLength(2);
  expect(shown.timeLeft).toBeCloseTo(10_000 - 4600 / 2.1, -1);

  // The results stay on the table for 3.5 seconds before the next betting phase is shown.
  await push(view(2, { phase: 'settle', ev: [{ t: 'results' }] }), view(0, { phase: 'betting' }));
  await pass(3400);
  expect(shown.phase).toBe('settle');
  await pass(100);
  expect(shown.phase).toBe('betting');
  expect(clips).toHaveLength(1);
});

test('live blackjack: with many updates waiting, cards appear without the video; those of an earlier table are dropped', async () => {
  shown = view(2);
  await push(view(3), view(4), view(5), view(6), view(7));
  expect(shown.dealer.cards).toHaveLength(4);
  expect(clips).toHaveLength(1);
  await pass(1200);
  expect(shown.dealer.cards).toHaveLength(5);
  // The player opens another table before the next card has been dealt.
  shown = view(0, { id: 'b2' });
  await pass(5000);
  expect(shown.id).toBe('b2');
  await push(view(1, { id: 'b2' }));
  await pass(2200);
  expect(shown.dealer.cards).toHaveLength(1);
});

test('live blackjack: in a background tab, updates are shown at once instead of piling up', async () => {
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  shown = view(2);
  await push(view(3), view(3, { phase: 'settle', ev: [{ t: 'results' }] }), view(0));
  hidden.mockRestore();
  expect(shown.dealer.cards).toHaveLength(0);
  expect(clips).toHaveLength(0);
});

test("live blackjack: the credit changes only after the dealer's last card is shown", async () => {
  const credit = document.getElementById('credit')!;
  shown = view(2);
  await push(view(2, { phase: 'dealer' }), view(3, { phase: 'dealer' }));
  VeskProfile.takeCredit(700);
  showCredit();
  await push(view(3, { phase: 'settle', ev: [{ t: 'results' }] }));
  await pass(1000);
  expect(credit.textContent).not.toBe('700');
  await pass(4000);
  expect(shown.phase).toBe('settle');
  expect(credit.textContent).toBe('700');
});

test('live blackjack: however the neighbours play, the player has at least 12 of 15 seconds to decide', async () => {
  const rnd = seeded(5);
  const names = ['Ana', 'Dan', 'Eva', 'Ion', 'Zoe'];
  const times: number[] = [];
  const table: BlackjackTable = new BJEngine.Table(
    { id: 'b9', name: '', minBet: 10, maxBet: 200 },
    {
      rnd,
      onChange: () =>
        queueMicrotask(() => {
          const update = { ...table.view('Eva'), ev: table.drainEvents() } as View;
          scope.BJ_STATE_FILTER?.(update, see, () => shown);
        }),
    },
  );
  /** Hits more often than is wise, so that many cards are dealt. */
  const play = async (name: string, ms: number) => {
    await pass(ms);
    const may = table.options(name);
    const wish = may?.split ? 'split' : rnd() < 0.2 && may?.double ? 'double' : 'hit';
    await table.act(name, may && may.value > 16 ? 'stand' : wish);
  };
  let asked = false;
  const see = (view: View) => {
    shown = view;
    asked = view.opts !== null;
    if (asked) times.push(view.timeLeft);
  };

  for (const name of names) table.sit({ uid: name, name });
  for (let round = 0; round < 40; round++) {
    for (const name of names) await table.setBet(name, 10);
    for (const name of names) table.setReady(name);
    await pass(900);
    while (table.phase !== 'betting') {
      const turn = names.find(name => table.options(name));
      if (turn && (turn !== 'Eva' || asked)) await play(turn, 1500 * rnd());
      else await pass(50);
    }
  }
  expect(times.length).toBeGreaterThan(40);
  expect(Math.min(...times)).toBeGreaterThan(12_000);
});

test('live blackjack: a table that is emptied during a hand is shown as empty at once', async () => {
  shown = view(0, { dealer: { cards: ['2s', null] } });
  await push(view(0, { phase: 'idle' }));
  expect(shown.phase).toBe('idle');
});
