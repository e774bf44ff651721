import './seats.css';
import type { CardText } from '../../../logic/base/cards.ts';
import type { LastAction } from '../../../logic/poker/records.ts';
import type { SeatView } from '../../../logic/poker/view.ts';
import { el } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { reducedMotion } from '../../base/motion.ts';
import { scope } from '../../base/scope.ts';
import { fmt, initial, setText, translated } from '../../base/text.ts';
import { cardEl, turnUp } from '../cards/card.ts';
import type { Point } from '../cards/flight.ts';
import { seatColour } from '../tables/seat-colour.ts';
import { turnRing } from '../tables/turn-ring.ts';
import { chipPiles, shortAmount } from './amounts.ts';
import { layoutOf, type SeatLayout, type TableLayout } from './layout.ts';
import type { PokerState } from './net.ts';
import { TEN } from './variant.ts';

const RING = 72;
const ARC = Math.round(2 * Math.PI * RING);

const ACTION_TEXTS: Record<Exclude<LastAction['a'], 'draw'>, string> = {
  fold: 'FOLD',
  check: 'CHECK',
  call: 'CALL',
  bet: 'BET',
  raise: 'RAISE',
  allin: 'ALL-IN',
  sb: 'SB',
  bb: 'BB',
};

/** Returns the label of a player's action, such as "CALL". */
export const actionText = ({ a, amt }: LastAction): string => {
  if (a !== 'draw') return ACTION_TEXTS[a];
  return amt ? `SCHIMBĂ ${amt}` : 'SERVIT';
};

/**
 * Animates an element that appears. Restarting a CSS animation instead would force a reflow for
 * each element.
 */
const pop = (element: HTMLElement): void => {
  if (reducedMotion()) return;
  const from = { opacity: 0, scale: '0.5' };
  element.animate([from, {}], { duration: 280, easing: 'cubic-bezier(0.2, 0.8, 0.3, 1.1)' });
};

const MARKS = ['me', 'folded', 'out', 'turn', 'win', 'shown', 'poor'];

const moveTo = (element: HTMLElement, { x, y }: Point): void => {
  element.style.left = `${x}px`;
  element.style.top = `${y}px`;
};

/** Creates the elements of one seat and of its bet. */
function seatPlate(seat: number, spot: SeatLayout, sit: (seat: number) => void) {
  const cards = el('span', { class: 'cards' });
  const ring = turnRing(RING);
  const medal = el('button', { type: 'button', class: 'av', 'data-noi18n': true });
  const name = el('b', { class: 'nm' });
  const who = el('span', { 'data-noi18n': true });
  const you = el('i', { hidden: true }, '(tu)');
  const chips = el('span', { class: 'sum' });
  const bubble = el('span', { class: 'did' });
  const hand = el('span', { class: 'hand' });
  const drew = el('span', { class: 'drew' });
  const free = el(
    'button',
    { type: 'button', class: 'free', 'aria-label': `Stai pe locul ${seat + 1}` },
    el('span', {}, 'STAI'),
    el('span', {}, 'AICI'),
  );
  const plate = el('div', { class: 'who' }, name, chips);
  const root = el(
    'div',
    {
      class: `seat${spot.left ? ' left' : ''}`,
      style: `--enamel:${seatColour(seat)}`,
    },
    ring.root,
    medal,
    free,
    cards,
    plate,
    hand,
    drew,
    bubble,
  );
  moveTo(root, spot.av);
  name.append(who, you);
  fitLine(name);
  free.addEventListener('click', () => sit(seat));

  if (spot.cd) {
    root.style.setProperty('--cards-x', `${spot.cd.x - spot.av.x}px`);
    root.style.setProperty('--cards-y', `${spot.cd.y - spot.av.y}px`);
  }
  if (spot.stack) {
    const { left, top, width, height, row, count } = spot.stack;
    const size = `width:${width}px;height:${height}px;background-position:0 ${-66 * row}px`;
    const heap = el('i', { class: 'heap', style: size });
    moveTo(heap, { x: left - spot.av.x, y: top - spot.av.y });
    chips.style.setProperty('--x', `${count.x - spot.av.x}px`);
    chips.style.setProperty('--y', `${count.y - spot.av.y}px`);
    plate.prepend(heap);
  }

  const betChips = el('span', { class: 'piles' });
  const betSum = el('b', {});
  const bet = el('div', { class: 'bet', hidden: true }, betChips, betSum);
  moveTo(bet, spot.bet);
  for (const part of [root, bet]) part.classList.toggle('top', spot.av.y < 250);
  return {
    root,
    bet,
    cards,
    ring,
    medal,
    name,
    who,
    you,
    chips,
    bubble,
    hand,
    drew,
    free,
    betChips,
    betSum,
  };
}

type Parts = ReturnType<typeof seatPlate>;

interface SeatsOptions {
  /** The element that contains the seats and bets. */
  host: HTMLElement;
  layout: TableLayout;
  /** Called when the player chooses a free seat. */
  sit(seat: number): void;
}

