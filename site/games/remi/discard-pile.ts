import { need } from '../../base/dom.ts';
import { arrive, type Point } from '../../screens/match/rummy/flight.ts';
import { type Looks, showFace, showTile } from '../../screens/match/rummy/tile.ts';

/** Shows the discards as a pile; only its top tile is visible and can be taken. */
export function discardPile(looks: Looks, take: () => void) {
  const pile = need<HTMLButtonElement>('bDisc');
  const tile = need('rTop');
  pile.addEventListener('click', take);
  showFace(tile, null);

  return {
    show(top: number | null, mayDraw: boolean, from?: Point): void {
      const fresh = tile.dataset.tile !== String(top);
      pile.disabled = !mayDraw || top === null;
      pile.classList.toggle('may', mayDraw && top !== null);
      pile.classList.toggle('none', top === null);
      tile.hidden = top === null;
      if (!fresh) return;
      tile.dataset.tile = String(top);
      if (top === null) return;
      showTile(tile, top, looks);
      arrive(tile, from);
    },
  };
}
