import { expect, test, vi } from 'vitest';
import { advanceActions } from './advance-actions.ts';
import type { PokerState } from './net.ts';

document.body.innerHTML = `<div id="pre"><input id="preFold" type="checkbox"><input id="preCall"
  type="checkbox"><input id="preAny" type="checkbox"><b id="preCallTxt"></b></div>`;

test('"call any" counts only for the next turn, even if the player missed that turn while disconnected', () => {
  const ahead = advanceActions();
  const seat = { inHand: true, chips: 500, bet: 0 };
  const flop = { id: 'p1', handNo: 7, stage: 'flop', seats: [seat], you: 0, toAct: 1, ev: [] };
  const show = (more: object) => ahead.show({ ...flop, ...more } as unknown as PokerState);
  const decided = (more: object) => {
    show({});
    document.querySelector<HTMLInputElement>('#preAny')!.checked = true;
    show({ toAct: 0, ...more });
    return ahead.take({ canCheck: false, toCall: 500 } as never);
  };
  expect(decided({})).toBe('call');
  expect(decided({ stage: 'turn' })).toBeUndefined();
  expect(decided({ handNo: 8 })).toBeUndefined();
  // The player missed a turn while disconnected: the table checked for them, and another player has
  // bet since.
  expect(decided({ seats: [{ ...seat, lastAction: { a: 'check' } }] })).toBeUndefined();
});

test('a press meant for the raise panel, which a timeout has closed, selects no advance action', async () => {
  vi.useFakeTimers();
  const pressedAt = performance.now();
  const ahead = advanceActions();
  const any = document.querySelector<HTMLInputElement>('#preAny')!;
  ahead.panelClosed();
  any.click();
  const early = any.checked;
  await vi.advanceTimersByTimeAsync(450);
  // A busy page reacts to an early press only now.
  const press = new MouseEvent('click');
  Object.defineProperty(press, 'timeStamp', { value: pressedAt });
  any.dispatchEvent(press);
  const delayed = any.checked;
  any.click();
  vi.useRealTimers();
  expect([early, delayed, any.checked]).toEqual([false, false, true]);
});

test.each([
  { name: 'has appeared', hidden: true, isChosen: true },
  { name: 'was CHECK', hidden: false, isChosen: false },
])('a press on CALL 0.25 s after the checkbox $name counts: $isChosen', ({ hidden, isChosen }) => {
  vi.useFakeTimers();
  const ahead = advanceActions();
  const call = document.querySelector<HTMLInputElement>('#preCall')!;
  const seats = [{ inHand: true, chips: 500, bet: 0 }, { bet: 0 }];
  const show = (bet: number, toAct: number) => {
    seats[1].bet = bet;
    ahead.show({ stage: 'flop', seats, you: 0, toAct } as unknown as PokerState);
  };
  show(0, 1);
  if (hidden) show(0, 0);
  vi.advanceTimersByTime(1000);
  show(50, 1);
  vi.advanceTimersByTime(250);
  call.click();
  vi.useRealTimers();
  expect(call.checked).toBe(isChosen);
});
