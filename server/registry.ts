import * as published from '../logic/index.ts';
import { matchGames } from '../logic/match/rules.ts';
import { rouletteTables } from './tables/casino.ts';
import { matchTables } from './tables/match.ts';
import type { OpenSpace } from './tables/space.ts';

/**
 * Where shared tables join the game server. Each realtime namespace has one line below: its name
 * and a function that opens it. The function is given a `Room` and returns a `Space`:
 *
 *   // server/tables/dice.ts
 *   export const diceTables = (room: Room): Space => {
 *     const tables = new Map<string, DiceTable>();
 *     for (const row of room.house.settings.all().dice.tables) {
 *       const bank = room.bank(row.id);
 *       const table: DiceTable = new DiceTable(row, {
 *         debit: async (seat, amount) => bank.take(seat.uid, amount),
 *         credit: async (seat, amount, info) =>
 *           info.refund ? bank.refund(seat.uid, amount) : bank.pay(seat.uid, amount),
 *         onChange: () => room.changed(table), // every watcher gets `state`, the lists get `lobby`
 *         onLeave: seat => room.send(seat.uid, 'left', {}),
 *       });
 *       tables.set(row.id, table);
 *     }
 *     return {
 *       lines: () => [...tables.values()].map(table => table.summary()),
 *       find: id => tables.get(id),
 *       seatedAt: player => [...tables.values()].find(table => table.seatOf(player) >= 0),
 *       requests: {
 *         // What a request returns is its answer, with `ok: true`; an Error thrown with a sentence
 *         // for the player is answered as { ok: false, error }.
 *         sit: (visitor, { id, seat }) => {
 *           const table = tables.get(String(id));
 *           if (!table) throw new Error('Masa nu există.');
 *           table.sit({ uid: visitor.player.id, pid: visitor.player.id, name: … }, seat);
 *           return { state: visitor.watch(table) };
 *         },
 *       },
 *     };
 *   };
 *
 * The room itself answers `lobby`, `watch` and `chat`, sends `chatHistory`, `state` and `lobby`,
 * and knows who is connected. All credit moves through `room.bank(table)`.
 *
 * Match games need no line here: all whose rules logic/index.ts publishes are opened.
 * Slots and house games need none either: server/games finds their rules in logic/index.ts.
 */
export const spaces: Record<string, OpenSpace> = {
  ...Object.fromEntries(
    Object.entries(matchGames(published)).map(([id, game]) => [id, matchTables(id, game)]),
  ),
  roulette: rouletteTables,
};