/** Draws the players at the table: names, chips, cards, bets and actions. */
export function tableSeats({ host, layout, sit }: SeatsOptions) {
  let plates: Parts[] = [];
  let key = '';
  let S: PokerState | undefined;
  let turnEndsAt = 0;
  let running = false;
  let shownLeft = -1;
  const shownCards = new WeakMap<HTMLElement, string>();

  const build = (next: PokerState): void => {
    plates = next.seats.map((_, seat) => {
      const parts = seatPlate(seat, layoutOf(layout, seat, next), sit);
      parts.medal.addEventListener('click', () => {
        scope.SocialUI?.player(Number(S?.seats[seat]?.pid));
      });
      return parts;
    });
    // With more than six seats, the top row is crowded, and its name plates have to be smaller.
    host.classList.toggle('many', next.seats.length > 6);
    host.replaceChildren(...plates.map(({ bet }) => bet), ...plates.map(({ root }) => root));
  };

  /**
   * Shows another player's cards, or the same number of card backs. Does nothing if they haven't
   * changed.
   */
  const showCards = (parts: Parts, cards: CardText[] | number): void => {
    const now = JSON.stringify(cards);
    if (shownCards.get(parts.cards) === now) return;
    shownCards.set(parts.cards, now);
    const open = typeof cards === 'number' ? [] : cards;
    const count = typeof cards === 'number' ? cards : cards.length;
    const backs = Array.from({ length: count }, () => cardEl());
    parts.cards.replaceChildren(...backs);
    for (const [i, card] of open.entries()) void turnUp(backs[i], card, { delay: 120 * i });
  };

  const drawEmpty = (parts: Parts): void => {
    parts.root.classList.remove(...MARKS);
    parts.root.classList.add('empty');
    parts.free.hidden = !S || S.you >= 0 || Boolean(S.tour);
    showCards(parts, 0);
    parts.bet.hidden = true;
    setText(parts.medal, '');
    parts.medal.disabled = true;
    parts.medal.setAttribute('aria-label', translated('Loc liber'));
    for (const each of [parts.bubble, parts.hand, parts.drew]) setText(each, '');
  };

  const draw = (seat: number, player: SeatView, next: PokerState): void => {
    const parts = plates[seat];
    const mine = seat === next.you;
    const { result, toAct } = next;
    const won = result?.winners.filter(winner => winner.seat === seat) ?? [];
    const marks: Record<string, boolean> = {
      empty: false,
      me: mine,
      folded: player.folded && player.inHand,
      out: player.sitOut || player.waiting,
      turn: toAct === seat,
      win: won.length > 0,
      shown: !mine && typeof player.cards !== 'number',
    };
    for (const [mark, on] of Object.entries(marks)) parts.root.classList.toggle(mark, on);
    parts.free.hidden = true;
    setText(parts.medal, initial(player.name));
    parts.medal.disabled = player.pid === null;
    parts.medal.setAttribute('aria-label', player.name);
    setText(parts.who, player.name);
    parts.you.hidden = !mine || TEN;
    setText(parts.chips, chipCount(player));
    parts.root.classList.toggle('poor', player.chips === 0);
    showCards(parts, mine ? 0 : player.cards);

    const sum = won.reduce((total, { amount }) => total + amount, 0);
    const last = player.inHand ? player.lastAction : null;
    const text = sum > 0 ? `+${fmt(sum)}` : last ? actionText(last) : '';
    const look = sum > 0 ? 'win' : (last?.a ?? '');
    if (parts.bubble.dataset.say !== look + text) {
      parts.bubble.dataset.say = look + text;
      parts.bubble.dataset.a = look;
      setText(parts.bubble, text);
      if (text) pop(parts.bubble);
    }
    const hand = result?.hands?.find(each => each.seat === seat)?.hand ?? '';
    setText(parts.hand, mine ? '' : hand);
    const drawn = player.folded ? null : player.drawn;
    setText(parts.drew, drawn === null ? '' : drawn > 0 ? `×${drawn}` : 'SERVIT');
    parts.drew.title = drawn ? `A schimbat ${drawn}` : 'Nu a schimbat nicio carte';
    showBet(parts, player.bet);
  };

  /** Updates the ring that shows the time left for the current turn, once per frame. */
  const updateRing = (): void => {
    const turn = S && plates[S.toAct];
    running = Boolean(turn);
    if (!S || !turn) return;
    const part = S.turnMs ? Math.max(0, turnEndsAt - performance.now()) / S.turnMs : 0;
    // Redraws the ring only when its length has changed by a pixel.
    const left = Math.round(part * ARC) / ARC;
    if (left !== shownLeft) {
      turn.ring.show(left, left <= 0.25);
      turn.ring.root.classList.toggle('half', left <= 0.5);
    }
    shownLeft = left;
    requestAnimationFrame(updateRing);
  };

  return {
    /**
     * Shows the players. Rebuilds all seats if the table, the number of seats or the player's own
     * seat has changed.
     */
    show(next: PokerState): void {
      const now = `${next.id}/${next.seats.length}/${next.you}`;
      S = next;
      if (key !== now) build(next);
      key = now;
      for (const [seat, player] of next.seats.entries()) {
        const parts = plates[seat];
        if (player) draw(seat, player, next);
        else drawEmpty(parts);
        if (next.toAct !== seat) parts.ring.show(null);
      }
      turnEndsAt = performance.now() + (next.turnLeft || 0);
      shownLeft = -1;
      if (!running) updateRing();
    },
    /** Makes the next call of `show` rebuild all seats. */
    forget(): void {
      key = '';
    },
    /** Returns the elements of another player's open cards. */
    cardsOf: (seat: number): HTMLElement[] => [
      ...plates[seat].cards.querySelectorAll<HTMLElement>('.card[data-c]'),
    ],
  };
}

function chipCount({ sitOut, broke, chips }: SeatView): string {
  if (sitOut && TEN) return broke ? '0' : 'PAUZĂ';
  if (sitOut) return broke ? 'FĂRĂ JETOANE' : 'DEOPARTE';
  return TEN ? shortAmount(chips) : fmt(chips);
}

function showBet({ bet, betChips, betSum }: Parts, amount: number): void {
  bet.hidden = amount <= 0;
  if (bet.dataset.sum === String(amount)) return;
  bet.dataset.sum = String(amount);
  setText(betSum, fmt(amount));
  betChips.replaceChildren(...chipPiles(amount));
  if (amount > 0) pop(bet);
}
