import './melds.css';
import { el } from '../../../base/dom.ts';
import { rovingFocus } from '../../../base/roving-focus.ts';
import { arrive, type Point } from './flight.ts';
import { type Looks, showTile } from './tile.ts';

export interface ShownMeld {
  id: number;
  tiles: readonly number[];
  mine?: boolean;
  /** Whether the selected tiles can be added to this meld. */
  open?: boolean;
  /** Tiles that the player has added in this turn, but not sent yet. */
  added?: readonly number[];
  title?: string;
}

interface MeldsOptions {
  host: HTMLElement;
  looks: Looks;
  /** The possible tile widths, the largest first. */
  sizes: readonly number[];
  press(id: number): void;
}

const GAP = 0.28;
const ROW = 1.383 + 0.16;

/** Returns the largest tile width at which all melds fit. */
export function largestFit(
  lengths: readonly number[],
  { wide, high }: { wide: number; high: number },
  sizes: readonly number[],
): number {
  const fits = (size: number) => {
    let rows = 1;
    let x = 0;
    for (const length of lengths) {
      if (x > 0 && x + length * size > wide) {
        rows++;
        x = 0;
      }
      x += (length + GAP) * size;
    }
    return rows * ROW * size <= high + 0.16 * size;
  };
  return sizes.find(fits) ?? sizes[sizes.length - 1];
}

interface Drawn {
  root: HTMLButtonElement;
  tiles: Map<number, HTMLElement>;
}

/**
 * Shows melds side by side. Existing elements are kept, so that no click is lost and only new tiles
 * are animated.
 */
export function meldRows({ host, looks, sizes, press }: MeldsOptions) {
  const drawn = new Map<number, Drawn>();
  host.classList.add('melds');
  rovingFocus(host);

  const add = (id: number): Drawn => {
    const root = el('button', { type: 'button', class: 'meld', onClick: () => press(id) });
    host.append(root);
    const meld = { root, tiles: new Map<number, HTMLElement>() };
    drawn.set(id, meld);
    return meld;
  };

  /** Returns the size of the host without its padding. */
  const freeSize = () => {
    const { paddingLeft, paddingTop } = getComputedStyle(host);
    return {
      wide: host.clientWidth - 2 * Number.parseFloat(paddingLeft),
      high: host.clientHeight - 2 * Number.parseFloat(paddingTop),
    };
  };

  return {
    /**
     * `from` returns the point from which a meld's new tiles fly in; without it they appear at
     * once.
     */
    show(melds: readonly ShownMeld[], from?: (id: number) => Point | undefined): void {
      for (const [id, { root }] of drawn) {
        if (melds.some(meld => meld.id === id)) continue;
        root.remove();
        drawn.delete(id);
      }
      const lengths = melds.map(({ tiles }) => tiles.length);
      host.style.setProperty('--w', `${largestFit(lengths, freeSize(), sizes)}px`);
      const fresh: [tile: HTMLElement, id: number][] = [];
      // If the selected tiles fit some melds, the arrow keys skip all others.
      const picking = melds.some(({ open }) => open);
      for (const { id, tiles, mine = false, open = false, added = [], title } of melds) {
        const meld = drawn.get(id) ?? add(id);
        meld.root.classList.toggle('mine', mine);
        meld.root.classList.toggle('open', open);
        meld.root.ariaDisabled = String(picking && !open);
        if (title) meld.root.title = title;
        for (const [tile, view] of meld.tiles) {
          if (tiles.includes(tile)) continue;
          view.remove();
          meld.tiles.delete(tile);
        }
        for (const [index, tile] of tiles.entries()) {
          let view = meld.tiles.get(tile);
          if (!view) {
            view = el('span', { role: 'img' });
            meld.tiles.set(tile, view);
            meld.root.append(view);
            fresh.push([view, id]);
          }
          showTile(view, tile, looks);
          view.style.order = String(index);
          view.classList.toggle('added', added.includes(tile));
        }
      }
      host.classList.toggle('full', host.scrollHeight > host.clientHeight + 4);
      for (const [i, [view, id]] of fresh.entries()) arrive(view, from?.(id), i * 30);
    },
  };
}
