import type { JackpotStore, LogicModule, Operation, ProfileSnapshot } from '../base/records.ts';
import type { HouseId } from './game-calls.ts';

// How slots and house games are played, by whoever holds the player's credit: the game server, or
// the page itself in demo mode.

/** A game's rules as their `make` returns them. */
export type Rules = Record<string, unknown>;

export interface PlayedGame {
  /** The published name of its rules. */
  rules: string;
  operations: readonly string[];
}

const POKER = ['deal', 'draw', 'collect', 'gamble', 'half'];
const STUD = ['deal', 'swap', 'fold', 'raise'];

/** The games of one player against the house, by id. */
export const HOUSE_GAMES: Readonly<Record<HouseId, PlayedGame>> = {
  vpoker: { rules: 'VPoker', operations: POKER },
  starpoker: { rules: 'VPoker', operations: POKER },
  doiari: { rules: 'DeucesWild', operations: POKER },
  vpdeluxe: { rules: 'JacksOrBetter', operations: POKER },
  caribbean: { rules: 'StudPoker', operations: STUD },
  oasis: { rules: 'StudPoker', operations: STUD },
  trio: { rules: 'TrioPoker', operations: ['deal', 'fold', 'play'] },
  sicbo: { rules: 'SicBo', operations: ['roll'] },
  craps: { rules: 'Craps', operations: ['roll', 'takedown'] },
  barbut: { rules: 'Barbut', operations: ['play'] },
};

export const SLOT_GAME: PlayedGame = {
  rules: 'VeskLogic',
  operations: ['spin', 'collect', 'gamble', 'half'],
};

/** Plays one operation: changes play state and profile, or refuses and changes neither. */
export function play(
  rules: Rules,
  operation: string,
  session: object,
  prof: ProfileSnapshot,
  request: Record<string, unknown>,
): Record<string, unknown> & { profile: ProfileSnapshot } {
  const run = rules[operation] as Operation;
  // The gambled colour goes by itself, every other request as a record.
  const asked = operation === 'gamble' ? request.red === true : request;
  return { ...run(session, prof, asked), profile: prof };
}

/** What a house game tells the page that opens it: where play stands, and its own settings. */
export function opening(
  module: LogicModule,
  rules: Rules,
  session: object,
  jackpot: JackpotStore,
): Record<string, unknown> {
  const C = rules.C as Record<string, unknown>;
  const view = (rules.view as (session: object) => object)(session);
  const state = { session: view, cfg: module.odds ? { ...C, odds: module.odds(C) } : C };
  return 'jackpotSeed' in C ? { ...state, jackpot: jackpot.get(), last: null } : state;
}
