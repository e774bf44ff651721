import { FazanEngine } from '../../../logic/party/fazan.ts';
import { el } from '../../base/dom.ts';

/** The five letters; the first ones are lit, as many as were taken. */
export function letterTiles() {
  const tiles = [...FazanEngine.WORD].map(letter => el('i', {}, letter));
  return {
    root: el('span', { class: 'tiles', 'data-noi18n': true }, ...tiles),
    show(taken: number, fresh = false): void {
      for (const [i, tile] of tiles.entries()) {
        tile.classList.toggle('on', i < taken);
        tile.classList.toggle('fresh', fresh && i === taken - 1);
      }
    },
  };
}

/** The letter that came as the last of so many. */
export const letterOf = (taken: number): string => FazanEngine.WORD[taken - 1] ?? '';
