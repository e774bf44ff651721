import type { ShotGrid } from '../../../../logic/party/duel.ts';
import { el, need } from '../../../base/dom.ts';

// A 10 × 10 grid over a picture of a sheet with printed lines. Cells and pieces are positioned by
// the coordinates of those lines.

export interface Lines {
  x: readonly number[];
  y: readonly number[];
}

export interface Box {
  r: number;
  c: number;
  rows: number;
  cols: number;
}

/** Gap between a piece and the grid lines around it, in stage pixels. */
const INSET = 3;
const FX_MS = 800;

interface Grid {
  /** The player's own grid or the opponent's. The ids of its layers end in the same two letters. */
  id: 'gridMe' | 'gridOp';
  lines: Lines;
  /** Kind of the pieces. The id of the layer that contains them begins with this word. */
  fleet: 'ships' | 'planes';
  label(cell: number): string;
}

export function duelGrid({ id, lines: { x, y }, fleet, label }: Grid) {
  const root = need(id);
  const layer = (look: string, name = look) => el('div', { id: name + id.slice(-2), class: look });
  const [pieces, marks, cells] = [layer('pieces', fleet), layer('marks'), layer('cells')];
  const [w, h] = [x[10] - x[0], y[10] - y[0]];
  root.style.cssText = `--x:${x[0]}px;--y:${y[0]}px;width:${w}px;height:${h}px`;
  root.prepend(pieces, marks, cells);

  const size = ({ r, c, rows, cols }: Box, inset = INSET) => ({
    w: x[c + cols] - x[c] - 2 * inset,
    h: y[r + rows] - y[r] - 2 * inset,
  });
  const boxStyle = (box: Box, inset = INSET): string => {
    const [left, top] = [x[box.c] - x[0] + inset, y[box.r] - y[0] + inset];
    const { w, h } = size(box, inset);
    return `left:${left}px;top:${top}px;width:${w}px;height:${h}px`;
  };
  const fill = (cell: number): string =>
    boxStyle({ r: Math.floor(cell / 10), c: cell % 10, rows: 1, cols: 1 }, 0);

  const buttons = Array.from({ length: 100 }, (_, cell) => {
    const button = el('button', {
      type: 'button',
      'aria-label': label(cell),
      dataset: { cell },
      style: fill(cell),
    });
    cells.append(button);
    return button;
  });

  /** The shots drawn so far; any others are animated as new. */
  let drawnShots: ShotGrid | undefined;

  /** Converts a position in the window to a fractional row and column of the grid. */
  function at(event: { clientX: number; clientY: number }): { r: number; c: number } {
    const box = root.getBoundingClientRect();
    const scale = box.width / (x[10] - x[0]);
    const along = (lines: readonly number[], offset: number): number => {
      const point = lines[0] + offset / scale;
      const gap = lines.findIndex((line, i) => i > 0 && line > point) - 1;
      if (gap < 0) return 10;
      return gap + Math.max(0, (point - lines[gap]) / (lines[gap + 1] - lines[gap]));
    };
    return { r: along(y, event.clientY - box.top), c: along(x, event.clientX - box.left) };
  }

  return {
    pieces,
    buttons,
    size,
    boxStyle,
    at,
    /**
     * Resets the grid for a new match. The shots in its first state are drawn without animation.
     */
    begin(): void {
      drawnShots = undefined;
    },
    /**
     * Draws a mark for every shot. `lost` has the cells of destroyed pieces, whose hits look
     * different; `last` is highlighted.
     */
    mark(shots: ShotGrid | undefined, lost: Set<number>, last?: { cell: number; res: string }) {
      marks.replaceChildren(
        ...(shots ?? []).flatMap((shot, cell) => {
          if (!shot) return [];
          const look = shot === 1 ? 'water' : shot === 3 || lost.has(cell) ? 'down' : 'hit';
          const fresh = drawnShots && drawnShots[cell] !== shot;
          return el('i', {
            class: `${look}${fresh ? ' fresh' : ''}`,
            dataset: last?.cell === cell ? { last: last.res } : {},
            style: fill(cell),
          });
        }),
      );
      drawnShots = shots ?? drawnShots;
    },
    /** Animates a shot that lands on a cell: an explosion for a hit, a splash for a miss. */
    burst(cell: number, hit: boolean): void {
      const fx = el('i', { class: `fx ${hit ? 'fire' : 'splash'}`, style: fill(cell) });
      root.append(fx);
      setTimeout(() => fx.remove(), FX_MS);
    },
  };
}

export type DuelGrid = ReturnType<typeof duelGrid>;
