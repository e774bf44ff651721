import { expect, test, vi } from 'vitest';
import { SLOT_THEMES } from '../../../logic/slots/themes/index.ts';
import { scope } from '../../base/scope.ts';

const startAuto = vi.fn();
vi.mock('./game-flow.ts', () => ({ spin() {}, startAuto }));
vi.mock('./view.ts', () => ({ showState() {}, startAction: { isNoticed: () => true } }));
vi.mock('./collect.ts', () => ({ collect() {} }));
vi.mock('./message.ts', () => ({ msg() {} }));
vi.mock('./reels.ts', () => ({ stopAll() {} }));

test.each([
  ['one finger that stays on START starts auto-play', [1], [], 1],
  ['two fingers that tap START at the same time start no auto-play', [1, 2], [2, 1], 0],
])('slot machine: %s', async (_, down, up, times) => {
  vi.useFakeTimers();
  startAuto.mockClear();
  scope.VESK_THEME = SLOT_THEMES.dacii;
  document.body.innerHTML = '<button id="btnStart"></button>';
  const { wireStart } = await import('./start-button.ts');
  wireStart();
  const send = (type: string, pointerId: number) =>
    document.querySelector('button')!.dispatchEvent(new PointerEvent(type, { pointerId }));
  for (const finger of down) send('pointerdown', finger);
  for (const finger of up) send('pointerup', finger);
  vi.advanceTimersByTime(10_000);
  vi.useRealTimers();
  expect(startAuto).toHaveBeenCalledTimes(times);
});
