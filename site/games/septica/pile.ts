import { el } from '../../base/dom.ts';
import { cardEl } from '../../screens/cards/card.ts';
import type { Point } from '../../screens/cards/flight.ts';
import { flyIn } from '../../screens/cards/slide.ts';
import type { SepticaView } from './types.ts';

const SHOWN = 6;
const THICKEST = 30;

/** Shows the pile of played cards. The last few are visible, at the angles at which they fell. */
export function playedPile(host: HTMLElement) {
  let history: number[] = [];
  let drawn = '';

  // Angle and offset depend only on the card and its index, so that a redrawn card doesn't move.
  const lay = (card: number, index: number): HTMLElement => {
    const top = index === history.length - 1;
    const face = cardEl(card);
    face.style.rotate = `${((card * 47 + index * 29) % 37) - 18}deg`;
    const [x, y] = top
      ? [0, 0]
      : [((card * 13 + index * 7) % 57) - 28, ((card * 17 + index * 5) % 29) - 14];
    return el('span', { class: top ? 'top' : '', style: `translate:${x}px ${y}px` }, face);
  };

  return (view: SepticaView | null, from?: Point): void => {
    const next = view ? `${view.top}|${view.pileN}` : '';
    if (next === drawn) return;
    const fresh = view && drawn !== '' && !drawn.startsWith(`${view.top}|`);
    drawn = next;
    if (!view) {
      host.replaceChildren();
      return;
    }
    if (history.at(-1) !== view.topId) history.push(view.topId);
    // Drops cards that are no longer there, because the pile was shuffled or a new match has begun.
    history = history.slice(-Math.min(SHOWN, view.pileN));
    const under = Math.max(0, Math.min(view.pileN, THICKEST) - history.length);
    const cards = history.map(lay);
    host.replaceChildren(
      ...(under > 0 ? [el('i', { style: `--under:${under}px` })] : []),
      ...cards,
    );
    if (fresh) flyIn(cards[cards.length - 1], from);
  };
}
