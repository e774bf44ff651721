import { beforeAll, expect, test, vi } from 'vitest';
import { gameKeys } from './keys.ts';

const press = vi.fn();
const other = vi.fn();
beforeAll(() => {
  gameKeys({ press, other });
});

let began = 0;
/**
 * Presses keys at the given times in milliseconds. The page reacts to all of them at once, as after
 * a moment in which it was busy.
 */
function type(...keys: [ms: number, key: string][]): void {
  began += 5000;
  for (const [ms, key] of keys) {
    const event = new KeyboardEvent('keydown', { key });
    Object.defineProperty(event, 'timeStamp', { value: began + ms });
    dispatchEvent(event);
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

test('digits select and release a card quickly, but a double press of a letter counts once', () => {
  type([0, '1'], [100, '1'], [200, 'r'], [300, 'r']);
  expect(other.mock.calls).toEqual([['1'], ['1'], ['r']]);
});
