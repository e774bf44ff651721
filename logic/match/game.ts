import type { Rnd } from '../base/chance.ts';

// The interface between a match game and its table: the game contains the rules; the table manages
// seats, stakes and time.

/** A player's action. `type` names it; the other fields depend on the game. */
export type Action = { type: string } & Record<string, unknown>;

/** Whether the action was accepted; if not, `error` is the message for the player. */
export type Reply = { ok: true } | { ok: false; error?: string };

export const refuse = (error: string): Reply => ({ ok: false, error });

/**
 * A player at the start of a match; `botLv` is the level that the player chose for computer
 * opponents.
 */
export interface MatchPlayer {
  name: string;
  bot: boolean;
  botLv: number;
}

interface EndingDetails {
  winner: number;
  /** How many stakes each loser pays in total; above 1 only with a single winner. */
  mult?: number;
  /**
   * Why the match ended: a short lower-case text, or a keyword such as "forfeit" that the result
   * screen replaces by a text.
   */
  reason?: string;
}

/**
 * How a match ended. `winners` lists all seats that share the prize; in a draw, it lists every
 * seat, and all stakes are refunded.
 */
export type Outcome =
  | (EndingDetails & { draw?: false; winners?: number[] })
  | (EndingDetails & { draw: true; winners: number[] });

/**
 * Table options that only some games have. Each of these games adds its options to this interface,
 * in its `.facts.ts` file.
 */
export interface GameOptions {
  /** Length of the match in points, hands, rounds or questions, depending on the game. */
  points: number;
}

/** The table's settings as passed to the game; any of them may be missing. */
export type GameConfig = Partial<TableConfig>;

export interface TableConfig extends Partial<GameOptions> {
  id: string;
  name: string;
  /** The table's number in the game's table list. */
  seq: number;
  /** Credits that each player pays for a match. */
  stake: number;
  seats?: number;
  turnMs?: number;
  botWaitMs?: number;
  rake?: number;
  bots?: boolean;
  tourney?: boolean;
}

/**
 * The rules of one game. `G` is the type of a match's state, a plain record. `Act` is the type of
 * the actions that the game's screen and computer players send; `act` has to check them, because
 * clients may send anything. If a host passes no random source, games use `Math.random`.
 */
export interface Game<G, View, Event, Act extends Action = Action> {
  id: string;
  minSeats: number;
  newGame(players: MatchPlayer[], rnd: Rnd, cfg: GameConfig): G;
  /** Returns the seat whose turn it is, or −1. */
  current(g: G): number;
  /** Applies an action. A rejected one leaves the record unchanged, apart from a chess clock. */
  act(g: G, seat: number, action: Action, rnd: Rnd): Reply;
  /**
   * Returns the action that the table plays for a human player whose time has run out, or for a
   * computer player whose own action was rejected.
   */
  auto(g: G, seat: number, rnd: Rnd): Act;
  /** Returns the action of a computer player. */
  bot(g: G, seat: number, rnd: Rnd): Act;
  over(g: G): Outcome | null;
  /** Returns the part of the state that a seat may see; seat −1 is a spectator. */
  view(g: G, seat: number): View;
  /** Returns the events since the last call and removes them from the record. */
  drain(g: G): Event[];
  /**
   * Returns how much time the current player has. Called whenever the countdown starts: at the
   * start of the match, after each action, and when a player leaves.
   */
  turnMs?(g: G, cfg: GameConfig): number;
  botDelay?(g: G): number;
  /**
   * Returns how long clients animate the last action. The result is shown for its full time after
   * that.
   */
  showMs?(g: G): number;
  /**
   * For games in which all players act at once: receives before each action which seats are absent,
   * so that the game doesn't wait for them.
   */
  setAbsent?(g: G, away: boolean[]): void;
  /** For games in which all players act at once: returns whether this seat's answer is missing. */
  isAwaited?(g: G, seat: number): boolean;
  /**
   * A turn is only the countdown to the game's next step, such as the next question or bingo ball,
   * so the table sends no "timeout" event when it ends.
   */
  quietTimeout?: boolean;
  /** The players only watch; the game needs no actions from them. */
  playsItself?: boolean;
  /**
   * Each player has a clock for the whole match. It keeps running while the player is disconnected,
   * and the table doesn't act for the player before the time has run out.
   */
  ownClocks?: boolean;
  /**
   * The computer player needs long calculations. Hosts run them in a separate thread and copy the
   * field `plan`, in which it stores its notes, back into the record.
   */
  slowBot?: boolean;
}

// biome-ignore lint/suspicious/noExplicitAny: a table can host any game and doesn't read its record
export type AnyGame = Game<any, any, any, any>;

/**
 * What a game's module publishes: the rules for the table, and helper functions for the game's
 * screen.
 */
export interface Engine<G extends AnyGame = AnyGame> {
  Game: G;
}

// biome-ignore lint/suspicious/noExplicitAny: reads one type out of a game
export type StateOf<G> = G extends Game<infer State, any, any, any> ? State : never;
// biome-ignore lint/suspicious/noExplicitAny: reads one type out of a game
export type ViewOf<G> = G extends Game<any, infer View, any, any> ? View : never;
// biome-ignore lint/suspicious/noExplicitAny: reads one type out of a game
export type EventOf<G> = G extends Game<any, any, infer Event, any> ? Event : never;
// biome-ignore lint/suspicious/noExplicitAny: reads one type out of a game
export type ActionOf<G> = G extends Game<any, any, any, infer Act> ? Act : never;
