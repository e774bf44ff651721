import { FazanEngine } from '../../../logic/party/fazan.ts';
import { el } from '../../base/dom.ts';

/** Shows the letters F-A-Z-A-N and lights those that a player has collected. */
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

/** Returns the letter that a player collected last. */
export const letterOf = (taken: number): string => FazanEngine.WORD[taken - 1] ?? '';
