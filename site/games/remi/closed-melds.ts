import { el, need } from '../../base/dom.ts';
import { redraw } from '../../screens/match/redraw.ts';
import { type Looks, tileView } from '../../screens/match/rummy/tile.ts';

/** What went down at once with the close: the others see it only with the result. */
export function closedMelds(looks: Looks): (melds: number[][]) => void {
  const host = el('div', { id: 'rClosed', class: 'melds' });
  need('rText').after(host);
  return melds =>
    redraw(host, melds, () =>
      melds.map(tiles => el('div', { class: 'meld' }, ...tiles.map(tile => tileView(tile, looks)))),
    );
}
