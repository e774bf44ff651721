import type * as published from '../index.ts';
import type { GameEntry } from '../portal/entry.ts';

/**
 * Facts about a house game that the server and every page need. They are separate from the game's
 * rules, which only the game's own page loads.
 */
export interface HouseFacts extends GameOperations {
  entry: GameEntry;
  rules: keyof typeof published;
  /** The game's section in the default settings. */
  settings?: object;
}

export interface GameOperations {
  /** The name under which logic/index.ts publishes the game's rules. */
  rules: string;
  /** The operations that `make` of the rules returns, and what is special about each. */
  operations: Readonly<Record<string, OperationFacts>>;
}

export interface OperationFacts {
  /**
   * Starts a paid round. A closed game refuses it. Pages count it for their tips and offers (event
   * `played`), unless it is "uncounted".
   */
  round?: true | 'uncounted';
  /**
   * The operation only returns a win or stakes to the player, so its request may be based on an
   * outdated state.
   */
  returns?: 'win' | 'stakes';
  /**
   * Returns whether the request may be based on an outdated state. By default, it may not: the
   * player would risk other bets or winnings than the page shows, and a delayed request could stake
   * the same chips a second time.
   */
  allowsOutdated?(request: Record<string, unknown>, session: object): unknown;
  /** Returns what the rules receive instead of the whole request. */
  argument?(request: object): unknown;
}
