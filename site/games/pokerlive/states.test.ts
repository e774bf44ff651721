import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PokerState } from '../../screens/poker/net.ts';
import { filmedStates } from './states.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const FILM_MS = 4000;

/**
 * Simulates a filmed table. `told` lists the films that it played and the states that it drew, in
 * order.
 */
function filmedTable() {
  const told: string[] = [];
  let shown: PokerState | undefined;
  const receive = filmedStates(async name => {
    told.push(name);
    await new Promise(done => setTimeout(done, FILM_MS));
  });
  const draw = (state: PokerState): void => {
    shown = state;
    told.push(`${state.name} ${state.turnLeft}`);
  };
  const state = (name: string, more: object = {}): PokerState =>
    ({ name, id: 't', board: [], ev: [], turnLeft: 0, ...more }) as never;
  return {
    told,
    /** Draws a state at once, as the screen does with the answer to a request. */
    answer: (name: string, more?: object) => draw(state(name, more)),
    push: (name: string, more?: object) => receive(state(name, more), draw, () => shown),
  };
}

const HAND = { ev: [{ t: 'hand' }] };
const FLOP = ['2c', '7d', '9h'];

test('what the dealer does is seen first, and its time is taken off the turn', async () => {
  const { told, answer, push } = filmedTable();
  answer('seat');
  push('hand', { ...HAND, turnLeft: 20_000 });
  expect(told).toEqual(['seat 0', 'deal']);
  await vi.advanceTimersByTimeAsync(FILM_MS);
  push('flop', { board: FLOP, turnLeft: 1000 });
  await vi.advanceTimersByTimeAsync(FILM_MS);
  push('showdown', { board: FLOP });
  expect(told.slice(2)).toEqual(['hand 16000', 'board', 'flop 0', 'showdown 0']);
});

test('a table that falls behind leaves films out until it has caught up', async () => {
  const { told, answer, push } = filmedTable();
  answer('seat');
  push('hand', HAND);
  for (const length of [1, 2, 3, 4])
    push(`${length}`, { board: FLOP.concat(FLOP).slice(0, length) });
  await vi.advanceTimersByTimeAsync(FILM_MS);
  expect(told).toEqual(['seat 0', 'deal', 'hand 0', '1 0', 'board']);
});

test('another table opens without a film, and what came before it is not drawn over it', async () => {
  const { told, answer, push } = filmedTable();
  answer('seat');
  push('hand', HAND);
  push('bet');
  answer('other', { id: 'u' });
  await vi.advanceTimersByTimeAsync(FILM_MS);
  push('moved', { ...HAND, id: 'v' });
  expect(told).toEqual(['seat 0', 'deal', 'other 0', 'moved 0']);
});

test('of two states that come in the same breath, both are drawn', () => {
  const { told, answer, push } = filmedTable();
  answer('seat');
  push('bet');
  push('turn');
  expect(told).toEqual(['seat 0', 'bet 0', 'turn 0']);
});

test('while nobody sees the page, states are drawn as they come', () => {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  const { told, answer, push } = filmedTable();
  answer('seat');
  push('hand', HAND);
  push('flop', { board: FLOP });
  expect(told).toEqual(['seat 0', 'hand 0', 'flop 0']);
});
