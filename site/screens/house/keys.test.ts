import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { gameKeys } from './keys.ts';

const press = vi.fn();
const other = vi.fn();
beforeAll(() => {
  document.body.innerHTML = '<button id="betPlus"></button>';
  gameKeys({ press, other });
});
beforeEach(() => {
  vi.useFakeTimers();
  vi.advanceTimersByTime(5000);
  return () => void vi.useRealTimers();
});

/** Presses keys at the given times in milliseconds. */
function type(...keys: [ms: number, key: string][]): void {
  let now = 0;
  for (const [ms, key] of keys) {
    vi.advanceTimersByTime(ms - now);
    now = ms;
    (document.activeElement ?? document.body).dispatchEvent(
      new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }),
    );
  }
}

test.each<[string, [number, string][], number]>([
  [
    'a double press counts once',
    [
      [0, ' '],
      [200, ' '],
    ],
    1,
  ],
  [
    'a triple press counts once',
    [
      [0, 'Enter'],
      [300, 'Enter'],
      [600, 'Enter'],
    ],
    1,
  ],
  [
    'a press after a pause counts',
    [
      [0, ' '],
      [550, ' '],
    ],
    2,
  ],
])('the key of the main button: %s', (_, keys, times) => {
  press.mockClear();
  type(...keys);
  expect(press).toHaveBeenCalledTimes(times);
});

test('a quick second press of Enter on a button that was disabled starts no game', () => {
  press.mockClear();
  const plus = document.querySelector<HTMLButtonElement>('#betPlus')!;
  plus.focus();
  type([0, 'Enter']);
  plus.blur();
  type([200, 'Enter']);
  expect(press).not.toHaveBeenCalled();
  type([600, 'Enter']);
  expect(press).toHaveBeenCalledOnce();
});

test('the third quick press of Enter is ignored if the button has the focus again', () => {
  const main = document.querySelector<HTMLButtonElement>('#betPlus')!;
  const pressed: boolean[] = [];
  const note = (event: Event) => pressed.push(!event.defaultPrevented);
  addEventListener('keydown', note);
  main.focus();
  type([0, 'Enter'], [200, 'Enter']);
  main.blur(); // disabled while the cards are dealt
  type([300, 'Enter']);
  main.focus();
  type([300, 'Enter'], [900, 'Enter']);
  removeEventListener('keydown', note);
  expect(pressed).toEqual([true, true, false, false, true]);
});

test('digits select and release a card quickly, but a double press of a letter counts once', () => {
  type([0, '1'], [100, '1'], [200, 'r'], [300, 'r']);
  expect(other.mock.calls).toEqual([['1'], ['1'], ['r']]);
});
