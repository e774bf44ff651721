import type { Rnd } from './chance.ts';

/** What a game operation may change of a player: credit and counters. */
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

/** The settings object: one section for each game id, and the portal's own. */
export type Settings = { levels: LevelRow[] } & Record<string, unknown>;

/** What the maker of a slot or house game is given. */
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
  /** Takes the amount out, but leaves at least the floor. */
  take(amount: number, floor: number): void;
}

/** An operation changes play state and snapshot in place and throws a GameError to refuse. */
// biome-ignore lint/suspicious/noExplicitAny: each game types its own state, request and reply
export type Operation = (state: any, prof: ProfileSnapshot, request?: any) => any;

/** The shape that every slot and house game's logic shares. */
export interface LogicModule {
  newSession(): object;
  make(ctx: LogicContext): Record<string, unknown>;
  /** The settings in force, for games with a jackpot. */
  cfgOf?(settings: Settings, game: string): { jackpotSeed?: number };
  /** The chances under the game's settings, where it prints them. */
  odds?(settings: unknown): unknown;
}
