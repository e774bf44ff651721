import { beforeEach, expect, test, vi } from 'vitest';
import { scope } from '../../base/scope.ts';
import type { View } from '../../screens/casino/blackjack/net.ts';
import './bjlive.ts';

type Clip = { at?: { run(): void } };
const clips = vi.hoisted(() => ({ lay: [] as (() => void)[] }));
vi.mock('../../screens/cards/clip.ts', () => ({
  playClip: (_: unknown, { at }: Clip) =>
    new Promise<void>(over => {
      clips.lay.push(() => {
        at?.run();
        over();
      });
    }),
}));

beforeEach(() => {
  vi.useFakeTimers();
  clips.lay = [];
});

let shown: View | undefined;
const apply = (view: View) => {
  shown = view;
};
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

/** A view of the table with so many cards before the dealer. */
const view = (cards: number, more: object = {}) =>
  ({
    ...{ id: 'b1', phase: 'playing', timeLeft: 10_000, ev: [], seats: [], you: -1 },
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
])('whoever sits on seat %i faces the dealer', (you, places) => {
  const table = { you, seats: Array(5).fill(null) } as unknown as View;
  const spot = (seat: number) => scope.BJ_SPOT?.(seat, table, at => [at, 0])[0];
  expect([0, 1, 2, 3, 4].map(spot)).toEqual(places);
});

test('a card is shown when her hand lays it down, and the player loses no time', async () => {
  shown = view(0);
  await push(view(2));
  expect(shown.dealer.cards).toHaveLength(0);
  await pass(2000);
  clips.lay[0]();
  await pass(0);
  expect(shown).toMatchObject({ timeLeft: 8000, dealer: { cards: ['2s', '2s'] } });

  // Results are read before the next bets open.
  await push(view(2, { phase: 'settle', ev: [{ t: 'results' }] }), view(0, { phase: 'betting' }));
  await pass(3400);
  expect(shown.phase).toBe('settle');
  await pass(100);
  expect(shown.phase).toBe('betting');
  expect(clips.lay).toHaveLength(1);
});

test('a crowd of cards comes without her, and nothing old returns', async () => {
  shown = view(2);
  await push(view(3), view(4), view(5), view(6), view(7));
  clips.lay[0]();
  await pass(300);
  expect(shown.dealer.cards).toHaveLength(4);
  expect(clips.lay).toHaveLength(2);
  // The player opens another table before the next card lies there.
  shown = view(0, { id: 'b2' });
  clips.lay[1]();
  await pass(300);
  expect(shown.id).toBe('b2');
  await push(view(1, { id: 'b2' }));
  clips.lay[2]();
  await pass(0);
  expect(shown.dealer.cards).toHaveLength(1);
});

test('a table that was emptied in the middle of a hand is shown at once', async () => {
  shown = view(0, { dealer: { cards: ['2s', null] } });
  await push(view(0, { phase: 'idle' }));
  expect(shown.phase).toBe('idle');
});
