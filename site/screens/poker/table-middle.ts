import type { CardText } from '../../../logic/base/cards.ts';
import { el, need } from '../../base/dom.ts';
import { restartAnimation } from '../../base/motion.ts';
import { tableSound } from '../../base/sound.ts';
import { fmt, setText } from '../../base/text.ts';
import { cardEl, turnUp } from '../cards/card.ts';
import { chipPiles } from './amounts.ts';
import { layoutOf, type TableLayout } from './layout.ts';
import type { PokerState } from './net.ts';
import { DRAW } from './variant.ts';

const CARDS = 5;
const APART_MS = 120;

/** Draws the middle of the table: community cards, pot and dealer button. */
export function tableMiddle(layout: TableLayout) {
  const board = need('board');
  const slots = Array.from({ length: CARDS }, () => el('i', { class: 'slot' }));
  board.replaceChildren(...slots);
  board.hidden = DRAW;
  let shownCards: CardText[] = [];
  let handNo = 0;
  let pot = 0;

  const showBoard = (S: PokerState): void => {
    if (shownCards.length > S.board.length || handNo !== S.handNo) {
      for (const slot of slots) slot.replaceChildren();
      shownCards = [];
    }
    handNo = S.handNo;
    for (const [i, card] of S.board.slice(shownCards.length).entries()) {
      const back = cardEl();
      slots[shownCards.length + i].replaceChildren(back);
      void turnUp(back, card, { delay: APART_MS * i });
      setTimeout(() => tableSound('flip'), APART_MS * i);
    }
    shownCards = [...S.board];
  };

  const showPot = (S: PokerState): void => {
    const box = need('pot');
    box.hidden = S.pot <= 0;
    if (S.pot === pot) return;
    pot = S.pot;
    setText(need('potVal'), fmt(pot));
    need('potChips').replaceChildren(...chipPiles(pot));
    restartAnimation(box, 'bump');
  };

  const showDealer = (S: PokerState): void => {
    const button = need('dealerBtn');
    button.hidden = S.dealer < 0 || !S.seats[S.dealer] || S.stage === 'waiting';
    if (button.hidden) return;
    const { x, y } = layoutOf(layout, S.dealer, S).d;
    button.style.transform = `translate(${x}px, ${y}px) translate(-50%, -50%)`;
  };

  /** Moves the light to the player whose turn it is. */
  const showLamp = (S: PokerState): void => {
    const lamp = need('lamp');
    lamp.classList.toggle('on', S.toAct >= 0);
    if (S.toAct < 0) return;
    const { x, y } = layoutOf(layout, S.toAct, S).av;
    lamp.style.transform = `translate(${x}px, ${y}px) translate(-50%, -50%)`;
  };

  return {
    show(S: PokerState): void {
      if (!DRAW) showBoard(S);
      showLamp(S);
      showPot(S);
      showDealer(S);
      const playing = S.seats.filter(player => player && !player.sitOut).length;
      // Hides "waiting for players" from the winner of a tournament, because no players will join.
      need('alone').hidden =
        S.you < 0 || S.stage !== 'waiting' || playing > 1 || S.tour?.left === 1;
    },
    cards: (): HTMLElement[] => [...board.querySelectorAll<HTMLElement>('.card')],
    forget(): void {
      handNo = -1;
    },
  };
}
