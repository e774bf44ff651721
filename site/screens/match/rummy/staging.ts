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
  const rows = meldRows({ host: need('sbRows'), looks, sizes, press: back });
  need('sbClear').addEventListener('click', clear);
  return {
    show(melds: readonly (readonly number[])[], line: string, visible: boolean): void {
      box.hidden = !visible;
      box.classList.toggle('tall', melds.flat().length > ONE_ROW);
      setText(need('sbPts'), line);
      rows.show(melds.map((tiles, id): ShownMeld => ({ id, tiles, title })));
    },
  };
}
