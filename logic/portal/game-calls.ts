import type { LevelUp } from '../base/records.ts';
import type { HouseGames, HouseId } from '../games.ts';
import type * as published from '../index.ts';
import type { cascadeGame } from '../slots/cascade.ts';
import type { reelGame } from '../slots/reel-game.ts';
import type { ProfilePart } from './account.ts';

// REST calls of slots, single-player casino games and pinball. `state` returns the current game
// state; every other name is an operation of the game's rules and returns its result.

export interface GameCalls extends HouseCalls {
  'slot/:id': Slot;
  pinball: Pinball;
}

/** The calls of the house games, derived from their descriptions and the types of their rules. */
type HouseCalls = {
  [Id in HouseId]: { state(): InitialState<Module<Id>, Rules<Id>> } & {
    [Name in keyof HouseGames[Id]['operations'] & keyof Rules<Id>]: OperationCall<Rules<Id>[Name]>;
  };
};

type Module<Id extends HouseId> = (typeof published)[HouseGames[Id]['rules']];
type Rules<Id extends HouseId> = ReturnType<Module<Id>['make']>;

/**
 * The REST call of an operation. Its request has the type that the rules declare, except for
 * `gamble`: its rules receive only the chosen colour, so the type of the request is unknown.
 */
type OperationCall<Operation> = Operation extends (
  session: never,
  prof: never,
  ...request: infer Request
) => unknown
  ? (...request: Request) => OperationReply<Operation>
  : never;

/** Reply to an operation: its result, and the player's updated profile. */
type OperationReply<Operation extends (...given: never[]) => unknown> = ReturnType<Operation> & {
  profile: ProfilePart;
};

type InitialState<Module, Rules extends { C: unknown; view(session: never): unknown }> = {
  session: ReturnType<Rules['view']>;
  /** The game's own settings. */
  cfg: Rules['C'] &
    (Module extends { odds(settings: never): infer Odds } ? { odds: Odds } : unknown);
} & (Rules['C'] extends { jackpotSeed: number }
  ? { jackpot: number; last: { name: string; amount: number } | null }
  : unknown);

export type ReelRules = ReturnType<typeof reelGame>;
export type CascadeRules = ReturnType<typeof cascadeGame>;
export type SlotRules = ReelRules | CascadeRules;

/**
 * Calls of a slot machine. Its theme determines the type of rules: spinning reels or falling
 * symbols.
 */
export interface Slot<Rules extends SlotRules = ReelRules> {
  state(): { session: ReturnType<Rules['view']> };
  /** Without `lines` and `bet`, the request plays a free spin. */
  spin(asked: { lines?: number; bet?: number; held?: boolean[] }): OperationReply<Rules['spin']>;
  collect(): OperationReply<Rules['collect']>;
  gamble(asked: { red: boolean }): OperationReply<Rules['gamble']>;
  half(): OperationReply<Rules['half']>;
}

/**
 * Depending on the theme, the player gambles a win on the colour of a card or on a falling ball.
 */
export type CardReply = Extract<OperationReply<ReelRules['gamble']>, { card: string }>;
export type BallReply = Extract<OperationReply<ReelRules['gamble']>, { bucket: number }>;

interface Scores {
  /** The player's best score. */
  best: number;
  /** This week's ranking; `me` is the player's rank in it. */
  top: { rank: number; name: string; score: number; me: boolean }[];
  me: { rank: number; score: number } | null;
}

interface Pinball {
  state(): Scores & { stakes: number[] };
  start(asked: { stake: number }): { gid: string; levelUp: LevelUp | null; profile: ProfilePart };
  end(asked: { gid: string; score: number }): Scores;
}

type Listed = {
  [Game in keyof GameCalls]: {
    [Name in keyof GameCalls[Game] & string]: {
      path: `${Name extends 'state' ? 'GET' : 'POST'} /api/${Game}/${Name}`;
      call: GameCalls[Game][Name];
    };
  }[keyof GameCalls[Game] & string];
}[keyof GameCalls];

/** The calls of `GameCalls` by method and path, such as `POST /api/trio/deal`. */
export type GameCallsByPath = { [Each in Listed as Each['path']]: Each['call'] };
