import type { Table } from './table.ts';

/**
 * Keeps computers beside the people at a table: as many as wanted, one seat staying free. A table
 * without people needs none.
 */
export function keepCompany(table: Table, wanted: number): void {
  const { minBuy, maxBuy, bb, seats } = table.cfg;
  const staying = table.players().filter(({ leaving }) => !leaving);
  const bots = staying.filter(({ bot }) => bot);
  const people = staying.filter(({ bot }) => !bot);
  // Whoever finds only sleepers has somebody to play with, be it in the last seat.
  const alone = people.length > 1 && people.filter(({ sitOut }) => !sitOut).length === 1;
  const room = Math.max(alone ? 1 : 0, seats - people.length - 1);
  const target = people.length === 0 ? 0 : Math.min(wanted, room);
  for (const { uid } of bots.slice(0, Math.max(0, bots.length - target))) table.stand(uid);
  // Whoever leaves after the hand still holds the seat.
  const missing = Math.min(target - bots.length, table.freeSeats().length);
  for (let i = 0; i < missing; i++) {
    const chips = minBuy + table.hooks.rnd() * (maxBuy - minBuy);
    table.addBot(null, Math.round(chips / bb) * bb);
  }
}
