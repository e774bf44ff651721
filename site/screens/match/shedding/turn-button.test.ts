import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { turnButton } from './turn-button.ts';

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['performance'] });
});
afterEach(() => {
  vi.useRealTimers();
});

test.each([
  ['a press right after the button has appeared is ignored', 100, 0, 0],
  ['a press right after the button has appeared is ignored, even if it lasts', 100, 150, 0],
  ['a deliberate press 0.2 s after the button has appeared counts', 200, 0, 1],
])('%s', (_, ms, duration, presses) => {
  document.body.innerHTML = '<button id="b" hidden></button>';
  const press = vi.fn();
  const show = turnButton('b', press);
  show(true);
  vi.advanceTimersByTime(ms);
  show(true); // a new state of the same turn doesn't begin another pause
  const button = document.getElementById('b')!;
  button.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  vi.advanceTimersByTime(duration);
  button.click();
  expect(press).toHaveBeenCalledTimes(presses);
});

test.each([
  ['the key is released', 'keyup'],
  ['another window gets the focus', 'blur'],
])('a screen reader can press a button that appeared while a key was held, after %s', (_, end) => {
  document.body.innerHTML = '<button id="b" hidden></button>';
  const press = vi.fn();
  const show = turnButton('b', press);
  dispatchEvent(new KeyboardEvent('keydown'));
  show(true);
  dispatchEvent(new Event(end));
  vi.advanceTimersByTime(1000);
  document.getElementById('b')!.click();
  expect(press).toHaveBeenCalledOnce();
});

test('a key held since before the button appeared does not press it, although the key repeats', () => {
  document.body.innerHTML = '<button id="b" hidden></button>';
  const press = vi.fn();
  const show = turnButton('b', press);
  dispatchEvent(new KeyboardEvent('keydown', { key: ' ' }));
  show(true);
  vi.advanceTimersByTime(1000);
  dispatchEvent(new KeyboardEvent('keydown', { key: ' ', repeat: true }));
  dispatchEvent(new KeyboardEvent('keyup', { key: ' ' }));
  document.getElementById('b')!.click();
  expect(press).not.toHaveBeenCalled();
});
