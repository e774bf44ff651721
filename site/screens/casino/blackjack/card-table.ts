import { need } from '../../../base/dom.ts';
import { setText } from '../../../base/text.ts';
import { dealerCount, showCount } from './count.ts';
import { cardHand, type DealTimes } from './hand.ts';
import type { View } from './net.ts';
import { type TableSeat, tableSeat } from './seat.ts';
import { seatPosition } from './seat-positions.ts';

/** The initial deal takes at most this long, however many players there are. */
const DEAL_MS = 660;
const STEP_MS = 110;

interface Options {
  sit(seat: number): void;
  /** Returns the bet that the player has chosen but the table hasn't confirmed yet. */
  chosenBet(): number | undefined;
}

/**
 * Returns a function that gives the times at which a hand's new cards leave the shoe; `order` is
 * the hand's position in the deal.
 */
function dealTimes({ ev, seats }: View): (order: number) => DealTimes {
  const moves = ev.some(({ t }) => ['deal', 'act', 'reveal', 'dealerCard'].includes(t));
  if (!moves) return () => undefined;
  if (!ev.some(({ t }) => t === 'deal')) return () => () => 0;
  const hands = seats.filter(seat => seat?.hands.length).length + 1;
  const step = Math.min(STEP_MS, DEAL_MS / (2 * hands));
  return order => index => (index * hands + order) * step;
}

/** Draws the dealer's cards and the players' seats. */
export function cardTable({ sit, chosenBet }: Options) {
  const dealer = cardHand(need('dCards'));
  let seats: TableSeat[] = [];
  let key = '';
  let V: View | undefined;

  function build(view: View): void {
    seats = view.seats.map((_, i) => tableSeat(i, seatPosition(i, view), () => sit(i)));
    const host = need('seats');
    host.classList.toggle('crowded', seats.length > 5);
    host.replaceChildren(...seats.map(({ root }) => root));
  }

  function showSeats(view: View, dealt: (order: number) => DealTimes): void {
    const { phase, you, turn } = view;
    let order = 0;
    for (const [i, player] of view.seats.entries()) {
      const mine = i === you;
      const playing = player?.hands.reduce((sum, { bet }) => sum + bet, 0) ?? 0;
      const open = (mine ? chosenBet() : undefined) ?? player?.bet ?? 0;
      seats[i].show(player, {
        phase,
        mine,
        canSit: you < 0,
        turn: phase === 'playing' && turn?.seat === i ? turn.hand : undefined,
        bet: phase === 'betting' ? open : playing,
        dealt: dealt(order),
      });
      if (player?.hands.length) order += 1;
    }
  }

  return {
    show(view: View): void {
      // At some tables, the player's own seat decides where all others are, so the seats are
      // rebuilt when the player changes seats.
      const now = `${view.id}/${view.seats.length}/${view.you}`;
      if (key !== now) build(view);
      key = now;
      V = view;
      const dealt = dealTimes(view);
      showSeats(view, dealt);
      const { cards } = view.dealer;
      const players = view.seats.filter(seat => seat?.hands.length).length;
      showCount(need('dVal'), dealerCount(view.dealer), dealer.show(cards, dealt(players)));
      setText(need('shoeN'), `${view.shoe}%`);
    },
    /** Redraws the seats after the player has changed the bet. */
    showBets(): void {
      if (V) showSeats({ ...V, ev: [] }, () => undefined);
    },
    /** Shows the remaining time at the seat of the player whose turn it is. */
    showTimeLeft(seat: number | undefined, left: number): void {
      for (const [i, { ring }] of seats.entries()) {
        ring.show(i === seat ? left : null, left <= 0.25);
        ring.root.classList.toggle('half', left <= 0.5);
      }
    },
  };
}
