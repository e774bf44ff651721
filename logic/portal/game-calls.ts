import type { LevelUp } from '../base/records.ts';
import type { Barbut } from '../house/barbut.ts';
import type { Craps } from '../house/craps.ts';
import type { JacksOrBetter } from '../house/jacks.ts';
import type { SicBo } from '../house/sicbo.ts';
import type { StudPoker } from '../house/stud.ts';
import type { TrioPoker } from '../house/trio.ts';
import type { makeVideoPoker } from '../house/video-poker.ts';
import type { cascadeGame } from '../slots/cascade.ts';
import type { reelGame } from '../slots/reel-game.ts';
import type { ProfilePart } from './account.ts';

// REST calls of slots, single-player casino games and pinball. `state` returns the current game
// state; every other name is an operation of the game's rules and returns its result.

export interface GameCalls {
  'slot/:id': Slot;
  vpoker: VideoPoker;
  starpoker: VideoPoker;
  doiari: VideoPoker;
  vpdeluxe: VideoPoker<CoinRules>;
  caribbean: Stud;
  oasis: Stud;
  trio: Trio;
  sicbo: SicBoTable;
  craps: CrapsTable;
  barbut: BarbutTable;
  pinball: Pinball;
}

export type HouseId = Exclude<keyof GameCalls, 'slot/:id' | 'pinball'>;

/** Reply to an operation: its result, and the player's updated profile. */
type OperationReply<Operation extends (...given: never[]) => unknown> = ReturnType<Operation> & {
  profile: ProfilePart;
};

interface InitialState<Rules extends { C: unknown; view(session: never): unknown }> {
  session: ReturnType<Rules['view']>;
  /** The game's own settings. */
  cfg: Rules['C'];
}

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

type PokerRules = ReturnType<typeof makeVideoPoker>;
type CoinRules = ReturnType<typeof JacksOrBetter.make>;

interface VideoPoker<Rules extends PokerRules = PokerRules> {
  state(): InitialState<Rules> & { jackpot: number; last: { name: string; amount: number } | null };
  deal(asked: { bet: number; coins?: number }): OperationReply<PokerRules['deal']>;
  draw(asked: { held: boolean[] }): OperationReply<PokerRules['draw']>;
  collect(): OperationReply<PokerRules['collect']>;
  gamble(asked: { red: boolean }): OperationReply<PokerRules['gamble']>;
  half(): OperationReply<PokerRules['half']>;
}

type StudRules = ReturnType<typeof StudPoker.make>;

interface Stud {
  state(): InitialState<StudRules>;
  deal(asked: { ante: number }): OperationReply<StudRules['deal']>;
  /** `idx`: positions of the cards to exchange. */
  swap(asked: { idx: number[] }): OperationReply<StudRules['swap']>;
  fold(): OperationReply<StudRules['fold']>;
  raise(): OperationReply<StudRules['raise']>;
}

type TrioRules = ReturnType<typeof TrioPoker.make>;

interface Trio {
  state(): InitialState<TrioRules>;
  deal(asked: { ante: number; pp: number }): OperationReply<TrioRules['deal']>;
  fold(): OperationReply<TrioRules['fold']>;
  play(): OperationReply<TrioRules['play']>;
}

type SicBoRules = ReturnType<typeof SicBo.make>;

interface SicBoTable {
  state(): InitialState<SicBoRules>;
  roll(asked: { bets: Record<string, number> }): OperationReply<SicBoRules['roll']>;
}

type CrapsRules = ReturnType<typeof Craps.make>;

interface CrapsTable {
  state(): InitialState<CrapsRules>;
  roll(asked: { add: Record<string, number> }): OperationReply<CrapsRules['roll']>;
  /** `keys`: the bets to take back. Null takes back all bets for which the rules allow it. */
  takedown(asked: { keys: string[] | null }): OperationReply<CrapsRules['takedown']>;
}

type BarbutRules = ReturnType<typeof Barbut.make>;

interface BarbutTable {
  state(): InitialState<BarbutRules> & { cfg: { odds: ReturnType<typeof Barbut.odds> } };
  play(asked: { bet: number }): OperationReply<BarbutRules['play']>;
}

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
