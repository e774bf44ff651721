/*
 * Checks that the bidding box ignores a click made too soon after it has opened by itself, and
 * accepts one made a little later.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { biddingBox } from './bidding.ts';
import type { WhistState } from './types.ts';

beforeEach(() => {
  // Only the performance clock is faked, so advanceTimersByTime moves it without real waiting.
  vi.useFakeTimers({ toFake: ['performance'] });
});
afterEach(() => {
  vi.useRealTimers();
});

test.each([
  ['0.1 s after the box has opened is ignored', 100, []],
  ['0.2 s after the box has opened counts', 200, [[0]]],
])('whist: a bid %s', (_, ms, bids) => {
  document.body.innerHTML =
    '<div id="wBid" hidden><p id="bidNote"></p><div id="bidBtns"></div></div>';
  const bid = vi.fn();
  const show = biddingBox(bid);
  // With k = 2 and no forbidden bid, the first button stands for 0.
  show({ k: 2, forbidden: -1, bids: [], hand: 0 } as unknown as WhistState['game'], true);
  vi.advanceTimersByTime(ms);
  document.querySelector<HTMLElement>('#bidBtns > button')!.click();
  expect(bid.mock.calls).toEqual(bids);
});
