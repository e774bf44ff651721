import type { TableEvent, Winner } from '../../../logic/poker/records.ts';
import { need } from '../../base/dom.ts';
import { reducedMotion } from '../../base/motion.ts';
import { scope } from '../../base/scope.ts';
import { type TableSound, tableSound } from '../../base/sound.ts';
import { cardEl } from '../cards/card.ts';
import { CASINO_CHIPS, chipColour, chipEl } from '../cards/chips.ts';
import { fly, type Point } from '../cards/flight.ts';
import { tableSounds } from '../tables/sounds.ts';
import { at, cardsAt, layoutOf, type TableLayout } from './layout.ts';
import type { PokerState } from './net.ts';
import { DRAW } from './variant.ts';

const STEP_MS = DRAW ? 45 : 70;

const dealSound = () => tableSound('deal', { volume: 0.7 });
const SOUNDS: TableSound[] = ['deal', 'flip', 'chip', 'check', 'fold', 'turn', 'win', 'allin'];

/** Animates the cards and chips that move between the players and the middle of the table. */
export function tableFlights(layout: TableLayout) {
  const stage = need('stage');
  const play = tableSounds(Object.fromEntries(SOUNDS.map(name => [name, name])));
  let shows: ReturnType<typeof setTimeout> | undefined;

  /** Returns the position of a player's cards. */
  const hand = (seat: number, S: PokerState): Point =>
    seat === S.you ? layout.own : cardsAt(layoutOf(layout, seat, S));

  const card = (from: Point, to: Point, ms: number, delay: number, leaves?: () => void) =>
    void fly(cardEl(undefined, 'dealt'), { from, to, ms, delay, onStart: leaves });

  const deal = (S: PokerState): void => {
    if (scope.POKER_ANIM_DEAL) {
      const posOf = (seat: number) => layoutOf(layout, seat, S);
      scope.POKER_ANIM_DEAL({ S, posOf, fly: need('fly'), cardEl, play });
      return;
    }
    if (reducedMotion()) return void dealSound();
    const seats = [...S.seats.keys()].filter(seat => S.seats[seat]?.inHand);
    const rounds = DRAW ? 5 : 2;
    const count = rounds * seats.length;
    for (let k = 0; k < count; k++) {
      const sound = DRAW && k % 2 ? undefined : dealSound;
      card(layout.deck, hand(seats[k % seats.length], S), 380, k * STEP_MS, sound);
    }
    // The new cards are already drawn at the seats. Hide them until the animation has dealt them.
    stage.classList.add('dealing');
    clearTimeout(shows);
    shows = setTimeout(() => stage.classList.remove('dealing'), count * STEP_MS + 320);
  };

  const exchange = (seat: number, count: number, S: PokerState): void => {
    if (reducedMotion()) return void (count > 0 && dealSound());
    const own = hand(seat, S);
    for (let k = 0; k < count; k++) {
      card(own, layout.deck, 320, 60 * k);
      card(layout.deck, own, 360, 380 + 80 * k, dealSound);
    }
  };

  const chip = (amount: number): HTMLElement => chipEl(chipColour(CASINO_CHIPS, amount));

  const win = (winners: Winner[], S: PokerState): void => {
    setTimeout(() => tableSound('win'), 500);
    if (reducedMotion()) return;
    for (const [k, { seat, amount }] of winners.entries()) {
      const { fly: end, av } = layoutOf(layout, seat, S);
      for (let c = 0; c < 6; c++) {
        const from = at(layout.pot.x + (c - 3) * 6, layout.pot.y);
        const delay = 500 + 250 * k + 60 * c;
        void fly(chip(amount / 2 ** c), { from, to: end ?? av, ms: 600, delay, fade: true });
      }
    }
  };

  return {
    /** Moves the bets of the finished betting round to the pot. */
    collect(before: PokerState): void {
      const bets = before.seats.flatMap((player, seat) => (player?.bet ? { seat, ...player } : []));
      if (bets.length === 0) return;
      tableSound('chip');
      if (reducedMotion()) return;
      for (const { seat, bet } of bets)
        void fly(chip(bet), { from: layoutOf(layout, seat, before).bet, to: layout.pot, ms: 380 });
    },
    /** Plays the sound and the animation of a table event. */
    follow(event: TableEvent, S: PokerState): void {
      if (event.t === 'hand') deal(S);
      else if (event.t === 'win') win(event.winners, S);
      else if (event.t !== 'act') return;
      else if (event.a === 'draw') exchange(event.seat, event.amt ?? 0, S);
      else if (event.a === 'fold' || event.a === 'check' || event.a === 'allin')
        tableSound(event.a);
      else tableSound('chip');
    },
  };
}
