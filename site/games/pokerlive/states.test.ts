import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PokerState } from '../../screens/poker/net.ts';
import { filmedStates } from './states.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const FILM_MS = 4000;

/** Simulates a filmed table that logs the films it plays and the states it draws, in order. */
function filmedTable() {
  const log: string[] = [];
  let shown: PokerState | undefined;
  const receive = filmedStates(async name => {
    log.push(name);
    await new Promise(done => setTimeout(done, FILM_MS));
  });
  const draw = (state: PokerState): void => {
    shown = state;
    log.push(`${state.name} ${state.turnLeft}`);
  };
  const state = (name: string, more: object = {}): PokerState =>
    ({ name, id: 't', board: [], ev: [], turnLeft: 0, ...more }) as never;
  return {
    told: log,
    /** Draws a state at once, as the screen does with the answer to a request. */
    answer: (name: string, more?: object) => draw(state(name, more)),
    push: (name: string, more?: object) => receive(state(name, more), draw, () => shown),
  };
}

const HAND = { ev: [{ t: 'hand' }] };
const FLOP = ['2c', '7d', '9h'];

test('filmed poker: plays each film before its state is drawn, and deducts its length from the turn', async () => {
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

test('filmed poker: leaves out films while three or more states are waiting', async () => {
  const { told, answer, push } = filmedTable();
  answer('seat');
  push('hand', HAND);
  for (const length of [1, 2, 3, 4])
    push(`${length}`, { board: FLOP.concat(FLOP).slice(0, length) });
  await vi.advanceTimersByTimeAsync(FILM_MS);
  expect(told).toEqual(['seat 0', 'deal', 'hand 0', '1 0', 'board']);
});

test('filmed poker: opens another table without a film and drops the waiting states of the last one', async () => {
  const { told, answer, push } = filmedTable();
  answer('seat');
  push('hand', HAND);
  push('bet');
  answer('other', { id: 'u' });
  await vi.advanceTimersByTimeAsync(FILM_MS);
  push('moved', { ...HAND, id: 'v' });
  expect(told).toEqual(['seat 0', 'deal', 'other 0', 'moved 0']);
});

test('filmed poker: draws both of two states that arrive at the same moment', () => {
  const { told, answer, push } = filmedTable();
  answer('seat');
  push('bet');
  push('turn');
  expect(told).toEqual(['seat 0', 'bet 0', 'turn 0']);
});

test('filmed poker: draws states without films while the page is hidden', () => {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  const { told, answer, push } = filmedTable();
  answer('seat');
  push('hand', HAND);
  push('flop', { board: FLOP });
  expect(told).toEqual(['seat 0', 'hand 0', 'flop 0']);
});
