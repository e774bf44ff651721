import type { Side } from '../../../logic/pinball/field.ts';
import { launch } from '../../../logic/pinball/physics.ts';
import { need, typing } from '../../base/dom.ts';
import { HAP, SND } from './effects.ts';
import { running, table } from './state.ts';

// Flippers and plunger by keys, mouse and thumbs. A change counts from the table's next step on.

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

/** What a touch means for itself. */
const OWN = 'button, a, input, .panel, .overlay, [role=dialog], .topbar, .vqHud, .soc-chat';

const isFree = (target: EventTarget | null): boolean =>
  target instanceof Element && !target.closest(OWN);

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

function letPlungerGo(): void {
  if (!keys.P) return;
  keys.P = false;
  launch(table);
}

/** Whether Space and Enter belong to a window, or to a button that the keyboard has chosen. */
const taken = (): boolean =>
  document.querySelector('.overlay[role="dialog"]:not([hidden])') !== null ||
  document.activeElement?.matches('a, button:not(#btnLaunch)') === true;

function takeKeys(): void {
  addEventListener('keydown', event => {
    const control = KEYS[event.code];
    if (!control || typing() || event.ctrlKey || event.metaKey || event.altKey) return;
    if (control === 'P' && taken()) return;
    event.preventDefault();
    if (event.repeat) return;
    if (control === 'P') holdPlunger();
    else press(control, true);
  });
  addEventListener('keyup', ({ code }) => {
    const control = KEYS[code];
    if (control === 'P') letPlungerGo();
    else if (control) press(control, false);
  });
  // What was only clicked does not keep the keyboard.
  addEventListener('click', ({ target, detail }) => {
    if (detail > 0 && target instanceof Element) target.closest('button')?.blur();
  });
  // Keys let go in another window are never heard of.
  addEventListener('blur', () => {
    press('L', false);
    press('R', false);
    letPlungerGo();
  });
}

/** Each half of the screen works its flipper, beyond the stage's edges too, where thumbs rest. */
function takePointers(): void {
  const held = new Map<number, Side>();

  addEventListener('pointerdown', event => {
    const { target, pointerId, clientX, button } = event;
    if (!running() || button !== 0 || !isFree(target)) return;
    event.preventDefault();
    // Whoever touches the table has done with writing.
    if (typing()) (document.activeElement as HTMLElement).blur();
    const { left, width } = need('stage').getBoundingClientRect();
    const side = clientX < left + width / 2 ? 'L' : 'R';
    held.set(pointerId, side);
    if (side === 'R' && table.S?.phase === 'plunger') holdPlunger();
    else press(side, true);
  });

  const lift = ({ pointerId }: PointerEvent) => {
    const side = held.get(pointerId);
    if (!side) return;
    held.delete(pointerId);
    if (side === 'R' && keys.P) letPlungerGo();
    else if (![...held.values()].includes(side)) press(side, false);
  };
  addEventListener('pointerup', lift);
  addEventListener('pointercancel', lift);

  // A thumb that stays down holds a flipper; it asks for no menu.
  addEventListener('contextmenu', event => {
    if (isFree(event.target)) event.preventDefault();
  });

  const button = need('btnLaunch');
  button.addEventListener('pointerdown', holdPlunger);
  for (const event of ['pointerup', 'pointerleave', 'pointercancel'])
    button.addEventListener(event, letPlungerGo);
}

export function takeControls(): void {
  takeKeys();
  takePointers();
}
