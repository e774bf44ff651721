import { expect, test, vi } from 'vitest';
import { turnControls } from './controls.ts';
import type { PokerState } from './net.ts';

/** Creates the elements that the controls use. */
function buildControls(): void {
  const ids = ['actions', 'raisePanel', 'drawHint', 'pre', 'preFold', 'preCall', 'preAny'];
  document.body.innerHTML = `
    ${[...ids, 'preCallTxt', 'rMinus', 'rPlus'].map(id => `<p id="${id}" hidden></p>`).join('')}
    <input id="raiseRange">`;
  document.getElementById('actions')!.innerHTML = ['aFold', 'aCall', 'aRaise']
    .map(id => `<button id="${id}"><b></b><small></small></button>`)
    .join('');
}

const opts = { canCheck: false, canRaise: false, toCall: 10, minTo: 20, maxTo: 90 };
const turn = { turnNo: 1, opts, toAct: 0, you: 0, seats: [{ chips: 90 }], sb: 5, bb: 10 };

test.each([
  { clickedMs: -100, downBefore: false, folds: 0 },
  { clickedMs: 150, downBefore: false, folds: 0 },
  { clickedMs: 250, downBefore: false, folds: 1 },
  { clickedMs: 250, downBefore: true, folds: 0 },
])(
  'poker: a click on FOLD $clickedMs ms after the turn has begun (finger down before: $downBefore) counts $folds times on a busy page',
  ({ clickedMs, downBefore, folds }) => {
    vi.useFakeTimers();
    buildControls();
    const act = vi.fn();
    const controls = turnControls({ act, hand: { picked: () => [], putBack() {} } });
    vi.advanceTimersByTime(1000);
    if (downBefore) document.body.dispatchEvent(new PointerEvent('pointerdown'));
    const press = new MouseEvent('click', { bubbles: true, detail: 1 });
    Object.defineProperty(press, 'timeStamp', { value: performance.now() + clickedMs });
    controls.show(turn as unknown as PokerState);
    vi.advanceTimersByTime(1000);
    document.getElementById('aFold')!.dispatchEvent(press);
    vi.useRealTimers();
    expect(act).toHaveBeenCalledTimes(folds);
  },
);

test.each([
  ['checks', { ...opts, canCheck: true }, ['call', 'check']],
  ['pays no second bet', opts, ['call']],
  ['does not keep all cards', { draw: true }, ['call']],
])(
  'poker: if the next turn begins right after CALL, C pressed 0.25 seconds later %s',
  (_, next, actions) => {
    vi.useFakeTimers();
    buildControls();
    const act = vi.fn();
    const controls = turnControls({ act, hand: { picked: () => [], putBack() {} } });
    for (const state of [turn, { ...turn, turnNo: 2, opts: next }]) {
      controls.show(state as unknown as PokerState);
      vi.advanceTimersByTime(250);
      const press = new KeyboardEvent('keydown', { key: 'c' });
      Object.defineProperty(press, 'timeStamp', { value: performance.now() });
      dispatchEvent(press);
    }
    vi.useRealTimers();
    expect(act.mock.calls.map(([action]) => action)).toEqual(actions);
  },
);
