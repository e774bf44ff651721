import { DRAG_THRESHOLD, stageScale } from '../../base/stage.ts';
import { footSquare, type Point } from './geometry.ts';

interface PointerOptions {
  board: HTMLElement;
  white(): boolean;
  /** Returns the square selected by a press at this point of the board, or -1. */
  pressedSquare(point: Point): number;
  /** Returns whether the piece on this square may be dragged. */
  movable(square: number): boolean;
  tap(square: number, pressedAt: number): void;
  over(square: number): void;
  lift(square: number): HTMLElement | undefined;
  drag(target: number): void;
  drop(from: number, to: number): void;
}

/** Turns the pointer events of the board into taps and drags. */
export function followPointer(on: PointerOptions): void {
  const { board } = on;
  const pointOf = ({ clientX, clientY }: PointerEvent): Point => {
    const box = board.getBoundingClientRect();
    const scale = stageScale();
    return { x: (clientX - box.left) / scale, y: (clientY - box.top) / scale };
  };
  let held:
    | { pointer: number; from: number; start: Point; piece?: HTMLElement; to: number }
    | undefined;

  const release = (piece: HTMLElement) => {
    piece.classList.remove('lifted');
    piece.style.removeProperty('--dx');
    piece.style.removeProperty('--dy');
  };

  board.addEventListener('pointerdown', event => {
    if (event.button !== 0 || held) return;
    const start = pointOf(event);
    const from = on.pressedSquare(start);
    if (from < 0) return;
    held = { pointer: event.pointerId, from, start, to: -1 };
    board.setPointerCapture(event.pointerId);
  });

  board.addEventListener('pointermove', event => {
    if (held && held.pointer !== event.pointerId) return;
    const point = pointOf(event);
    if (!held) {
      on.over(on.pressedSquare(point));
      return;
    }
    const moved = { x: point.x - held.start.x, y: point.y - held.start.y };
    if (!held.piece) {
      if (Math.hypot(moved.x, moved.y) * stageScale() < DRAG_THRESHOLD || !on.movable(held.from))
        return;
      held.piece = on.lift(held.from);
      held.piece?.classList.add('lifted');
    }
    held.piece?.style.setProperty('--dx', `${moved.x}px`);
    held.piece?.style.setProperty('--dy', `${moved.y}px`);
    held.to = footSquare(held.from, moved, on.white());
    on.drag(held.to);
  });

  board.addEventListener('pointerup', event => {
    // A second finger must not drop the piece that the first one holds.
    if (held?.pointer !== event.pointerId) return;
    const { from, piece, to } = held;
    held = undefined;
    on.drag(-1);
    if (!piece) return on.tap(from, event.timeStamp);
    release(piece);
    on.drop(from, to);
  });

  board.addEventListener('pointercancel', event => {
    if (held?.pointer !== event.pointerId) return;
    if (held.piece) release(held.piece);
    held = undefined;
    on.drag(-1);
  });
  board.addEventListener('pointerleave', () => on.over(-1));
  // Suppresses the click that follows a touch: it would hit the promotion window that the move may
  // have opened.
  board.addEventListener('touchend', event => event.preventDefault());
}
