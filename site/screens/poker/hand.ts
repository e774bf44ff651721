import type { CardText } from '../../../logic/base/cards.ts';
import { describe } from '../../../logic/poker/rating.ts';
import { el, need } from '../../base/dom.ts';
import { tableSound } from '../../base/sound.ts';
import { setText } from '../../base/text.ts';
import { cardEl, cardName, showFace, turnUp } from '../cards/card.ts';
import type { PokerState } from './net.ts';
import { DRAW } from './variant.ts';

const HAND = 5;

/**
 * Shows the player's own cards, the name of their hand, and which cards are picked for exchange.
 */
export function ownHand(changed: () => void) {
  const area = need('mine');
  let held: CardText[] = [];
  let picked: number[] = [];
  let pickedIn = 0;
  let open = false;

  const pick = (position: number): void => {
    if (!open) return;
    picked = picked.includes(position)
      ? picked.filter(each => each !== position)
      : [...picked, position];
    tableSound('check');
    mark();
    changed();
  };

  const mark = (): void => {
    for (const [i, button] of [...area.querySelectorAll('button')].entries()) {
      button.disabled = !open;
      button.classList.toggle('picked', picked.includes(i));
      button.setAttribute('aria-pressed', String(picked.includes(i)));
    }
  };

  const lay = (cards: CardText[]): void => {
    if (cards.join() === held.join()) return;
    const before = held;
    held = cards;
    area.hidden = cards.length === 0;
    if (DRAW && before.length === HAND && cards.length === HAND) return exchange(before, cards);
    area.replaceChildren(
      ...cards.map((card, i) => {
        const tag = DRAW && el('small', {}, 'SCHIMB');
        const style = `--i:${i}`;
        return el(
          'button',
          {
            type: 'button',
            style,
            disabled: true,
            'aria-label': cardName(card),
            onClick: () => pick(i),
          },
          cardEl(card),
          tag,
        );
      }),
    );
  };

  const exchange = (before: CardText[], cards: CardText[]): void => {
    const buttons = area.querySelectorAll('button');
    for (const [i, card] of cards.entries()) {
      if (card === before[i]) continue;
      const face = buttons[i].querySelector<HTMLElement>('.card')!;
      buttons[i].setAttribute('aria-label', cardName(card));
      showFace(face, undefined);
      face.classList.add('fresh');
      void turnUp(face, card, { delay: 100 * i });
    }
  };

  return {
    show(S: PokerState): void {
      const me = S.seats[S.you];
      const cards = me && typeof me.cards !== 'number' ? me.cards : [];
      lay(me?.folded && me.inHand ? [] : cards);
      open = S.stage === 'draw' && S.toAct === S.you && Boolean(S.opts);
      if (S.stage !== 'draw' || S.handNo !== pickedIn) picked = [];
      pickedIn = S.handNo;
      mark();
      const name = held.length > 0 && S.stage !== 'waiting' ? describe([...held, ...S.board]) : '';
      need('myHand').hidden = name === '';
      setText(need('myHandName'), name);
    },
    /** The positions of the cards to exchange, in the order in which the player picked them. */
    picked: (): number[] => picked,
    putBack(): void {
      picked = [];
      mark();
    },
    cards: (): HTMLElement[] => [...area.querySelectorAll<HTMLElement>('.card')],
  };
}
