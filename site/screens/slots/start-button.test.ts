import { expect, test, vi } from 'vitest';
import { SLOT_THEMES } from '../../../logic/slots/themes/index.ts';
import { scope } from '../../base/scope.ts';

const startAuto = vi.fn();
const spin = vi.fn();
vi.mock('./game-flow.ts', () => ({ spin, startAuto }));
vi.mock('./view.ts', () => ({ showState() {}, startAction: { isNoticed: () => true } }));
vi.mock('./collect.ts', () => ({ collect() {} }));
vi.mock('./message.ts', () => ({ msg() {} }));
vi.mock('./reels.ts', () => ({ stopAll() {} }));

let time = 0;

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

test.each([
  ['a tap on START starts a spin', ['pointerdown', 0], ['pointerup', 0], 1],
  ['a press that slides off START starts no spin', ['pointerdown', 0], ['pointerup', 90], 0],
  ['a press that began beside START starts no spin', ['pointermove', 0], ['pointerup', 0], 0],
] as const)('slot machine: %s', async (_, first, last, times) => {
  spin.mockClear();
  scope.VESK_THEME = SLOT_THEMES.dacii;
  document.body.innerHTML = '<button id="btnStart"></button>';
  document.elementFromPoint = () => document.body;
  const { wireStart } = await import('./start-button.ts');
  wireStart();
  time += 1000; // presses that follow each other quickly are ignored
  for (const [type, clientX] of [first, last]) {
    const event = new PointerEvent(type, { clientX, bubbles: true });
    Object.defineProperty(event, 'timeStamp', { value: time });
    document.querySelector('button')!.dispatchEvent(event);
  }
  expect(spin).toHaveBeenCalledTimes(times);
});
