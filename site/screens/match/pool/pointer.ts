import { DRAG_THRESHOLD } from '../../../base/stage.ts';
import type { tableCanvas } from './canvas.ts';
import type { Point } from './types.ts';

/** A finger or palm that hasn't moved for this many milliseconds only rests on the table. */
export const REST_MS = 500;

/** What the player is dragging: the cue ball, the stick, or only the aim. */
type Held = { kind: 'cue' } | { kind: 'aim' } | { kind: 'stick'; angle: number; aim: Point };

interface Hand {
  canvas: ReturnType<typeof tableCanvas>;
  /** Whether the player may aim now. */
  open(): boolean;
  cue(): Point;
  aim(): Point;
  /** Whether the player can pick up the cue ball at this point. */
  overCue(at: Point): boolean;
  overStick(at: Point): boolean;
  put(at: Point): void;
  aimAt(at: Point): void;
  /** Aims in the direction `aim`, turned by `angle`. */
  turn(aim: Point, angle: number): void;
}

/** Stops the browser from treating a quick drag as a swipe, which would swallow the next tap. */
export function preventSwipe(element: HTMLElement): void {
  element.addEventListener('touchstart', event => event.preventDefault(), { passive: false });
}

/**
 * Lets the player aim by touching the table or by turning the stick. The further from the ball the
 * stick is held, the more precisely it turns.
 */
export function followPointer(hand: Hand): void {
  const { element, toTable } = hand.canvas;
  let held: Held | undefined;
  /**
   * The mouse or finger that holds the dragged object. Another finger may rest on the power slider.
   */
  let pointer: number | undefined;
  /** The press event, until the pointer has moved far enough to count as a drag. */
  let pressEvent: MouseEvent | undefined;

  const angle = (at: Point) => Math.atan2(hand.cue().y - at.y, hand.cue().x - at.x);
  const grab = (at: Point): Held => {
    if (hand.overCue(at)) return { kind: 'cue' };
    if (hand.overStick(at)) return { kind: 'stick', angle: angle(at), aim: hand.aim() };
    return { kind: 'aim' };
  };

  preventSwipe(element);
  element.addEventListener('pointerdown', event => {
    if (event.button !== 0 || !hand.open()) return;
    const rests = pressEvent && event.timeStamp - pressEvent.timeStamp > REST_MS;
    if (held && !rests) return;
    pointer = event.pointerId;
    element.setPointerCapture(pointer);
    const at = toTable(event);
    held = grab(at);
    pressEvent = event;
    if (held.kind === 'aim') hand.aimAt(at);
  });
  element.addEventListener('pointermove', event => {
    if (held && event.pointerId !== pointer) return;
    const at = toTable(event);
    const open = hand.open();
    const over = open && !held && (hand.overCue(at) || hand.overStick(at));
    element.style.cursor = open && held && held.kind !== 'aim' ? 'grabbing' : over ? 'grab' : '';
    if (!held || !open) return;
    if (pressEvent && held.kind !== 'aim') {
      if (
        Math.hypot(event.clientX - pressEvent.clientX, event.clientY - pressEvent.clientY) <
        DRAG_THRESHOLD
      )
        return;
      if (held.kind === 'stick') held.angle = angle(at);
    }
    pressEvent = undefined;
    if (held.kind === 'cue') hand.put(at);
    else if (held.kind === 'aim') hand.aimAt(at);
    else hand.turn(held.aim, angle(at) - held.angle);
  });
  for (const end of ['pointerup', 'pointercancel'] as const) {
    element.addEventListener(end, event => {
      if (event.pointerId === pointer) held = undefined;
    });
  }
}
