import type { From } from '../../../logic/boards/backgammon/board.ts';
import { need } from '../../base/dom.ts';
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
  let held:
    | { pointer: number; from: Field; x: number; y: number; checker?: HTMLElement }
    | undefined;
  let dragged = false;

  const letGo = () => {
    held?.checker?.classList.remove('lifted');
    held?.checker?.style.removeProperty('transform');
    held = undefined;
  };

  board.addEventListener('pointerdown', event => {
    // A second finger must not take over the checker that the first one holds.
    if (held && !event.isPrimary) return;
    dragged = false;
    const from = fieldOf(event.target);
    if (from === undefined || event.button !== 0) return;
    held = { pointer: event.pointerId, from, ...toStage(event) };
    point(from);
  });
  addEventListener('pointermove', event => {
    if (held?.pointer !== event.pointerId) return;
    const { x, y } = toStage(event);
    const [dx, dy] = [x - held.x, y - held.y];
    if (!held.checker) {
      if (dragged || Math.hypot(dx, dy) * stageScale() < DRAG_THRESHOLD) return;
      dragged = true;
      held.checker = lift(held.from);
      held.checker?.classList.add('lifted');
    }
    if (held.checker) held.checker.style.transform = `translate(${dx}px, ${dy}px)`;
  });
  addEventListener('pointerup', event => {
    if (held?.pointer !== event.pointerId) return;
    const { from, checker } = held;
    letGo();
    if (event.pointerType !== 'mouse') point(undefined);
    if (!checker || from === 'off') return;
    drop(from, fieldOf(document.elementFromPoint(event.clientX, event.clientY)));
  });
  addEventListener('pointercancel', letGo);

  // Suppresses the click after a drag, even if the checker was dragged back to its field.
  board.addEventListener(
    'click',
    event => {
      if (dragged && event.detail > 0) event.stopPropagation();
      dragged = false;
    },
    { capture: true },
  );

  board.addEventListener('pointerover', event => {
    if (event.pointerType === 'mouse' && !held) point(fieldOf(event.target));
  });
  board.addEventListener('pointerleave', () => !held && point(undefined));
  board.addEventListener('focusin', event => {
    if (event.target instanceof Element && event.target.matches(':focus-visible'))
      point(fieldOf(event.target));
  });
  board.addEventListener('focusout', () => point(undefined));
}
