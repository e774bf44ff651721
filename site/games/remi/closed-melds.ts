import { el, need } from '../../base/dom.ts';
import { redraw } from '../../screens/match/redraw.ts';
import { type Looks, tileView } from '../../screens/match/rummy/tile.ts';

/**
 * Shows the winner's melds in the window with the result. In the "tabla" variant, players lay out
 * no melds until one of them closes the match.
 */
export function closedMelds(looks: Looks): (melds: number[][]) => void {
  const host = el('div', { id: 'rClosed', class: 'melds' });
  need('rText').after(host);
  return melds =>
    redraw(host, melds, () =>
      melds.map(tiles => el('div', { class: 'meld' }, ...tiles.map(tile => tileView(tile, looks)))),
    );
}
