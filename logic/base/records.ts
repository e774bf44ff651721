import type { Rnd } from './chance.ts';

/** The part of a player's profile that games and bonuses may change. */
export interface ProfileSnapshot {
  credit: number;
  level: number;
  spins: number;
  played: number;
  loginClaimed: number;
  nextBonusAt: number;
  bestWin: number;
}

export interface LevelRow {
  level: number;
  maxBet: number;
  spins: number;
  played: number;
  bonus: number;
}

export interface LevelUp {
  level: number;
  bonus: number;
}

/** All settings: the portal's own, and sections for the games, named by game id. */
export type Settings = { levels: LevelRow[] } & Record<string, unknown>;

/** Arguments of `make`, which creates the rules of a slot or single-player casino game. */
export interface LogicContext {
  settings: Settings;
  rnd?: Rnd;
  testMode?: boolean;
  theme?: unknown;
  game?: string;
  jackpot?: JackpotStore;
}

export interface JackpotStore {
  get(): number;
  add(amount: number): void;
  /** Pays out the amount, but leaves at least `floor` in the jackpot. */
  take(amount: number, floor: number): void;
}

/** A request with these fields. Clients may send anything in them, or leave them out. */
export type Asked<Field extends string> = { [Name in Field]?: unknown };

/**
 * One action of a game. It updates the game state and the profile in place, or throws a `GameError`
 * to reject the request. `runOperation` also rejects stakes that exceed the player's credit.
 */
// biome-ignore lint/suspicious/noExplicitAny: each game types its own state, request and reply
export type Operation = (state: any, prof: ProfileSnapshot, request?: any) => any;

/** The interface that the rules of all slots and single-player casino games implement. */
export interface LogicModule {
  newSession(): object;
  /**
   * Returns the game's operations, and `view`, which returns the part of the game state that the
   * client may see. House games also return their effective settings as `C`.
   */
  make(ctx: LogicContext): Record<string, unknown>;
  /** Returns the game's effective settings. Only needed for games with a jackpot. */
  cfgOf?(settings: Settings, game: string): { jackpotSeed?: number };
  /** Returns the odds under the game's settings, for games that display them. */
  odds?(settings: unknown): unknown;
}
