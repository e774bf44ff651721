import { need } from '../../../base/dom.ts';
import { setText } from '../../../base/text.ts';
import { dealerCount, showCount } from './count.ts';
import { cardHand, type Dealt } from './hand.ts';
import type { View } from './net.ts';
import { placeOf } from './places.ts';
import { type TableSeat, tableSeat } from './seat.ts';

/** All first cards have left the shoe after this time, however many play. */
const DEAL_MS = 660;
const STEP_MS = 110;

interface Options {
  sit(seat: number): void;
  /** The viewer's bet as it is chosen, before the table has confirmed it. */
  chosen(): number | undefined;
}

/** The moments at which the cards of a view leave the shoe, by the place in the order of a deal. */
function dealing({ ev, seats }: View): (order: number) => Dealt {
  const moves = ev.some(({ t }) => ['deal', 'act', 'reveal', 'dealerCard'].includes(t));
  if (!moves) return () => undefined;
  if (!ev.some(({ t }) => t === 'deal')) return () => () => 0;
  const hands = seats.filter(seat => seat?.hands.length).length + 1;
  const step = Math.min(STEP_MS, DEAL_MS / (2 * hands));
  return order => place => (place * hands + order) * step;
}

/** The dealer's cards and the players' places. */
export function cardTable({ sit, chosen }: Options) {
  const dealer = cardHand(need('dCards'));
  let seats: TableSeat[] = [];
  let key = '';
  let V: View | undefined;

  function build(view: View): void {
    seats = view.seats.map((_, i) => tableSeat(i, placeOf(i, view), () => sit(i)));
    const host = need('seats');
    host.classList.toggle('crowded', seats.length > 5);
    host.replaceChildren(...seats.map(({ root }) => root));
  }

  function showSeats(view: View, dealt: (order: number) => Dealt): void {
    const { phase, you, turn } = view;
    let order = 0;
    for (const [i, player] of view.seats.entries()) {
      const mine = i === you;
      const playing = player?.hands.reduce((sum, { bet }) => sum + bet, 0) ?? 0;
      const open = (mine ? chosen() : undefined) ?? player?.bet ?? 0;
      seats[i].show(player, {
        phase,
        mine,
        free: you < 0,
        turn: phase === 'playing' && turn?.seat === i ? turn.hand : undefined,
        bet: phase === 'betting' ? open : playing,
        dealt: dealt(order),
      });
      if (player?.hands.length) order += 1;
    }
  }

  return {
    show(view: View): void {
      // Another own place may move all of them.
      const now = `${view.id}/${view.seats.length}/${view.you}`;
      if (key !== now) build(view);
      key = now;
      V = view;
      const dealt = dealing(view);
      showSeats(view, dealt);
      const { cards } = view.dealer;
      const players = view.seats.filter(seat => seat?.hands.length).length;
      showCount(need('dVal'), dealerCount(view.dealer), dealer.show(cards, dealt(players)));
      setText(need('shoeN'), `${view.shoe}%`);
    },
    /** The viewer's bet has changed on the screen. */
    showBets(): void {
      if (V) showSeats({ ...V, ev: [] }, () => undefined);
    },
    /** Shows how much of the time is left to whoever is in turn. */
    time(seat: number | undefined, left: number): void {
      for (const [i, { ring }] of seats.entries()) {
        ring.show(i === seat ? left : null, left <= 0.25);
        ring.root.classList.toggle('half', left <= 0.5);
      }
    },
  };
}
