import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';

beforeAll(async () => {
  vi.useFakeTimers();
  await import('./steady-press.ts');
});
afterAll(() => vi.useRealTimers());

const show = (text: string, label = ''): HTMLElement => {
  const control = document.createElement(text ? 'button' : 'canvas');
  control.textContent = text;
  control.ariaLabel = label;
  document.body.replaceChildren(control);
  document.elementFromPoint = () => control;
  return control;
};

beforeEach(() => {
  // Ends the presses of the previous test.
  dispatchEvent(new Event('scroll'));
});

/** Presses what lies at this place, and returns whether the press counts. */
function press(control: HTMLElement, afterMs: number, x = 100): boolean {
  const pressed = vi.fn();
  control.addEventListener('pointerdown', pressed, { once: true });
  const event = new PointerEvent('pointerdown', { bubbles: true, cancelable: true, clientX: x });
  vi.advanceTimersByTime(afterMs);
  Object.defineProperty(event, 'timeStamp', { value: performance.now() });
  control.dispatchEvent(event);
  return pressed.mock.calls.length > 0;
}

test.each<[string, string, string, pauses: number[], counts: boolean[]]>([
  ['the second press of a double click', 'BET', 'FOLD', [0, 300], [true, false]],
  ['a double click on the same button', 'HIT', 'HIT', [0, 300], [true, true]],
  ['a deliberate press', 'DEAL', 'DRAW', [0, 600], [true, true]],
  [
    'a player who presses the first button again',
    'HIT',
    'HIT',
    [0, 450, 450, 450],
    [true, true, true, true],
  ],
  ['a click on the felt before a window opens', '', 'LEAVE', [0, 200], [true, false]],
  [
    'a player who keeps pressing',
    'JOACĂ',
    'BANCHER',
    [0, 450, 450, 450, 450],
    [true, false, false, false, true],
  ],
])('%s: %s becomes %s', (_, before, after, [first, ...others], counts) => {
  const results = [press(show(before), first)];
  const next = before === after ? (document.body.firstChild as HTMLElement) : show(after);
  for (const pause of others) results.push(press(next, pause));
  expect(results).toEqual(counts);
});

test('a quick press on another control beside the first one counts', () => {
  const first = show('5');
  const second = document.createElement('button');
  second.textContent = '8';
  document.body.append(second);
  expect([press(first, 0, 100), press(second, 200, 115)]).toEqual([true, true]);
});
