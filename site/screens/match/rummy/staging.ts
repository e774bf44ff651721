import { need } from '../../../base/dom.ts';
import { setText } from '../../../base/text.ts';
import { meldRows, type ShownMeld } from './melds.ts';
import type { Looks } from './tile.ts';

/** More tiles than this need a second row, and the box the room for it. */
const ONE_ROW = 11;

interface StagingOptions {
  box: HTMLElement;
  looks: Looks;
  sizes: readonly number[];
  /** What a staged meld says under the pointer. */
  title: string;
  /** A staged meld goes back to the rack, by its place in the row. */
  back(nth: number): void;
  clear(): void;
}

/** The box with what the player has composed in this turn. */
export function staging({ box, looks, sizes, title, back, clear }: StagingOptions) {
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
