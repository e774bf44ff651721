import type { From } from '../../../logic/boards/backgammon/board.ts';
import { need } from '../../base/dom.ts';
import { followPointers } from '../../base/pointers.ts';
import { DRAG_THRESHOLD, stageScale, toStage } from '../../base/stage.ts';

type Field = From | 'off';

interface PointerOptions {
  fieldOf(element: unknown): Field | undefined;
  /** Called with the field under the pointer or in focus. */
  point(field: Field | undefined): void;
  /** Returns the checker that may be dragged from this field. */
  lift(field: Field): HTMLElement | undefined;
  drop(from: From, to: Field | undefined): void;
}

/**
 * Handles pointing at fields and dragging checkers. Clicks on fields are handled by their buttons,
 * in points.ts.
 */
export function followPointer({ fieldOf, point, lift, drop }: PointerOptions): void {
  const board = need('board');
  let dragged = false;

  followPointers(board, event => {
    dragged = false;
    const from = fieldOf(event.target);
    if (from === undefined) return undefined;
    point(from);
    const start = toStage(event);
    let checker: HTMLElement | undefined;
    return {
      drag(event) {
        const { x, y } = toStage(event);
        const [dx, dy] = [x - start.x, y - start.y];
        if (!checker) {
          if (Math.hypot(dx, dy) * stageScale() < DRAG_THRESHOLD) return false;
          checker = lift(from);
          if (!checker) return false;
          dragged = true;
          checker.classList.add('lifted');
        }
        // Another finger may have pointed at its own field meanwhile.
        point(from);
        checker.style.transform = `translate(${dx}px, ${dy}px)`;
        return true;
      },
      drop(event) {
        checker?.classList.remove('lifted');
        checker?.style.removeProperty('transform');
        if (!event || from === 'off') return;
        drop(from, fieldOf(document.elementFromPoint(event.clientX, event.clientY)));
      },
    };
  });

  // Suppresses the click after a drag, even if the checker was dragged back to its field.
  board.addEventListener(
    'click',
    event => {
      if (dragged && event.detail > 0) event.stopPropagation();
    },
    { capture: true },
  );

  board.addEventListener('pointerover', event => {
    if (event.pointerType === 'mouse' && event.buttons === 0) point(fieldOf(event.target));
  });
  board.addEventListener('pointerleave', event => event.buttons === 0 && point(undefined));
  board.addEventListener('focusin', event => {
    if (event.target instanceof Element && event.target.matches(':focus-visible'))
      point(fieldOf(event.target));
  });
  board.addEventListener('focusout', () => point(undefined));
}
