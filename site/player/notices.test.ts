import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { removeNotices, showNotice } from './notices.ts';

beforeAll(() => {
  vi.useFakeTimers({ toFake: ['performance', 'setTimeout'] });
});
beforeEach(() => document.body.replaceChildren());
afterAll(() => {
  vi.useRealTimers();
});

/** Presses the button of the only notice that has one for 0.15 s. */
function press(): void {
  const button = document.querySelector<HTMLElement>('.choices > button')!;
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

test.each<[string, ('JOIN' | 'other' | 'wait')[], number]>([
  ['counts right after another notice has appeared below', ['JOIN', 'wait', 'other'], 1],
  ['counts right after another notice has disappeared below', ['JOIN', 'other', 'wait'], 1],
  ["doesn't count right after the notice has moved up", ['other', 'JOIN', 'wait'], 0],
])('a press on a notice %s', (_, steps, presses) => {
  const onClick = vi.fn();
  const run = {
    JOIN: () => showNotice({ buttons: [{ text: 'JOIN', onClick }] }),
    other: () => showNotice({ ms: 600 }), // fades out for another 400 ms
    wait: () => vi.advanceTimersByTime(1000),
  };
  for (const step of steps) run[step]();
  press();
  expect(onClick).toHaveBeenCalledTimes(presses);
});

test('a double tap on a button counts once', () => {
  const onClick = vi.fn();
  showNotice({ buttons: [{ text: 'JOIN', onClick }] });
  vi.advanceTimersByTime(1000);
  press();
  press();
  expect(onClick).toHaveBeenCalledTimes(1);
});

test('a press counts on a notice that was hidden until another one was removed', () => {
  const onClick = vi.fn();
  showNotice({});
  const first = document.querySelector('.notice')!;
  const hiding = document.createElement('style');
  hiding.textContent = '.notice ~ .notice { display: none }';
  document.body.append(hiding);
  showNotice({ buttons: [{ text: 'JOIN', onClick }] });
  removeNotices([first]);
  vi.advanceTimersByTime(1000);
  press();
  expect(onClick).toHaveBeenCalledTimes(1);
});
