/*
 * Checks when a press on a reel keeps its change of hold and when it is undone. Pointer events go
 * to the real pressReel, while the modules for messages, sounds, state and view are replaced by
 * small stubs. The stubbed S is shared by hold.ts and the tests, so a test sets S.held, sends
 * events and reads S.held again.
 */
import { expect, test, vi } from 'vitest';
import { SLOT_THEMES } from '../../../logic/slots/themes/index.ts';
import { scope } from '../../base/scope.ts';

vi.mock('./message.ts', () => ({ hint() {} }));
vi.mock('./sounds.ts', () => ({ play() {} }));
vi.mock('./state.ts', () => ({ S: { grid: [], held: [] } }));
vi.mock('./view.ts', () => ({ canHold: () => true, showState() {} }));

// Static imports run before this line, so hold.ts is loaded dynamically, after the theme is set.
scope.VESK_THEME = SLOT_THEMES.dacii;
const { pressReel } = await import('./hold.ts');
const { S } = await import('./state.ts');

/** Returns whether reel 2 is held after a press with these events. */
function pressWith(wasHeld: boolean, ...events: (() => void)[]): boolean {
  S.held = [false, false, wasHeld, false, false];
  // This event is never dispatched, so it has no currentTarget. Its pointerType isn't 'mouse', so
  // only the distance from (0, 0) counts.
  pressReel(2, new PointerEvent('pointerdown', { pointerId: 1 }));
  for (const event of events) event();
  return S.held[2];
}

const send = (type: string, pointerId: number, clientY: number) => () =>
  void dispatchEvent(new PointerEvent(type, { pointerId, clientY }));
const lift = send('pointerup', 1, 0);
/**
 * 90 pixels are beyond the 30 that a tap may move.
 */
const swipe = send('pointermove', 1, -90);

test.each([
  ['a tap holds or releases the reel', [lift], true],
  [
    'a thumb that shifts a little holds or releases the reel',
    [send('pointermove', 1, 12), lift],
    true,
  ],
  ['a tap counts while another finger swipes', [send('pointermove', 2, -90), lift], true],
  ['a swipe leaves the reel as it was', [swipe, lift], false],
  [
    'a swipe away and back leaves the reel as it was',
    [swipe, send('pointermove', 1, 0), lift],
    false,
  ],
  ['scrolling the page leaves the reel as it was', [send('pointercancel', 1, 0)], false],
])('held reels: %s', (_, events, isChanged) => {
  // A tap must turn false into true and true into false; a swipe must keep both.
  for (const wasHeld of [false, true])
    expect(pressWith(wasHeld, ...events)).toBe(wasHeld !== isChanged);
});

test('held reels: a finger that slides away only after a spin holds none for the next spin', () => {
  const spin = () => {
    // pressReel compares grids by identity, so a new array is enough to stand for a spin.
    S.grid = [[0]];
  };
  expect(pressWith(true, spin, swipe)).toBe(false);
});

test.each([
  ['stays on the reel holds it', 'b', true],
  ['leaves the reel does not hold it', 'i', false],
])('held reels: a mouse that moves while it clicks and %s', (_, at, isHeld) => {
  document.body.innerHTML = '<div><b></b></div><i></i>';
  const reel = document.querySelector('div')!;
  // Dispatching through a listener sets currentTarget, which the mouse check needs to tell whether
  // the pointer is still on the reel.
  reel.addEventListener('pointerdown', event => pressReel(2, event));
  S.held = [false, false, false, false, false];
  const send = (target: string, type: string, clientX: number) => {
    const event = new PointerEvent(type, { pointerType: 'mouse', clientX, bubbles: true });
    document.querySelector(target)!.dispatchEvent(event);
  };
  send('b', 'pointerdown', 0);
  // 60 pixels would be a swipe for a finger.
  send(at, 'pointermove', 60);
  send(at, 'pointerup', 60);
  expect(S.held[2]).toBe(isHeld);
});
