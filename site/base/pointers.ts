// Boards with pieces that players can drag handle the pointer themselves. Several fingers may touch
// such a board at the same time: two thumbs tap quickly, or a hand rests beside the dragging finger.

/** While several fingers press, a longer press isn't a tap, for example that of a resting hand. */
const TAP_MS = 500;
/**
 * Fingers slip a little while they tap. Beyond this distance, they drag or slide away. Browsers use
 * a similar limit for clicks.
 */
const SLIP_PX = 15;

interface Press {
  tap?(liftedAt: number): void;
  /** Returns whether the pointer is still on the pressed square or card. */
  isOn?(event: PointerEvent): boolean;
  /** Called with each movement of the pointer. Returns whether the player drags a piece. */
  drag?(event: PointerEvent): boolean;
  /** Ends the drag. Without `event`, it was interrupted, and the piece returns to its place. */
  drop?(event?: PointerEvent): void;
}

interface Held extends Press {
  began: PointerEvent;
  /** Whether another pointer pressed the board at the same time. */
  isShared: boolean;
  /** Whether the pointer has moved further than a finger slips, even if it has returned. */
  hasMoved: boolean;
}

/**
 * Tells taps from drags for all pointers that press a board. Taps count in the order in which they
 * began, and only one pointer at a time can drag. `press` returns what a new press can do.
 *
 * A player can slide away to cancel a tap, as on buttons: a mouse must be released where it pressed,
 * and a finger must not have moved.
 */
export function followPointers(
  board: HTMLElement,
  press: (event: PointerEvent) => Press | undefined,
): void {
  /** The pointers that press the board, by `pointerId`, in the order in which they began. */
  const presses = new Map<number, Held>();
  /** The pointer that drags a piece. */
  let dragging: number | undefined;

  const end = (pointer: number, event?: PointerEvent) => {
    const held = presses.get(pointer);
    presses.delete(pointer);
    if (dragging !== pointer) return;
    dragging = undefined;
    held?.drop?.(event);
  };

  const tap = (held: Held, now: number) => {
    const { began, isShared, hasMoved } = held;
    if (isShared && now - began.timeStamp > TAP_MS) return;
    if (hasMoved && began.pointerType === 'touch') return;
    held.tap?.(now);
    held.tap = undefined;
  };

  board.addEventListener('pointerdown', event => {
    if (event.button !== 0) return;
    // A primary pointer is the first of its type. If there is an earlier one, its end was missed.
    for (const [pointer, { began }] of presses)
      if (event.isPrimary && began.pointerType === event.pointerType) end(pointer);
    const pressed = dragging === undefined && press(event);
    if (!pressed) return;
    for (const other of presses.values()) other.isShared = true;
    const isShared = presses.size > 0;
    presses.set(event.pointerId, { ...pressed, began: event, isShared, hasMoved: false });
  });

  const listen = (name: 'pointermove' | 'pointerup', run: (event: PointerEvent) => void) =>
    addEventListener(name, run, { capture: true });
  listen('pointermove', event => {
    const { pointerId, pointerType, clientX, clientY, buttons } = event;
    const held = presses.get(pointerId);
    if (!held) return;
    const { began } = held;
    held.hasMoved ||= Math.hypot(clientX - began.clientX, clientY - began.clientY) > SLIP_PX;
    if ((dragging ?? pointerId) !== pointerId) return;
    // A menu of the browser may have hidden the end of the press.
    if (buttons === 0) return end(pointerId);
    const mayDrag = held.hasMoved || pointerType !== 'touch';
    if (mayDrag && held.drag?.(event)) dragging = pointerId;
  });
  listen('pointerup', event => {
    const last = presses.get(event.pointerId);
    if (last?.hasMoved && last.isOn?.(event) === false) last.tap = undefined;
    if (last && dragging === undefined)
      for (const held of presses.values()) {
        tap(held, event.timeStamp);
        if (held === last) break;
      }
    end(event.pointerId, event);
  });
  addEventListener('pointercancel', ({ pointerId }) => end(pointerId));
}
