import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { showNotice } from './notices.ts';

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['performance', 'setTimeout'] });
});
afterEach(() => {
  vi.useRealTimers();
});

/** Presses the button of the lowest notice for 0.15 s. */
function press(): void {
  const button = document.querySelector<HTMLElement>('.notice:last-child .choices > button')!;
  button.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  vi.advanceTimersByTime(150);
  button.dispatchEvent(new PointerEvent('pointerup', { bubbles: true }));
  button.click();
}

test.each([
  ['began when the notice had just appeared, even if the finger is lifted later', 100, 0],
  ['began 0.2 s after the notice had appeared', 200, 1],
])('a press counts only if the player can have noticed the notice: it %s', (_, ms, presses) => {
  const onClick = vi.fn();
  showNotice({ buttons: [{ text: 'JOIN', onClick }] });
  vi.advanceTimersByTime(ms);
  press();
  expect(onClick).toHaveBeenCalledTimes(presses);
});

test('a press counts while the time of an older notice ends that has been replaced', () => {
  const onClick = vi.fn();
  showNotice({ about: 'friend 3', ms: 1000 });
  showNotice({ about: 'friend 3', buttons: [{ text: 'JOIN', onClick }] });
  vi.advanceTimersByTime(1450);
  press();
  expect(onClick).toHaveBeenCalledTimes(1);
});
