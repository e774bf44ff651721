import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { TableEvent } from '../../../logic/match/table.ts';
import { VeskProfile } from '../../player/profile.ts';
import { showCredit } from '../tables/credit.ts';
import { tableNews, tellEnd, wakeUp } from './news.ts';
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

test('who takes a seat during the result pause reads no loss of a match never played', () => {
  const hear = tableNews({
    state: () => ({ ...ended, me: 1 }),
    play: () => {},
    resultDelay: () => 2000,
  });
  hear({ t: 'end' } as TableEvent, ended, null);
  vi.advanceTimersByTime(2000);
  expect(document.getElementById('result')?.hidden).toBe(false);
  expect(document.getElementById('rPrize')?.textContent).toBe('200');
});

test('the credit tells who won no sooner than the result does', () => {
  const credit = document.getElementById('credit')!;
  credit.textContent = '900';
  const hear = tableNews({ state: () => ended, play: () => {}, resultDelay: () => 2000 });
  hear({ t: 'end' } as TableEvent, ended, null);
  showCredit();
  expect(credit.textContent).toBe('900');
  vi.advanceTimersByTime(2000);
  expect(credit.textContent).toBe('0');
});

test.each([
  ['who left reads nothing', { ...ended, me: 0 }, ended, 0, true],
  ['who left during the last play reads nothing', null, { ...ended, me: 0 }, 2000, true],
  ['who stays reads it at once', null, { ...ended, me: 1 }, 0, false],
  [
    'who looks on reads of no winner when all have left',
    null,
    { ...ended, seats: [null] },
    0,
    true,
  ],
])('of a match that ended because somebody left, %s', (_, before, S, passed, hidden) => {
  const reason = passed ? '' : 'forfeit';
  const now = hidden ? { ...S, me: -1 } : S;
  const hear = tableNews({ state: () => now, play: () => {}, resultDelay: () => 2000 });
  hear({ t: 'end' } as TableEvent, { ...S, result: { ...result, reason } } as AnyState, before);
  vi.advanceTimersByTime(passed);
  expect(document.getElementById('result')?.hidden).toBe(hidden);
});

test.each([
  ['slept', () => {}, true],
  ['tried to move', wakeUp, false],
])('who %s while time ran out is told of the next match accordingly', (_, does, last) => {
  vi.spyOn(VeskProfile, 'mode', 'get').mockReturnValue('remote');
  const S = { ...ended, me: 1, stake: 0 };
  const hear = tableNews({ state: () => S, play: () => {}, resultDelay: () => 0 });
  hear({ t: 'start' } as TableEvent, S, null);
  does();
  hear({ t: 'timeout', seat: 1 } as TableEvent, S, S);
  hear({ t: 'end' } as TableEvent, S, S);
  expect(document.getElementById('result')?.classList.contains('last')).toBe(last);
});

test('who gets the seat that somebody gave up reads no loss either', () => {
  const S = { ...ended, me: 1, result: { ...result, reason: 'forfeit' } } as AnyState;
  const hear = tableNews({ state: () => S, play: () => {}, resultDelay: () => 0 });
  hear({ t: 'end' } as TableEvent, S, ended);
  expect(document.getElementById('rPrize')?.textContent).toBe('200');
});

test.each([
  ['after a lost line', { id: 't1', phase: 'playing' }, [], 1],
  ['with its news', { id: 't1', phase: 'playing' }, [{ t: 'end' }], 1],
  ['when it has been told', { id: 't1', phase: 'result' }, [], 0],
  ['after a reload', null, [], 0],
  ['at another table', { id: 't2', phase: 'playing' }, [], 0],
])('the end of a match is told once: %s', (_, before, ev: unknown[], told) => {
  tellEnd({ ...ended, id: 't1', ev }, before as AnyState | null);
  expect(ev).toHaveLength(told);
});
