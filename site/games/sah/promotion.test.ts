import { expect, test, vi } from 'vitest';
import { page } from './page.ts';
import { promotion } from './promotion.ts';

test('chess: a double click on the target square keeps the choice of a piece open', () => {
  vi.useFakeTimers();
  document.body.innerHTML = page.body;
  const chosen = vi.fn();
  const background = document.getElementById('promo')!;
  const click = () => {
    const event = new MouseEvent('click', { bubbles: true });
    Object.defineProperty(event, 'timeStamp', { value: performance.now() });
    background.dispatchEvent(event);
    return background.hidden;
  };
  promotion().ask(true, chosen);
  vi.advanceTimersByTime(300);
  expect(click()).toBe(false);
  vi.advanceTimersByTime(500);
  expect(click()).toBe(true);
  expect(chosen).toHaveBeenCalledExactlyOnceWith(null);
});
