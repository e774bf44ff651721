/*
 * Checks that the answer buttons ignore a press that comes just as a new question appears, and
 * accept the same press 400 ms later. Each test first shows a revealed question and then opens the
 * next one, which is the change that starts the waiting time.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { answerPlates } from './options.ts';
import type { ArenaState } from './types.ts';

beforeEach(() => {
  // Time stands still until a test advances it, so the first press comes at the very moment the
  // question appears.
  vi.useFakeTimers({ toFake: ['performance'] });
  const answer = '<button><b></b><span></span><i></i></button>';
  document.body.innerHTML = `<div id="opts">${answer.repeat(4)}</div><p id="bMsg"></p>`;
});
afterEach(() => {
  vi.useRealTimers();
});

const at = (stage: string, idx: number) =>
  ({
    phase: 'playing',
    me: 0,
    seats: [],
    game: { stage, idx, mine: -1, ok: -1, q: { opts: ['1', '2', '3', '4'] } },
  }) as unknown as ArenaState;

/**
 * Key 2 and the button at index 1 are the same answer, hence the expected choice 1.
 */
const pressKey = () => document.dispatchEvent(new KeyboardEvent('keydown', { key: '2' }));
const click = () => document.querySelectorAll('button')[1].click();

test.each([
  ['key', pressKey],
  ['click', click],
])('quiz: a %s meant for the previous question does not answer the next one', (_, press) => {
  const choose = vi.fn();
  const answers = answerPlates(choose);
  answers.show(at('show', 0), false);
  answers.show(at('q', 1), false);
  press();
  expect(choose).not.toHaveBeenCalled();
  vi.advanceTimersByTime(400);
  press();
  expect(choose).toHaveBeenCalledExactlyOnceWith(1);
});

test('quiz: a key pressed as the question appears does not answer it, even if a busy page reacts later', () => {
  const choose = vi.fn();
  const answers = answerPlates(choose);
  answers.show(at('show', 0), false);
  answers.show(at('q', 1), false);
  // Created before the clock moves, so the event carries the early time although it is dispatched
  // 400 ms later.
  const early = new KeyboardEvent('keydown', { key: '2' });
  vi.advanceTimersByTime(400);
  document.dispatchEvent(early);
  expect(choose).not.toHaveBeenCalled();
});
