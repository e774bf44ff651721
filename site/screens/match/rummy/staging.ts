import { need } from '../../../base/dom.ts';
import { setText } from '../../../base/text.ts';
import { meldRows, type ShownMeld } from './melds.ts';
import type { Looks } from './tile.ts';

/** With more tiles than this, the box gets a second row and becomes taller. */
const ONE_ROW = 11;

interface StagingOptions {
  box: HTMLElement;
  looks: Looks;
  sizes: readonly number[];
  /** Tooltip of a prepared meld. */
  title: string;
  /** Called to move a prepared meld back to the rack; `nth` is its index in the row. */
  returnToRack(nth: number): void;
  clear(): void;
}

/** Controls the box with the melds that the player has prepared in this turn. */
export function staging({ box, looks, sizes, title, returnToRack: back, clear }: StagingOptions) {
  /** Each meld is identified by its first tile, because its index changes if others are returned. */
  let firstTiles: number[] = [];
  const press = (tile: number) => back(firstTiles.indexOf(tile));
  const rows = meldRows({ host: need('sbRows'), looks, sizes, press });
  need('sbClear').addEventListener('click', clear);
  return {
    show(melds: readonly (readonly number[])[], line: string, visible: boolean): void {
      box.hidden = !visible;
      box.classList.toggle('tall', melds.flat().length > ONE_ROW);
      setText(need('sbPts'), line);
      firstTiles = melds.map(([first]) => first);
      rows.show(melds.map((tiles): ShownMeld => ({ id: tiles[0], tiles, title })));
    },
  };
}
