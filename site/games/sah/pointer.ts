import { followPointers } from '../../base/pointers.ts';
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

  followPointers(board, event => {
    const start = pointOf(event);
    const from = on.pressedSquare(start);
    if (from < 0) return undefined;
    board.setPointerCapture(event.pointerId);
    let piece: HTMLElement | undefined;
    let to = -1;
    return {
      // The tap of another finger may have chosen a piece that can move to the pressed square.
      tap: liftedAt => on.tap(on.pressedSquare(start), liftedAt),
      isOn: event => on.pressedSquare(pointOf(event)) === from,
      drag(event) {
        const point = pointOf(event);
        const moved = { x: point.x - start.x, y: point.y - start.y };
        if (!piece) {
          if (Math.hypot(moved.x, moved.y) * stageScale() < DRAG_THRESHOLD || !on.movable(from))
            return false;
          piece = on.lift(from);
          piece?.classList.add('lifted');
        }
        piece?.style.setProperty('--dx', `${moved.x}px`);
        piece?.style.setProperty('--dy', `${moved.y}px`);
        to = footSquare(from, moved, on.white());
        on.drag(to);
        return true;
      },
      drop(event) {
        on.drag(-1);
        piece?.classList.remove('lifted');
        piece?.style.removeProperty('--dx');
        piece?.style.removeProperty('--dy');
        if (event) on.drop(from, to);
      },
    };
  });

  board.addEventListener('pointermove', event => {
    if (event.buttons === 0) on.over(on.pressedSquare(pointOf(event)));
  });
  board.addEventListener('pointerleave', () => on.over(-1));
  // Suppresses the click that follows a touch: it would hit the promotion window that the move may
  // have opened.
  board.addEventListener('touchend', event => event.cancelable && event.preventDefault());
}
