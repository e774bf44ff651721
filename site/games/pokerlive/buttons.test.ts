import { expect, test, vi } from 'vitest';
import { turnControls } from '../../screens/poker/controls.ts';
import type { PokerState } from '../../screens/poker/net.ts';
import { filmedButtons } from './buttons.ts';

test.each([
  ['a double click on CALL', () => document.getElementById('lvCall')!, 'click', {}],
  ['a double press of C', () => window, 'keydown', { key: 'c' }],
])(
  'live poker: %s calls only once, even if the page was busy in between',
  async (_, target, type, init) => {
    vi.useFakeTimers();
    const ids = ['actions', 'raisePanel', 'drawHint', 'pre', 'preFold', 'preCall', 'preAny'];
    document.body.innerHTML = `
    ${[...ids, 'preCallTxt', 'rMinus', 'rPlus'].map(id => `<p id="${id}"></p>`).join('')}
    <input id="raiseRange">
    ${['aFold', 'aCall', 'aRaise'].map(id => `<button id="${id}"><b></b><small></small></button>`).join('')}`;
    filmedButtons();
    const act = vi.fn();
    const controls = turnControls({ act, hand: { picked: () => [], putBack() {} } });
    const opts = { canCheck: false, canRaise: false, toCall: 10, minTo: 20, maxTo: 90 };
    for (const turnNo of [1, 2]) {
      const turn = { turnNo, opts, toAct: 0, you: 0, seats: [{ chips: 90 }], sb: 5, bb: 10 };
      controls.show(turn as unknown as PokerState);
      await vi.advanceTimersByTimeAsync(1000);
      const press = new (type === 'click' ? MouseEvent : KeyboardEvent)(type, init);
      Object.defineProperty(press, 'timeStamp', { value: 10_000 + 200 * turnNo });
      target().dispatchEvent(press);
    }
    vi.useRealTimers();
    expect(act).toHaveBeenCalledOnce();
  },
);
