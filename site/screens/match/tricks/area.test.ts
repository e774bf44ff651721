import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { el } from '../../../base/dom.ts';
import { trickArea } from './area.ts';

beforeEach(() => {
  vi.useFakeTimers();
  document.body.innerHTML = '<div id="stage"><div id="trick"></div></div>';
  Element.prototype.animate ??= vi.fn();
});
afterEach(() => vi.useRealTimers());

function table() {
  const host = document.getElementById('trick')!;
  const taken = vi.fn();
  const area = trickArea({
    host,
    card: code => el('span', { class: 'card' }, code),
    cardPoint: () => ({ x: 0, y: 0 }),
    seatPoint: () => ({ x: 0, y: 0 }),
    name: seat => el('span', {}, seat),
    leaves() {},
    taken,
  });
  const cards = () => [...host.querySelectorAll('.card')].map(({ textContent }) => textContent);
  return { area, cards, taken };
}

const trick = ['As', 'Ks', 'Qs'].map((c, seat) => ({ seat, c }));

test('a finished trick stays visible for a moment, even after the game has continued', () => {
  const { area, cards, taken } = table();
  area.take(trick, 0);
  area.show([]);
  vi.advanceTimersByTime(1100);
  expect(cards()).toEqual(['As', 'Ks', 'Qs']);
  vi.advanceTimersByTime(700);
  expect(cards()).toEqual([]);
  expect(taken).toHaveBeenCalledOnce();
});

test('a card played while a finished trick is still shown appears at once, and the trick leaves early', () => {
  const { area, cards } = table();
  area.take(trick, 0);
  vi.advanceTimersByTime(100);
  area.free();
  area.show([{ seat: 0, c: 'Ah' }]);
  expect(cards()).toContain('Ah');
  vi.advanceTimersByTime(600);
  expect(cards()).toEqual(['Ah']);
});
