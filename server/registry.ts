import * as published from '../logic/index.ts';
import { matchGames } from '../logic/match/rules.ts';
import { POKER_ROOMS } from '../logic/poker/rooms.ts';
import { blackjackTables } from './tables/blackjack.ts';
import { baccaratTables, rouletteTables } from './tables/casino.ts';
import { matchTables } from './tables/match.ts';
import { pokerRooms } from './tables/poker.ts';
import type { OpenSpace } from './tables/space.ts';
import { eveningSpace } from './tourneys/evening/space.ts';
import { knockoutSpace } from './tourneys/space.ts';

/**
 * All realtime namespaces by name, with the functions that open them: one for each match game, each
 * poker room, each casino game with shared tables, and each kind of tournament. Slots and
 * single-player casino games need none.
 */
export const spaces: Record<string, OpenSpace> = {
  ...Object.fromEntries(
    Object.entries(matchGames(published)).map(([id, game]) => [id, matchTables(id, game)]),
  ),
  ...Object.fromEntries(
    Object.entries(POKER_ROOMS).map(([id, { sharedBy: alike = [] }]) => [
      id,
      pokerRooms(id, ...alike),
    ]),
  ),
  roulette: rouletteTables,
  baccarat: baccaratTables,
  bj: blackjackTables,
  turnee: knockoutSpace,
  pokerturneu: eveningSpace,
};
