import type { Rnd } from '../base/chance.ts';

// What a match game gives to the table that hosts it. The table keeps seats, stakes and time;
// the game keeps the rules.

/** What a player asks for: `type` names it, the other fields are the game's own. */
export type Action = { type: string } & Record<string, unknown>;

/** Whether the action was applied; a refusal carries the sentence for the player. */
export type Reply = { ok: true } | { ok: false; error?: string };

export const refuse = (error: string): Reply => ({ ok: false, error });

/** A seat as the game meets it at the start; `botLv` is the computer level chosen there. */
export interface MatchPlayer {
  name: string;
  bot: boolean;
  botLv: number;
}

interface Ending {
  winner: number;
  /** How many stakes each loser owes in all; above 1 only with a single winner. */
  mult?: number;
  /** A short lower-case text for the result screen. */
  reason?: string;
}

/**
 * How a match ended. `winners` lists every seat that shares the prize; in a draw that is every
 * seat, and all stakes go back.
 */
export type Outcome =
  (Ending & { draw?: false; winners?: number[] }) | (Ending & { draw: true; winners: number[] });

/** What the tables of single games have beyond the rest. Each game adds its own beside its facts. */
export interface GameOptions {
  /** The length of the match: points, hands, rounds or questions, by game. */
  points: number;
}

/** The table's settings as a game reads them: any may be missing. */
export type GameConfig = Partial<TableConfig>;

export interface TableConfig extends Partial<GameOptions> {
  id: string;
  name: string;
  /** Its number in the game's list. */
  seq: number;
  /** What each seat puts in for a match. */
  stake: number;
  seats?: number;
  turnMs?: number;
  botWaitMs?: number;
  rake?: number;
  bots?: boolean;
  tourney?: boolean;
}

/**
 * The rules of one game around a plain record `G`. `act` gets whatever a client sent; what the
 * computer plays is typed, so a screen knows the actions it may send. Where a host brings no chance,
 * the game draws on the platform's: `rnd = Math.random`.
 */
export interface Game<G, View, Event, Act extends Action = Action> {
  id: string;
  minSeats: number;
  newGame(players: MatchPlayer[], rnd: Rnd, cfg: GameConfig): G;
  /** The seat to act, −1 for none. */
  current(g: G): number;
  /** A refusal leaves the record as it was. */
  act(g: G, seat: number, action: Action, rnd: Rnd): Reply;
  /** What is played for a person whose time ran out. */
  auto(g: G, seat: number, rnd: Rnd): Act;
  /** What a computer seat plays. */
  bot(g: G, seat: number, rnd: Rnd): Act;
  over(g: G): Outcome | null;
  /** What a seat may see; −1 is an onlooker. */
  view(g: G, seat: number): View;
  /** The events since the last call, which are then forgotten. */
  drain(g: G): Event[];
  /** Asked once for each turn that opens. */
  turnMs?(g: G, cfg: GameConfig): number;
  botDelay?(g: G): number;
  /** How long screens still show the last play; the result has its time after that. */
  showMs?(g: G): number;
  /** Where all play at once: told before each action for which seats nobody is to be waited. */
  miss?(g: G, away: boolean[]): void;
  /** Silences the "timeout" event: the game uses turns as its clock. */
  quietTimeout?: boolean;
  /** Its players have nothing to do but look on. */
  playsItself?: boolean;
  /** Everybody has a clock for the whole match: it runs, and nobody moves, for whoever is away. */
  ownClocks?: boolean;
  /**
   * Its computer player thinks long: hosts let it do so on a thread of its own, and bring back what
   * it notes in the record as `plan`.
   */
  slowBot?: boolean;
}

// biome-ignore lint/suspicious/noExplicitAny: a table hosts any game; its record stays the game's
export type AnyGame = Game<any, any, any, any>;

/** What a game's module publishes: its rules for the table, and helpers for its screen. */
export interface Engine<G extends AnyGame = AnyGame> {
  Game: G;
}

// biome-ignore lint/suspicious/noExplicitAny: reads one type out of a game
export type ViewOf<G> = G extends Game<any, infer View, any, any> ? View : never;
// biome-ignore lint/suspicious/noExplicitAny: reads one type out of a game
export type EventOf<G> = G extends Game<any, any, infer Event, any> ? Event : never;
// biome-ignore lint/suspicious/noExplicitAny: reads one type out of a game
export type ActionOf<G> = G extends Game<any, any, any, infer Act> ? Act : never;
