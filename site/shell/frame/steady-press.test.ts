import { afterAll, beforeAll, expect, test, vi } from 'vitest';

beforeAll(async () => {
  vi.useFakeTimers();
  await import('./steady-press.ts');
});
afterAll(() => vi.useRealTimers());

test.each([
  { text: 'HIT', hiddenMs: 250, secondMs: 300, result: 'ignored' },
  { text: 'HIT', hiddenMs: 250, secondMs: 600, result: 'accepted' },
  { text: 'HIT', hiddenMs: 550, secondMs: 600, result: 'ignored' },
  { text: 'CALL 20', next: 'CALL 500', hiddenMs: 250, secondMs: 600, result: 'ignored' },
])(
  '$text is pressed and disappears for $hiddenMs ms: a press after $secondMs ms is $result',
  ({ text, next = text, hiddenMs, secondMs, result }) => {
    const button = document.createElement('button');
    button.textContent = text;
    document.body.replaceChildren(button);
    let visible = true;
    document.elementFromPoint = () => (visible ? button : document.body);
    const pressed = vi.fn();
    button.addEventListener('pointerdown', pressed);
    const press = () => button.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));

    vi.advanceTimersByTime(1000);
    press();
    visible = false;
    vi.advanceTimersByTime(hiddenMs);
    visible = true;
    button.textContent = next;
    vi.advanceTimersByTime(secondMs - hiddenMs);
    press();
    expect(pressed).toHaveBeenCalledTimes(result === 'accepted' ? 2 : 1);
  },
);
