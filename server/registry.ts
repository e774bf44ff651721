import * as published from '../logic/index.ts';
import { matchGames } from '../logic/match/rules.ts';
import { POKER_ROOMS } from '../logic/poker/rooms.ts';
import { blackjackNamespace } from './tables/blackjack-namespace.ts';
import { baccaratNamespace, rouletteNamespace } from './tables/casino-namespaces.ts';
import { matchNamespace } from './tables/match-namespace.ts';
import type { OpenNamespace } from './tables/namespace.ts';
import { pokerNamespace } from './tables/poker-namespace.ts';
import { eveningNamespace } from './tourneys/evening/evening-namespace.ts';
import { knockoutNamespace } from './tourneys/knockout-namespace.ts';

/**
 * All realtime namespaces by name, with the functions that open them: one for each match game, each
 * poker room, each casino game with shared tables, and each kind of tournament. Slots and
 * single-player casino games need none.
 */
export const namespaces: Record<string, OpenNamespace> = {
  ...Object.fromEntries(
    Object.entries(matchGames(published)).map(([id, game]) => [id, matchNamespace(id, game)]),
  ),
  ...Object.fromEntries(
    Object.entries(POKER_ROOMS).map(([id, { sharedBy: alike = [] }]) => [
      id,
      pokerNamespace(id, ...alike),
    ]),
  ),
  roulette: rouletteNamespace,
  baccarat: baccaratNamespace,
  bj: blackjackNamespace,
  turnee: knockoutNamespace,
  pokerturneu: eveningNamespace,
};
