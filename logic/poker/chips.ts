import { Refusal } from '../base/error.ts';
import { whole } from '../base/input.ts';
import type { Uid } from './records.ts';
import type { Table } from './table.ts';

// What a player may bring to a table. Both hosts of tables ask here before they take any credit.

/** The chips to sit down with; throws the sentence for the player. */
export function checkBuyIn({ cfg }: Table, buyIn: unknown, credit: number): number {
  const { minBuy, maxBuy } = cfg;
  const chips = whole(buyIn, minBuy, maxBuy);
  if (chips === undefined) throw new Refusal(`Suma trebuie să fie între ${minBuy} și ${maxBuy}.`);
  return affordable(chips, credit);
}

/** The chips to add between hands. */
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
