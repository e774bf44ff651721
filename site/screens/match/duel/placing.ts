import type { Placement } from '../../../../logic/party/duel.ts';
import { need } from '../../../base/dom.ts';
import { DOUBLE_CLICK_MS, repeatedPress } from '../../../base/noticed.ts';
import { DRAG_THRESHOLD } from '../../../base/stage.ts';
import type { DuelGame } from './game.ts';
import type { DuelGrid } from './grid.ts';

// Before the match, players drag their pieces into place, tap a piece to turn it, or press a button
// for a new random layout.

interface Drag {
  k: number;
  /** Distance from the piece's top-left corner to the pointer, in cells. */
  grab: { r: number; c: number };
  start: { x: number; y: number };
  moved: boolean;
}

interface Options {
  /** Whether the pieces may be moved now. */
  open(): boolean;
  /** Called when the dragged piece has moved to other cells. */
  dragged(): void;
  settled(sound: 'sel' | 'move'): void;
}

export function placing(grid: DuelGrid, look: DuelGame, { open, dragged, settled }: Options) {
  const layer = grid.pieces;
  const turnButton = need<HTMLButtonElement>('btnRotate');
  let pieces: Placement[] = [];
  let picked = -1;
  /** The pieces that are being pressed or dragged, by `pointerId`. */
  const drags = new Map<number, Drag>();
  const isRepeated = repeatedPress(DOUBLE_CLICK_MS);
  /** The piece that was turned last. */
  let lastTurned = -1;

  /** Returns the pieces that extend beyond the grid or overlap others. */
  function badPieces(): Set<number> {
    const owner = new Map<number, number>();
    const bad = new Set<number>();
    pieces.forEach((piece, k) => {
      const cells = look.cells(k, piece);
      if (!cells) bad.add(k);
      for (const cell of cells ?? []) {
        const other = owner.get(cell);
        if (other === undefined) owner.set(cell, k);
        else bad.add(k).add(other);
      }
    });
    return bad;
  }

  /**
   * Returns the piece that covers this cell. The clicked element isn't enough, because the bounding
   * boxes of planes may overlap.
   */
  function pieceAt(cell: number): number | undefined {
    const there = pieces.flatMap((piece, k) => (look.cells(k, piece)?.includes(cell) ? k : []));
    return there.includes(picked) ? picked : there.at(-1);
  }

  function clamp(k: number, piece: Placement): Placement {
    const { rows, cols } = look.box(k, piece);
    const keep = (at: number, length: number) => Math.min(Math.max(at, 0), 10 - length);
    return { ...piece, r: keep(piece.r, rows), c: keep(piece.c, cols) };
  }

  // Changes classes without replacing the elements, because the player may be dragging one of them.
  function toggleClass(name: string, marked: (k: number) => boolean): void {
    for (const piece of layer.querySelectorAll<HTMLElement>('[data-k]'))
      piece.classList.toggle(name, marked(Number(piece.dataset.k)));
  }

  function pick(k: number): void {
    picked = k;
    turnButton.disabled = k < 0;
    toggleClass('picked', each => each === k);
  }

  function turn(k: number, { timeStamp }: Event): void {
    if (k < 0 || !open()) return;
    const next = clamp(k, look.turned(k, pieces[k]));
    const again = isRepeated(timeStamp) && k === lastTurned;
    lastTurned = k;
    // Ships have only two directions. The second press of a double click must not turn them back.
    if (again && look.turned(k, next).d === pieces[k].d) return;
    // A piece that is turned while it is being dragged stays under the finger: its rows have become
    // columns.
    for (const drag of drags.values())
      if (drag.k === k) drag.grab = { r: drag.grab.c, c: drag.grab.r };
    pieces[k] = next;
    settled('sel');
  }

  function renew(): void {
    pieces = look.randomLayout();
    drags.clear();
    pick(-1);
  }

  layer.addEventListener('pointerdown', event => {
    const piece = (event.target as Element).closest<HTMLElement>('[data-k]');
    if (!piece || !open() || event.button !== 0) return;
    const at = grid.at(event);
    const k = pieceAt(Math.floor(at.r) * 10 + Math.floor(at.c)) ?? Number(piece.dataset.k);
    // Another finger already holds this piece.
    if ([...drags].some(([id, drag]) => id !== event.pointerId && drag.k === k)) return;
    drags.set(event.pointerId, {
      k,
      grab: { r: at.r - pieces[k].r, c: at.c - pieces[k].c },
      start: { x: event.clientX, y: event.clientY },
      moved: false,
    });
    layer.setPointerCapture(event.pointerId);
    pick(k);
  });

  layer.addEventListener('pointermove', event => {
    const drag = drags.get(event.pointerId);
    if (!drag || !open()) return;
    const { k, grab, start } = drag;
    drag.moved ||= Math.hypot(event.clientX - start.x, event.clientY - start.y) > DRAG_THRESHOLD;
    if (!drag.moved) return;
    const at = grid.at(event);
    const [r, c] = [Math.round(at.r - grab.r), Math.round(at.c - grab.c)];
    const next = clamp(k, { ...pieces[k], r, c });
    if (next.r === pieces[k].r && next.c === pieces[k].c) return;
    pieces[k] = next;
    const piece = layer.querySelector<HTMLElement>(`[data-k="${k}"]`)!;
    piece.style.cssText = grid.boxStyle(look.box(k, next));
    const bad = badPieces();
    toggleClass('bad', each => bad.has(each));
    dragged();
  });

  const end = (event: PointerEvent) => {
    const drag = drags.get(event.pointerId);
    drags.delete(event.pointerId);
    if (drag?.moved) settled('move');
    else if (drag) turn(drag.k, event);
  };
  layer.addEventListener('pointerup', end);
  layer.addEventListener('pointercancel', end);
  turnButton.addEventListener('click', event => turn(picked, event));
  need('btnRandom').addEventListener('click', () => {
    renew();
    settled('move');
  });

  return { pieces: () => pieces, picked: () => picked, badPieces, renew };
}
