import type { Placement } from '../../../../logic/party/duel.ts';
import { TREMBLE } from '../../../base/stage.ts';
import type { DuelGrid } from './grid.ts';

// Pieces are dragged to their place, or tapped to turn them.

interface Drag {
  k: number;
  pointer: number;
  /** From the piece's corner to the pointer, in cells. */
  grab: { r: number; c: number };
  start: { x: number; y: number };
  moved: boolean;
}

interface Options {
  /** The layout while it is being edited. */
  layout(): Placement[] | undefined;
  /** The piece that fills this cell: the boxes of planes reach over each other. */
  on(cell: number): number | undefined;
  clamp(k: number, piece: Placement): Placement;
  select(k: number): void;
  turn(k: number): void;
  /** A piece lies elsewhere now. */
  moved(k: number): void;
  dropped(): void;
}

export function placing(grid: DuelGrid, options: Options): void {
  let drag: Drag | undefined;
  const { pieces } = grid;

  pieces.addEventListener('pointerdown', event => {
    const piece = (event.target as Element).closest<HTMLElement>('[data-k]');
    const layout = options.layout();
    if (!piece || !layout || drag || event.button !== 0) return;
    const at = grid.at(event);
    const k = options.on(Math.floor(at.r) * 10 + Math.floor(at.c)) ?? Number(piece.dataset.k);
    drag = {
      k,
      pointer: event.pointerId,
      grab: { r: at.r - layout[k].r, c: at.c - layout[k].c },
      start: { x: event.clientX, y: event.clientY },
      moved: false,
    };
    pieces.setPointerCapture(event.pointerId);
    options.select(k);
  });

  pieces.addEventListener('pointermove', event => {
    const layout = options.layout();
    if (drag?.pointer !== event.pointerId || !layout) return;
    const { k, grab, start } = drag;
    drag.moved ||= Math.hypot(event.clientX - start.x, event.clientY - start.y) > TREMBLE;
    if (!drag.moved) return;
    const at = grid.at(event);
    const [r, c] = [Math.round(at.r - grab.r), Math.round(at.c - grab.c)];
    const next = options.clamp(k, { ...layout[k], r, c });
    if (next.r === layout[k].r && next.c === layout[k].c) return;
    layout[k] = next;
    options.moved(k);
  });

  const end = (event: PointerEvent) => {
    if (drag?.pointer !== event.pointerId) return;
    const { k, moved } = drag;
    drag = undefined;
    if (moved) options.dropped();
    else options.turn(k);
  };
  pieces.addEventListener('pointerup', end);
  pieces.addEventListener('pointercancel', end);
}
