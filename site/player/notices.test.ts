import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { showNotice } from './notices.ts';

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['performance'] });
});
afterEach(() => {
  vi.useRealTimers();
});

test.each([
  ['began when the notice had just appeared, even if the finger is lifted later', 100, 0],
  ['began 0.2 s after the notice had appeared', 200, 1],
])('a press counts only if the player can have noticed the notice: it %s', (_, ms, presses) => {
  const onClick = vi.fn();
  showNotice({ buttons: [{ text: 'JOIN', onClick }] });
  const button = document.querySelector<HTMLElement>('.notice:last-child .choices > button')!;
  vi.advanceTimersByTime(ms);
  button.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  vi.advanceTimersByTime(150);
  button.dispatchEvent(new PointerEvent('pointerup', { bubbles: true }));
  button.click();
  expect(onClick).toHaveBeenCalledTimes(presses);
});
