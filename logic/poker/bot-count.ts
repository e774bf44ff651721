import type { Table } from './table.ts';

/**
 * Adjusts the number of computer players at a table to `wanted`, but keeps one seat free. A table
 * without human players gets none.
 */
export function adjustBots(table: Table, wanted: number): void {
  const { minBuy, maxBuy, bb, seats } = table.cfg;
  const staying = table.players().filter(({ leaving }) => !leaving);
  const bots = staying.filter(({ bot }) => bot);
  const people = staying.filter(({ bot }) => !bot);
  // If all other human players sit out, the remaining one gets a computer opponent, even in the
  // last free seat.
  const alone = people.length > 1 && people.filter(({ sitOut }) => !sitOut).length === 1;
  const freeSeats = Math.max(alone ? 1 : 0, seats - people.length - 1);
  const target = people.length === 0 ? 0 : Math.min(wanted, freeSeats);
  for (const { uid } of bots.slice(0, Math.max(0, bots.length - target))) table.stand(uid);
  // Players who leave after the current hand still occupy their seats.
  const missing = Math.min(target - bots.length, table.freeSeats().length);
  for (let i = 0; i < missing; i++) {
    const chips = minBuy + table.hooks.rnd() * (maxBuy - minBuy);
    table.addBot(null, Math.round(chips / bb) * bb);
  }
}
