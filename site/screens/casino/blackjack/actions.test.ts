import { expect, test, vi } from 'vitest';
import { eventually } from '../../../../tests/kit/eventually.ts';
import { REACTION_MS } from '../../../base/noticed.ts';
import { prof } from '../../../player/player.ts';
import { actionBar } from './actions.ts';
import type { View } from './net.ts';

function showButtons(): void {
  document.body.innerHTML = `<div id="actions">
    ${['aSplit', 'aDouble', 'aStand', 'aHit'].map(id => `<button id="${id}"></button>`).join('')}</div>`;
}

/** Clicks a button of the bar at the given time after it has appeared. */
function click(id: string, afterMs = REACTION_MS): void {
  const event = new MouseEvent('click');
  Object.defineProperty(event, 'timeStamp', { value: performance.now() + afterMs });
  document.getElementById(id)!.dispatchEvent(event);
}

/** The table's state during the player's turn. */
const view = {
  phase: 'playing',
  you: 0,
  turn: { seat: 0, hand: 0 },
  opts: { bet: 50 },
} as unknown as View;

test('blackjack: after STAND on the first hand of a split, the focus stays on STAND; the next round starts on HIT', async () => {
  showButtons();
  prof.credit = 1000;
  const see = actionBar({ act: async () => ({ ok: true }) });
  const turn = (hand: number) =>
    ({
      ...{ phase: 'playing', you: 0, turn: { seat: 0, hand } },
      opts: { bet: 50, double: true, split: false },
    }) as unknown as View;
  const focused = () => document.activeElement?.id;
  // Simulates a browser, which removes the focus from a button when it is hidden.
  const blur = () => (document.activeElement as HTMLElement).blur();
  for (const type of ['keydown', 'keyup']) document.dispatchEvent(new Event(type));

  see(turn(0));
  expect(focused()).toBe('aHit');
  click('aStand');
  blur();
  see(turn(1));
  await eventually(() => expect(focused()).toBe('aStand'));
  blur();
  see({ phase: 'dealer', you: 0, opts: null } as View);
  see(turn(0));
  expect(focused()).toBe('aHit');
});

test('blackjack: a quick second press of Enter on HIT draws no second card', async () => {
  showButtons();
  const act = vi.fn(async () => ({ ok: true }));
  const see = actionBar({ act });
  const bar = document.getElementById('actions')!;
  see({ ...view });
  click('aHit');
  see({ ...view });
  await eventually(() => expect(bar.hidden).toBe(false));
  click('aHit');
  expect(act).toHaveBeenCalledOnce();
});

test('blackjack: a press before the player can have noticed the buttons draws no card', () => {
  showButtons();
  const act = vi.fn(async () => ({ ok: true }));
  actionBar({ act })(view);
  click('aHit', 100);
  expect(act).not.toHaveBeenCalled();
  click('aHit', 600);
  expect(act).toHaveBeenCalledOnce();
});

test('blackjack: a quick second press of H draws no second card, even if the page was busy meanwhile', async () => {
  vi.useFakeTimers();
  showButtons();
  const act = vi.fn(async () => ({ ok: true }));
  const see = actionBar({ act });
  for (const pressedAt of [10_000, 10_200]) {
    see({ ...view });
    const event = new KeyboardEvent('keydown', { key: 'h' });
    Object.defineProperty(event, 'timeStamp', { value: pressedAt });
    dispatchEvent(event);
    await vi.advanceTimersByTimeAsync(1000);
  }
  vi.useRealTimers();
  expect(act).toHaveBeenCalledOnce();
});

test('blackjack: HIT reacts again to a player who keeps pressing it', async () => {
  vi.useFakeTimers();
  showButtons();
  const act = vi.fn(async () => ({ ok: true }));
  const see = actionBar({ act });
  for (let presses = 0; presses < 6; presses++) {
    see({ ...view });
    click('aHit');
    await vi.advanceTimersByTimeAsync(300);
  }
  vi.useRealTimers();
  expect(act).toHaveBeenCalledTimes(2);
});

test('blackjack: when betting closes, the buttons appear 0.4 seconds later; afterwards they appear at once', async () => {
  vi.useFakeTimers();
  showButtons();
  const see = actionBar({ act: async () => ({ ok: true }) });
  const bar = document.getElementById('actions')!;
  see({ phase: 'betting', you: 0, opts: null } as View);
  see({ ...view, opts: null });
  see(view);
  await vi.advanceTimersByTimeAsync(399);
  expect(bar.hidden).toBe(true);
  await vi.advanceTimersByTimeAsync(1);
  expect(bar.hidden).toBe(false);
  see({ ...view, opts: null });
  expect(bar.hidden).toBe(true);
  see(view);
  expect(bar.hidden).toBe(false);
  vi.useRealTimers();
});

test('blackjack: the buttons stay hidden while a player goes on placing chips with the space bar', async () => {
  vi.useFakeTimers();
  showButtons();
  const see = actionBar({ act: async () => ({ ok: true }) });
  const bar = document.getElementById('actions')!;
  see({ phase: 'betting', you: 0, opts: null } as View);
  see({ ...view, opts: null });
  await vi.advanceTimersByTimeAsync(1000);
  for (let presses = 0; presses < 5; presses++) {
    dispatchEvent(new KeyboardEvent('keydown', { key: ' ' }));
    see({ ...view });
    await vi.advanceTimersByTimeAsync(200);
    expect(bar.hidden).toBe(true);
  }
  await vi.advanceTimersByTimeAsync(200);
  expect(bar.hidden).toBe(false);
  vi.useRealTimers();
});

test.each([
  ['a key is held down', 'v', true, ''],
  ['another key than Enter and Space is pressed repeatedly', 'h', false, ''],
  ['the player writes a message', ' ', false, '<input>'],
])('blackjack: the buttons appear while %s', async (_, key, repeat, field) => {
  vi.useFakeTimers();
  showButtons();
  document.body.insertAdjacentHTML('beforeend', field);
  document.querySelector('input')?.focus();
  const see = actionBar({ act: async () => ({ ok: true }) });
  see({ phase: 'betting', you: 0, opts: null } as View);
  see({ ...view });
  for (let presses = 0; presses < 3; presses++) {
    dispatchEvent(new KeyboardEvent('keydown', { key, repeat }));
    await vi.advanceTimersByTimeAsync(200);
  }
  vi.useRealTimers();
  expect(document.getElementById('actions')!.hidden).toBe(false);
});
