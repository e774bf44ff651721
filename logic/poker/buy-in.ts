import { Refusal } from '../base/error.ts';
import { whole } from '../base/input.ts';
import type { Uid } from './records.ts';
import type { Table } from './table.ts';

// Checks the chips that a player wants to bring to a poker table. The game server and the demo mode
// call these functions before they charge the player.

/** Returns the number of chips for a new seat, or throws an error message for the player. */
export function checkBuyIn({ cfg }: Table, buyIn: unknown, credit: number): number {
  const { minBuy, maxBuy } = cfg;
  const chips = whole(buyIn, minBuy, maxBuy);
  if (chips === undefined) throw new Refusal(`Suma trebuie să fie între ${minBuy} și ${maxBuy}.`);
  return affordable(chips, credit);
}

/** Returns the number of chips to add between hands, or throws an error message for the player. */
export function checkRebuy(table: Table, uid: Uid, amount: unknown, credit: number): number {
  const player = table.buyer(uid);
  const { maxBuy } = table.cfg;
  const chips = whole(amount, 1, maxBuy - player.chips);
  if (chips === undefined) {
    throw new Refusal(`Poți avea cel mult ${maxBuy} jetoane la această masă.`);
  }
  return affordable(chips, credit);
}

function affordable(chips: number, credit: number): number {
  if (chips > credit) throw new Refusal('Credit insuficient.');
  return chips;
}
