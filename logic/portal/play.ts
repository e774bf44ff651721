import { deny } from '../base/error.ts';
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
  /** Those that stake or give up what lies there; the others begin anew or bring credit home. */
  goOn: readonly string[];
}

const POKER = {
  operations: ['deal', 'draw', 'collect', 'gamble', 'half'],
  goOn: ['draw', 'gamble'],
};
const STUD = { operations: ['deal', 'swap', 'fold', 'raise'], goOn: ['swap', 'fold', 'raise'] };
/** These are never in the way of anything, but their answers don't tell what else lies there. */
const HOME = ['collect', 'half', 'takedown'];

/** The games of one player against the house, by id. */
export const HOUSE_GAMES: Readonly<Record<HouseId, PlayedGame>> = {
  vpoker: { rules: 'VPoker', ...POKER },
  starpoker: { rules: 'VPoker', ...POKER },
  doiari: { rules: 'DeucesWild', ...POKER },
  vpdeluxe: { rules: 'JacksOrBetter', ...POKER },
  caribbean: { rules: 'StudPoker', ...STUD },
  oasis: { rules: 'StudPoker', ...STUD },
  trio: { rules: 'TrioPoker', operations: ['deal', 'fold', 'play'], goOn: ['fold', 'play'] },
  // A throw that arrives after its page has given up must not stake its chips a second time.
  sicbo: { rules: 'SicBo', operations: ['roll'], goOn: ['roll'] },
  craps: { rules: 'Craps', operations: ['roll', 'takedown'], goOn: ['roll'] },
  barbut: { rules: 'Barbut', operations: ['play'], goOn: ['play'] },
};

export const SLOT_GAME: PlayedGame = {
  rules: 'VeskLogic',
  operations: ['spin', 'collect', 'gamble', 'half'],
  goOn: ['gamble'],
};

/** A play state, with the number of operations that have led to it. */
interface Counted {
  moves?: number;
  /** Whether free spins go on. */
  inFS?: boolean;
}

/** By this a page says which state it shows: the player may have gone on in another one. */
export const moveOf = ({ moves = 0 }: Counted): number => moves;

/** Plays one operation: changes play state and profile, or refuses and changes neither. */
export function play(
  { played, rules }: { played: PlayedGame; rules: Rules },
  operation: string,
  session: Counted,
  prof: ProfileSnapshot,
  request: Record<string, unknown>,
): Record<string, unknown> & { profile: ProfileSnapshot } {
  const move = moveOf(session);
  // Pages that were opened before an update may not say it.
  const shown = request.move ?? move;
  // Reels are held as they lie there, and a series goes on with whatever spin comes.
  const onReels = operation === 'spin' && (request.held || !request.lines || session.inFS);
  if (shown !== move && (played.goOn.includes(operation) || onReels))
    deny('played_on', 'Jocul a continuat între timp. Verifică și apasă din nou.');

  const run = rules[operation] as Operation;
  // The gambled colour goes by itself, every other request as a record.
  const asked = operation === 'gamble' ? request.red === true : request;
  const reply = run(session, prof, asked);
  session.moves = move + 1;
  // So a page that is behind stays so until it has seen all.
  const seen = shown === move || !HOME.includes(operation);
  return { ...reply, profile: prof, move: seen ? session.moves : shown };
}

/** What a house game tells the page that opens it: where play stands, and its own settings. */
export function opening(
  module: LogicModule,
  rules: Rules,
  session: Counted,
  jackpot: JackpotStore,
): Record<string, unknown> {
  const C = rules.C as Record<string, unknown>;
  const view = (rules.view as (session: object) => object)(session);
  const cfg = module.odds ? { ...C, odds: module.odds(C) } : C;
  const state = { session: view, cfg, move: moveOf(session) };
  return 'jackpotSeed' in C ? { ...state, jackpot: jackpot.get(), last: null } : state;
}
