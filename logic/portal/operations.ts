import { deny } from '../base/error.ts';
import type { JackpotStore, LogicModule, Operation, ProfileSnapshot } from '../base/records.ts';
import type { HouseId } from './game-calls.ts';

// Runs the operations of slots and single-player casino games, on the game server or, in demo mode,
// in the page itself.

/** A game's operations and settings, as returned by its `make`. */
export type Rules = Record<string, unknown>;

export interface GameOperations {
  /** Published name of the object that contains the game's rules. */
  rules: string;
  operations: readonly string[];
  /**
   * Operations that put the shown bets or winnings at risk. They are rejected if the client shows
   * an outdated state.
   */
  needsCurrentState: readonly string[];
}

const POKER = {
  operations: ['deal', 'draw', 'collect', 'gamble', 'half'],
  needsCurrentState: ['draw', 'gamble'],
};
const STUD = {
  operations: ['deal', 'swap', 'fold', 'raise'],
  needsCurrentState: ['swap', 'fold', 'raise'],
};
/**
 * Operations that only return credit, so they are allowed on an outdated state. Their reply doesn't
 * contain the rest of the state.
 */
const CREDIT_ONLY = ['collect', 'half', 'takedown'];

/** The casino games for a single player, by id. */
export const HOUSE_GAMES: Readonly<Record<HouseId, GameOperations>> = {
  vpoker: { rules: 'VPoker', ...POKER },
  starpoker: { rules: 'VPoker', ...POKER },
  doiari: { rules: 'DeucesWild', ...POKER },
  vpdeluxe: { rules: 'JacksOrBetter', ...POKER },
  caribbean: { rules: 'StudPoker', ...STUD },
  oasis: { rules: 'StudPoker', ...STUD },
  trio: {
    rules: 'TrioPoker',
    operations: ['deal', 'fold', 'play'],
    needsCurrentState: ['fold', 'play'],
  },
  // Rejecting outdated rolls keeps a delayed request from staking the same chips a second time.
  sicbo: { rules: 'SicBo', operations: ['roll'], needsCurrentState: ['roll'] },
  craps: { rules: 'Craps', operations: ['roll', 'takedown'], needsCurrentState: ['roll'] },
  barbut: { rules: 'Barbut', operations: ['play'], needsCurrentState: ['play'] },
};

export const SLOT_GAME: GameOperations = {
  rules: 'VeskLogic',
  operations: ['spin', 'collect', 'gamble', 'half'],
  needsCurrentState: ['gamble'],
};

/** A game state, with the number of operations played so far. */
interface CountedState {
  moves?: number;
  /** Whether a series of free spins is running. */
  inFS?: boolean;
}

/**
 * Returns the number of operations played so far. The client sends it to say which state it shows,
 * because the player may have continued in another tab.
 */
export const moveCount = ({ moves = 0 }: CountedState): number => moves;

/** Runs one operation: updates the game state and the profile, or throws and changes neither. */
export function runOperation(
  { played, rules }: { played: GameOperations; rules: Rules },
  operation: string,
  session: CountedState,
  prof: ProfileSnapshot,
  request: Record<string, unknown>,
): Record<string, unknown> & { profile: ProfileSnapshot } {
  const move = moveCount(session);
  // Clients loaded before an update may not send `move`.
  const shown = request.move ?? move;
  // Holding reels and continuing free spins depend on the state that the client shows.
  const onReels = operation === 'spin' && (request.held || !request.lines || session.inFS);
  if (shown !== move && (played.needsCurrentState.includes(operation) || onReels))
    deny('played_on', 'Jocul a continuat între timp. Verifică și apasă din nou.');

  const run = rules[operation] as Operation;
  // `gamble` receives only the chosen colour, every other operation the whole request.
  const asked = operation === 'gamble' ? request.red === true : request;
  const reply = run(session, prof, asked);
  session.moves = move + 1;
  // A client that missed moves stays marked as outdated until it reads the state again.
  const seen = shown === move || !CREDIT_ONLY.includes(operation);
  return { ...reply, profile: prof, move: seen ? session.moves : shown };
}

/**
 * Returns what a page needs when it opens a single-player casino game: the game state and the
 * game's settings.
 */
export function initialState(
  module: LogicModule,
  rules: Rules,
  session: CountedState,
  jackpot: JackpotStore,
): Record<string, unknown> {
  const C = rules.C as Record<string, unknown>;
  const view = (rules.view as (session: object) => object)(session);
  const cfg = module.odds ? { ...C, odds: module.odds(C) } : C;
  const state = { session: view, cfg, move: moveCount(session) };
  return 'jackpotSeed' in C ? { ...state, jackpot: jackpot.get(), last: null } : state;
}
