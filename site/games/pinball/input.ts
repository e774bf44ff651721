import type { Side } from '../../../logic/pinball/field.ts';
import { launch } from '../../../logic/pinball/physics.ts';
import { isTyping, need } from '../../base/dom.ts';
import { DOUBLE_CLICK_MS, repeatedPress } from '../../base/noticed.ts';
import { HAP, SND } from './effects.ts';
import { running, table } from './state.ts';

// Controls flippers and plunger by keyboard, mouse and touch. Changes take effect with the next
// physics step.

const KEYS: Record<string, Side | 'P'> = {
  ArrowLeft: 'L',
  KeyZ: 'L',
  ShiftLeft: 'L',
  ArrowRight: 'R',
  KeyM: 'R',
  Slash: 'R',
  ShiftRight: 'R',
  Space: 'P',
  ArrowDown: 'P',
  Enter: 'P',
};

/** Elements that handle touches themselves: touching them doesn't move a flipper. */
const TOUCH_CONTROLS =
  'button, a, input, .panel, .overlay, [role=dialog], .topbar, .vqHud, .soc-chat';

/**
 * Presses within this distance count as the same point, because a finger never hits a point
 * exactly.
 */
const SAME_POINT_PX = 20;

const isFree = (target: EventTarget | null): boolean =>
  target instanceof Element && !target.closest(TOUCH_CONTROLS);

const { keys } = table;

function press(side: Side, down: boolean): void {
  if (down && !keys[side]) {
    SND.flip();
    HAP.flip();
  }
  keys[side] = down;
}

function holdPlunger(): void {
  if (table.S?.phase === 'plunger') keys.P = true;
}

function releasePlunger(): void {
  if (!keys.P) return;
  keys.P = false;
  launch(table);
}

/** Returns whether Space and Enter belong to an open dialog or to the focused link or button. */
const keysInUse = (): boolean =>
  document.querySelector('.overlay[role="dialog"]:not([hidden])') !== null ||
  document.activeElement?.matches('a, button:not(#btnLaunch)') === true;

function listenToKeys(): void {
  addEventListener('keydown', event => {
    const control = KEYS[event.code];
    if (!control || isTyping() || event.ctrlKey || event.metaKey || event.altKey) return;
    if (control === 'P' && keysInUse()) return;
    event.preventDefault();
    if (event.repeat) return;
    if (control === 'P') holdPlunger();
    else press(control, true);
  });
  addEventListener('keyup', ({ code }) => {
    const control = KEYS[code];
    if (control === 'P') releasePlunger();
    else if (control) press(control, false);
  });
  // A button clicked with the mouse gives up the focus, so that Space and Enter work the plunger
  // again.
  addEventListener('click', ({ target, detail }) => {
    if (detail > 0 && target instanceof Element) target.closest('button')?.blur();
  });
  // Releases all controls, because the page gets no keyup event while another window has the focus.
  addEventListener('blur', () => {
    press('L', false);
    press('R', false);
    releasePlunger();
  });
}

/**
 * Each half of the screen controls its flipper, including the area beside the stage, where the
 * thumbs rest on a phone.
 */
function listenToPointers(): void {
  /** What each finger holds. */
  const held = new Map<number, Side | 'P'>();
  /** The last press before the game began. */
  let last = { clientX: 0, clientY: 0 };
  const isRepeated = repeatedPress(DOUBLE_CLICK_MS);
  // If the player double-clicks JOACĂ, the second press hits the table and must not launch the
  // ball.
  const isDoubleClick = ({ clientX, clientY, timeStamp }: PointerEvent): boolean =>
    Math.hypot(clientX - last.clientX, clientY - last.clientY) < SAME_POINT_PX &&
    isRepeated(timeStamp);

  addEventListener('pointerdown', event => {
    const { target, pointerId, clientX, button } = event;
    if (!running()) {
      last = event;
      isRepeated(event.timeStamp);
    }
    if (!running() || button !== 0 || !isFree(target)) return;
    event.preventDefault();
    // Touching the table ends typing in a text field, such as the chat.
    if (isTyping()) (document.activeElement as HTMLElement).blur();
    const { left, width } = need('stage').getBoundingClientRect();
    const side = clientX < left + width / 2 ? 'L' : 'R';
    const launches = side === 'R' && table.S?.phase === 'plunger';
    if (launches && isDoubleClick(event)) return;
    held.set(pointerId, launches ? 'P' : side);
    if (launches) holdPlunger();
    else press(side, true);
  });

  const lift = ({ pointerId }: PointerEvent) => {
    const control = held.get(pointerId);
    held.delete(pointerId);
    if (!control || [...held.values()].includes(control)) return;
    if (control === 'P') releasePlunger();
    else press(control, false);
  };
  addEventListener('pointerup', lift);
  addEventListener('pointercancel', lift);

  // A long touch holds a flipper up and must not open the browser's context menu.
  addEventListener('contextmenu', event => {
    if (isFree(event.target)) event.preventDefault();
  });

  const button = need('btnLaunch');
  button.addEventListener('pointerdown', event => event.button === 0 && holdPlunger());
  for (const event of ['pointerup', 'pointerleave', 'pointercancel'])
    button.addEventListener(event, releasePlunger);
}

export function listenToControls(): void {
  listenToKeys();
  listenToPointers();
}
