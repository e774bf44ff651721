import { el } from '../../../base/dom.ts';
import { fitLine } from '../../../base/fit.ts';
import { restartAnimation } from '../../../base/motion.ts';
import { scope } from '../../../base/scope.ts';
import { fmt, initial, setText } from '../../../base/text.ts';
import { BLACKJACK_CHIPS, chipPile } from '../../cards/chips.ts';
import { seatColour } from '../../tables/seat-colour.ts';
import { turnRing } from '../../tables/turn-ring.ts';
import { handCount, showCount } from './count.ts';
import { type CardHand, cardHand, type DealTimes } from './hand.ts';
import type { HandView, SeatView } from './net.ts';

const VERDICTS = { win: 'CÂȘTIG', bj: 'BLACKJACK', push: 'EGAL', lose: 'PIERDUT' };

interface HandPart {
  root: HTMLElement;
  cards: CardHand;
  count: HTMLElement;
  verdict: HTMLElement;
}

/** What a seat needs to know about the table, besides its player's data. */
interface SeatContext {
  phase: string;
  /** Whether this is the player's own seat. */
  mine: boolean;
  /** Whether the player has no seat yet and may take a free one. */
  canSit: boolean;
  /** Index of the hand that has to be played now, if it belongs to this seat. */
  turn: number | undefined;
  bet: number;
  /** Delays with which new cards fly from the shoe to this seat. */
  dealt: DealTimes;
}

function handPart(): HandPart {
  const cards = el('div', { class: 'cards' });
  const count = el('b', { class: 'count' });
  const verdict = el('b', { class: 'verdict', hidden: true });
  return {
    root: el('div', { class: 'hand' }, cards, count, verdict),
    cards: cardHand(cards),
    count,
    verdict,
  };
}

/** Draws a seat: the betting circle, the player's hands above it and the name plate below. */
export function tableSeat(seat: number, { x, y }: { x: number; y: number }, sit: () => void) {
  const row = el('div', { class: 'hands' });
  const ring = turnRing(67);
  const pile = el('span', { class: 'stake' });
  const amount = el('b', { class: 'sum' });
  const medal = el('i', {
    class: 'avatar',
    style: `--color:${seatColour(seat)}`,
    'data-noi18n': true,
  });
  const name = fitLine(el('span', { class: 'name', 'data-noi18n': true }));
  const you = el('span', {}, '(tu)');
  const tag = el('b');
  const who = el('button', { type: 'button', class: 'person finger' }, medal, name, you, tag);
  const chair = el(
    'button',
    { type: 'button', class: 'chair', 'aria-label': `Stai pe locul ${seat + 1}`, onclick: sit },
    el('span', {}, 'STAI'),
    el('span', {}, 'AICI'),
  );
  const root = el(
    'div',
    { class: 'seat', style: `left:${x}px;top:${y}px` },
    ring.root,
    pile,
    amount,
    row,
    who,
    chair,
  );
  const hands: HandPart[] = [];
  let pid: unknown;
  let bet = 0;
  who.addEventListener('click', () => scope.SocialUI?.player(Number(pid)));

  function split(): void {
    const [first] = hands;
    const second = handPart();
    const card = first.cards.removeLast();
    hands.push(second);
    row.append(second.root);
    if (card) second.cards.addFrom(card, card.dataset.c ?? null);
  }

  function showHand(
    part: HandPart,
    hand: HandView,
    { dealt, phase, turn }: SeatContext,
    i: number,
  ) {
    const lies = part.cards.show(hand.cards, dealt);
    showCount(part.count, handCount(hand), lies);
    part.root.classList.toggle('lit', phase === 'playing' && turn === i);
    part.root.classList.toggle('lost', hand.result === 'lose');
    const { result, payout } = hand;
    part.verdict.hidden = !result;
    if (!result) return;
    part.verdict.dataset.result = result;
    const won = payout > 0 && result !== 'push';
    part.verdict.replaceChildren(el('span', {}, VERDICTS[result]), won ? ` +${fmt(payout)}` : '');
  }

  function showBet(sum: number): void {
    if (sum === bet) return;
    bet = sum;
    pile.replaceChildren(...(sum > 0 ? [chipPile(BLACKJACK_CHIPS, sum)] : []));
    setText(amount, sum > 0 ? fmt(sum) : '');
    restartAnimation(pile, 'lands');
  }

  return {
    root,
    ring,
    show(player: SeatView | null, moment: SeatContext): void {
      root.classList.toggle('mine', moment.mine);
      root.classList.toggle('turn', moment.turn !== undefined);
      chair.hidden = player !== null || !moment.canSit;
      who.hidden = player === null;
      const next = player?.hands ?? [];
      // After a split, the second card of the pair moves to a new hand.
      if (hands.length === 1 && next.length === 2 && hands[0].cards.size === 2) split();
      for (const { root, cards } of hands.splice(next.length)) {
        cards.show([], undefined);
        root.remove();
      }
      while (hands.length < next.length) {
        const part = handPart();
        hands.push(part);
        row.append(part.root);
      }
      root.classList.toggle('two', next.length > 1);
      root.classList.toggle('taken', next.length > 0 && next.every(each => each.result === 'lose'));
      for (const [i, hand] of next.entries()) showHand(hands[i], hand, moment, i);
      showBet(player ? moment.bet : 0);
      if (!player) return;
      pid = player.pid;
      who.disabled = player.pid === null;
      setText(medal, initial(player.name));
      setText(name, player.name);
      you.hidden = !moment.mine;
      const ready = moment.phase === 'betting' && player.ready;
      setText(tag, player.leaving ? 'PLEACĂ' : ready ? 'GATA' : '');
    },
  };
}

export type TableSeat = ReturnType<typeof tableSeat>;
