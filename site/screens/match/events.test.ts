import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { TableEvent } from '../../../logic/match/table.ts';
import { showCredit } from '../tables/credit.ts';
import { addMissedEnd, tableEventHandler } from './events.ts';
import type { AnyState } from './types.ts';

beforeEach(() => {
  vi.useFakeTimers();
  document.body.innerHTML = ['credit', 'result', 'rTitle', 'rText', 'rPrize', 'rSub', 'toast']
    .map(id => `<p id="${id}" hidden></p>`)
    .join('');
});
afterEach(() => {
  vi.useRealTimers();
});

const result = { winner: 0, winners: [0], draw: false, name: 'Ana', prize: 200, reason: '' };
const seats = [{ name: 'Ana' }, null];
const ended = { phase: 'result', me: -1, stake: 100, result, seats } as unknown as AnyState;

test('a player who takes a seat after the match sees the result like a spectator', () => {
  const handleEvent = tableEventHandler({
    state: () => ({ ...ended, me: 1 }),
    play: () => {},
    resultDelay: () => 2000,
  });
  handleEvent({ t: 'end' } as TableEvent, ended, null);
  vi.advanceTimersByTime(2000);
  expect(document.getElementById('result')?.hidden).toBe(false);
  expect(document.getElementById('rPrize')?.textContent).toBe('200');
});

test('the credit changes only when the result is shown', () => {
  const credit = document.getElementById('credit')!;
  credit.textContent = '900';
  const handleEvent = tableEventHandler({
    state: () => ended,
    play: () => {},
    resultDelay: () => 2000,
  });
  handleEvent({ t: 'end' } as TableEvent, ended, null);
  showCredit();
  expect(credit.textContent).toBe('900');
  vi.advanceTimersByTime(2000);
  expect(credit.textContent).toBe('0');
});

test.each([
  ['hidden from the player who left', { ...ended, me: 0 }, ended, 0, true],
  ['hidden from a player who left during the animation', null, { ...ended, me: 0 }, 2000, true],
  ['shown at once to the player who stayed', null, { ...ended, me: 1 }, 0, false],
  ['hidden from spectators if all players have left', null, { ...ended, seats: [null] }, 0, true],
])('result after a player has left: %s', (_, before, S, passed, hidden) => {
  const reason = passed ? '' : 'forfeit';
  const now = hidden ? { ...S, me: -1 } : S;
  const handleEvent = tableEventHandler({
    state: () => now,
    play: () => {},
    resultDelay: () => 2000,
  });
  handleEvent(
    { t: 'end' } as TableEvent,
    { ...S, result: { ...result, reason } } as AnyState,
    before,
  );
  vi.advanceTimersByTime(passed);
  expect(document.getElementById('result')?.hidden).toBe(hidden);
});

test.each([true, false])(
  'the result offers the next match unless the player loses the seat (%s)',
  leaves => {
    const S = { ...ended, me: 1, stake: 0, leaves };
    const handleEvent = tableEventHandler({ state: () => S, play: () => {}, resultDelay: () => 0 });
    handleEvent({ t: 'end' } as TableEvent, S, S);
    expect(document.getElementById('result')?.classList.contains('last')).toBe(leaves);
  },
);

test('a player who takes over the seat after a forfeit is not shown a loss', () => {
  const S = { ...ended, me: 1, result: { ...result, reason: 'forfeit' } } as AnyState;
  const handleEvent = tableEventHandler({ state: () => S, play: () => {}, resultDelay: () => 0 });
  handleEvent({ t: 'end' } as TableEvent, S, ended);
  expect(document.getElementById('rPrize')?.textContent).toBe('200');
});

test.each([
  ['added if the match ended while disconnected', { id: 't1', phase: 'playing' }, [], 1],
  ['not added if the state has one', { id: 't1', phase: 'playing' }, [{ t: 'end' }], 1],
  ['not added if the result was already shown', { id: 't1', phase: 'result' }, [], 0],
  ['not added after a reload', null, [], 0],
  ['not added at another table', { id: 't2', phase: 'playing' }, [], 0],
])('end event of a match: %s', (_, before, ev: unknown[], told) => {
  addMissedEnd({ ...ended, id: 't1', ev }, before as AnyState | null);
  expect(ev).toHaveLength(told);
});
