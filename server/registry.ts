import * as published from '../logic/index.ts';
import { matchGames } from '../logic/match/rules.ts';
import { blackjackTables } from './tables/blackjack.ts';
import { baccaratTables, rouletteTables } from './tables/casino.ts';
import { matchTables } from './tables/match.ts';
import { pokerRooms } from './tables/poker.ts';
import type { OpenSpace } from './tables/space.ts';
import { eveningSpace } from './tourneys/evening/space.ts';
import { knockoutSpace } from './tourneys/space.ts';

/**
 * Where shared tables join the game server. Each realtime namespace has one line below: its name
 * and a function that opens it, given a `Room` and returning a `Space` (server/tables/space.ts).
 * The room answers `lobby`, `watch` and `chat`, sends `chatHistory`, `state` and `lobby`, and knows
 * who is connected; the space brings the tables and the game's own requests:
 *
 *   // server/tables/dice.ts
 *   export const diceTables = (room: Room): Space => {
 *     const tables = standingTables(room, {
 *       rows: () => room.services.settings.all().dice.tables,
 *       open: (row, changed) =>
 *         new DiceTable(row, {
 *           rnd: room.services.rnd,
 *           ...creditHooks(room.bank(row.id)),
 *           onChange: changed, // every watcher gets `state`, the lists get `lobby`
 *           onLeave: ({ uid }) => room.send(uid, 'left', { id: row.id }),
 *         }),
 *       empty: table => table.players.length === 0,
 *     });
 *     return {
 *       lines: () => tables.all().map(({ table }) => table.summary()),
 *       find: tables.find,
 *       seatedAt: player => tables.all().find(({ table }) => table.seatOf(player) >= 0),
 *       requests: {
 *         // What a request returns is its answer, with `ok: true`; an Error thrown with a sentence
 *         // for the player is answered as { ok: false, error }.
 *         sit: (visitor, { id, seat }) => {
 *           const place = tables.find(id);
 *           if (!place) throw new Error('Masa nu există.');
 *           room.checkOpen();
 *           place.table.sit({ uid: visitor.player.id, … }, seat);
 *           return { state: visitor.watch(place) };
 *         },
 *       },
 *       // Nobody without a page keeps a seat for long.
 *       missing: player => …,
 *       close: () => tables.close(table => table.phase === 'rolling'),
 *     };
 *   };
 *
 * All credit moves through `room.bank(table)`; server/tables/credit.ts has the hooks for engines
 * that take stakes, and for those at which players keep chips. Betting tables at which all play the
 * same round are hosted whole by server/tables/bets.ts.
 *
 * Match games need no line here: all whose rules logic/index.ts publishes are opened, and
 * `services.tables.tourney(game)` opens tables of theirs for a tournament.
 * Slots and house games need none either: server/games finds their rules in logic/index.ts.
 */
export const spaces: Record<string, OpenSpace> = {
  ...Object.fromEntries(
    Object.entries(matchGames(published)).map(([id, game]) => [id, matchTables(id, game)]),
  ),
  roulette: rouletteTables,
  poker: pokerRooms('poker', 'pokerlive'),
  draw: pokerRooms('draw'),
  pokerro: pokerRooms('pokerro'),
  pokerlv: pokerRooms('pokerlv'),
  baccarat: baccaratTables,
  bj: blackjackTables,
  turnee: knockoutSpace,
  pokerturneu: eveningSpace,
};
