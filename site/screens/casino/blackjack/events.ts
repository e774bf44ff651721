import type { BlackjackEvent } from '../../../../logic/casino/blackjack.ts';
import { type TableSound, tableSound } from '../../../base/sound.ts';
import { fmt } from '../../../base/text.ts';
import { BLACKJACK_CHIPS, chipColour, chipEl } from '../../cards/chips.ts';
import { fly, type Point } from '../../cards/flight.ts';
import { say } from '../net.ts';
import type { View } from './net.ts';
import { DEALER_CHIPS, seatPosition } from './seat-positions.ts';

const FLIGHT_MS = 480;

const ACTS: Record<string, TableSound> = {
  hit: 'deal',
  double: 'deal',
  split: 'chip',
  stand: 'check',
};
const SOUNDS: Partial<Record<BlackjackEvent['t'], TableSound>> = {
  bust: 'fold',
  reveal: 'flip',
  dealerCard: 'flip',
  bet: 'chip',
};

/** Animates a chip in the colour of the amount. */
export const flyChip = (amount: number, from: Point, to: Point, delay = 0): void =>
  void fly(chipEl(chipColour(BLACKJACK_CHIPS, amount)), { from, to, ms: FLIGHT_MS, delay });

/** Animates the payouts to the winners and the lost bets to the dealer. */
function animatePayouts(view: View): void {
  for (const [i, seat] of view.seats.entries()) {
    const position = seatPosition(i, view);
    for (const [k, { result, bet }] of (seat?.hands ?? []).entries()) {
      if (!result || result === 'push') continue;
      const lost = result === 'lose';
      const [from, to] = lost ? [position, DEALER_CHIPS] : [DEALER_CHIPS, position];
      for (let c = 0; c < (lost ? 3 : 4); c++) flyChip(bet, from, to, 300 + 80 * c + 200 * k);
    }
  }
}

/** Tells the player the result of the round. */
function showRoundResult({ seats, you }: View): void {
  const hands = seats[you]?.hands ?? [];
  const won = hands.reduce((sum, { payout }) => sum + payout, 0);
  const bet = hands.reduce((sum, hand) => sum + hand.bet, 0);
  if (bet === 0) return;
  if (won > bet) {
    tableSound('win');
    say(`Ai câștigat ${fmt(won - bet)}!`);
  } else say(won === bet ? 'Egal: pariul ți se întoarce' : `Ai pierdut ${fmt(bet - won)}`);
}

/** Plays the sounds and animations for the table's latest events. */
export function playEvents(view: View): void {
  for (const event of view.ev as BlackjackEvent[]) {
    const sound = event.t === 'act' ? ACTS[event.a] : SOUNDS[event.t];
    if (sound) tableSound(sound);
    if (event.t === 'deal') for (let i = 0; i < 6; i++) setTimeout(tableSound, 110 * i, 'deal');
    if (event.t === 'results') {
      animatePayouts(view);
      showRoundResult(view);
    }
  }
}
