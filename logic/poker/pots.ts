import { cardStr } from '../base/cards.ts';
import { type HandValue, handName } from './rating.ts';
import type { PokerSeat, Winner } from './records.ts';
import { isLive } from './seats.ts';

export interface Pot {
  amount: number;
  /** The players who can win this pot. */
  elig: PokerSeat[];
}

/**
 * Returns the main pot and the side pots. `dead` is the amount bet by players who have left the
 * table.
 */
export function buildPots(players: PokerSeat[], dead: number): Pot[] {
  const pots: Pot[] = [];
  const bets = players.map(player => ({ player, left: player.total }));
  for (;;) {
    const open = bets.filter(({ left }) => left > 0);
    if (open.length === 0) break;
    const live = open.filter(({ player }) => isLive(player));
    const level = live.length
      ? Math.min(...live.map(({ left }) => left))
      : Math.max(...open.map(({ left }) => left));
    let amount = 0;
    for (const bet of open) {
      const part = Math.min(bet.left, level);
      bet.left -= part;
      amount += part;
    }
    const last = pots.at(-1);
    // If folded players bet more than all remaining ones, the surplus goes to the last pot.
    if (live.length === 0 && last) last.amount += amount;
    else pots.push({ amount, elig: live.map(({ player }) => player) });
  }
  if (dead > 0) {
    if (pots.length) pots[0].amount += dead;
    else pots.push({ amount: dead, elig: players.filter(isLive) });
  }
  return pots;
}

/** A player whose cards are compared at the showdown. */
interface Shown {
  seat: number;
  player: PokerSeat;
  value: HandValue;
}

/**
 * Pays each pot to the players with the best hand. `shown` lists the players in the order of play;
 * the first winners get the odd chips.
 */
export function payPots(pots: Pot[], shown: Shown[]): Winner[] {
  return pots.flatMap(({ amount, elig }, pot) => {
    const able = shown.filter(({ player }) => elig.includes(player));
    const top = Math.max(...able.map(({ value }) => value.score));
    const winning = able.filter(({ value }) => value.score === top);
    const share = Math.floor(amount / winning.length);
    const odd = amount - share * winning.length;
    return winning.map(({ seat, player, value }, i): Winner => {
      const won = i < odd ? share + 1 : share;
      player.chips += won;
      player.win += won;
      const best = value.cards?.map(cardStr) ?? [];
      return { seat, amount: won, hand: handName(value), best, pot };
    });
  });
}
