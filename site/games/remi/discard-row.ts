import { el, need } from '../../base/dom.ts';
import { rovingFocus } from '../../base/roving-focus.ts';
import { arrive, type Point } from '../../screens/match/rummy/flight.ts';
import { type Looks, showTile } from '../../screens/match/rummy/tile.ts';

const WIDE = 56;
/** Width of a tile on phones, where it is as high as the row. */
const LARGE = 74;
const EDGE = 20;

interface RowOptions {
  looks: Looks;
  /** Called when the player has marked `count` tiles. */
  marked(count: number): void;
  take(idx: number): void;
}

/**
 * Shows all discards in a row. The first tap marks a tile and all that were discarded after it; a
 * second tap takes them.
 */
export function discardRow({ looks, marked, take }: RowOptions) {
  const host = need('rRow');
  const tiles = new Map<number, HTMLButtonElement>();
  let row: readonly number[] = [];
  let picked = -1;
  rovingFocus(host);

  const press = (tile: number) => {
    const at = row.indexOf(tile);
    if (at === picked) return take(at);
    picked = at;
    mark();
    marked(row.length - at);
  };
  const mark = () => {
    for (const [i, tile] of row.entries()) {
      tiles.get(tile)?.classList.toggle('picked', picked >= 0 && i >= picked);
    }
  };

  return {
    show(discards: readonly number[], mayTake: boolean, from?: Point): void {
      row = discards;
      if (!mayTake || row.length === 0) picked = -1;
      for (const [tile, view] of tiles) {
        if (row.includes(tile)) continue;
        view.remove();
        tiles.delete(tile);
      }
      const size = host.closest('.vq-small') ? LARGE : WIDE;
      const wide = (host.clientWidth || 1220 + 2 * EDGE) - 2 * EDGE;
      // If there are many tiles, they overlap, so that the row never covers the buttons beside it.
      const step = Math.min(size + 6, (wide - size) / Math.max(1, row.length - 1));
      for (const [i, tile] of row.entries()) {
        let view = tiles.get(tile);
        const fresh = !view;
        if (!view) {
          view = el('button', { type: 'button', onClick: () => press(tile) });
          tiles.set(tile, view);
          host.append(view);
        }
        showTile(view, tile, looks);
        view.disabled = !mayTake;
        view.style.setProperty('--w', `${size}px`);
        view.style.translate = `${EDGE + i * step}px 0`;
        view.style.zIndex = String(i + 1);
        if (fresh) arrive(view, from);
      }
      host.classList.toggle('may', mayTake && row.length > 0);
      mark();
    },
    forget(): void {
      picked = -1;
    },
  };
}
