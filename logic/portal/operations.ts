import { deny } from '../base/error.ts';
import type { JackpotStore, LogicModule, Operation, ProfileSnapshot } from '../base/records.ts';
import type { GameOperations, OperationFacts } from '../house/facts.ts';
import { runWithinCredit } from './credit-limit.ts';

// Runs the operations of slots and single-player casino games, on the game server or, in demo mode,
// in the page itself.

/** A game's operations and settings, as returned by its `make`. */
export type Rules = Record<string, unknown>;

/**
 * Deals a new hand. During a hand, the rules refuse it with the error code `dealt`, so a delayed
 * request can do no harm, and the page shows the open hand.
 */
export const DEAL = { round: true, allowsOutdated: () => true } satisfies OperationFacts;

/** The operations with which the player collects, gambles or halves a pending win. */
export const PENDING_WIN = {
  collect: { returns: 'win' },
  gamble: { argument: ({ red }: { red?: unknown }) => red === true },
  half: { returns: 'win' },
} satisfies GameOperations['operations'];

export const SLOT_GAME = {
  rules: 'VeskLogic',
  operations: {
    spin: {
      round: true,
      // Holding reels and continuing free spins depend on the state that the client shows.
      allowsOutdated: ({ held, lines }, session: CountedState) => lines && !held && !session.inFS,
    },
    ...PENDING_WIN,
  },
} satisfies GameOperations;

/** A game state, with the number of operations played so far. */
interface CountedState {
  moves?: number;
  /** Whether a series of free spins is running. */
  inFS?: boolean;
  /** Pending win, in games in which the player collects it. */
  win?: number;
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
  const { allowsOutdated, argument, returns } = played.operations[operation];
  const move = moveCount(session);
  // Clients loaded before an update may not send `move`.
  const isCurrent = (request.move ?? move) === move;
  const isAllowed = isCurrent || returns || allowsOutdated?.(request, session);
  if (!isAllowed) deny('played_on', 'Jocul a continuat între timp. Verifică și apasă din nou.');

  const run = rules[operation] as Operation;
  const pendingWin = 'collect' in played.operations ? (session.win ?? 0) : 0;
  const reply = runWithinCredit(session, prof, pendingWin, account =>
    run(session, account, argument ? argument(request) : request),
  );
  session.moves = move + 1;
  // Operations that only return credit don't reply with the whole state. A client that missed moves
  // stays marked as outdated until it reads the state again.
  return { ...reply, profile: prof, move: isCurrent || !returns ? session.moves : request.move };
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
