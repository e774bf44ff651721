import type { CardIndex, CardText } from '../base/cards.ts';
import type { Rnd } from '../base/chance.ts';
import type { Timer } from '../base/platform.ts';

// What a poker table consists of, and what it tells its host.

export type Uid = string | number;

export interface TableConfig {
  id: string;
  name: string;
  sb: number;
  /** Also the smallest bet and the first smallest raise of every round. */
  bb: number;
  minBuy: number;
  maxBuy: number;
  seats?: number;
  turnMs?: number;
  /** "draw" plays five-card draw, anything else Texas Hold'em. */
  variant?: string;
  /** Whoever sits out is dealt in all the same, and whoever loses everything leaves. */
  tourney?: boolean;
}

export interface Hooks<Table> {
  rnd: Rnd;
  setTimeout(run: () => void, ms: number): Timer;
  clearTimeout(timer: Timer): void;
  now(): number;
  /** All hooks are called from within the table's work: read the table after that is done. */
  onChange(table: Table): void;
  /** The seat is empty; the chips in the record are the player's. */
  onLeave(player: PokerSeat, table: Table): void;
  /** The pots are paid. */
  onHandEnd(table: Table, summary: HandSummary): void;
  /** Who has lost everything at a tournament table. */
  onBust?(busted: Busted[], table: Table): void;
  /** No hand is in progress: the moment to move players. */
  onCleared?(table: Table): void;
}

/** Somebody who asks for a seat. */
export interface PokerPlayer {
  uid: Uid;
  name: string;
  /** The id that other players may see. */
  pid?: Uid | null;
  chips: number;
  bot?: boolean;
  /** What a bot that lost everything begins with again. */
  rebuy?: number;
  /** From 0, cautious, to 1, aggressive. */
  style?: number;
  sitOut?: boolean;
  /** Such shares as `dared` of the hands before; the older a hand, the less it counts. */
  daring?: number;
}

export interface Action {
  a: 'fold' | 'check' | 'call' | 'bet' | 'raise' | 'allin' | 'draw';
  /** The bet after it, or how many cards were exchanged. */
  amt?: number;
}

export type LastAction = Action | { a: 'sb' | 'bb'; amt: number };

export interface PokerSeat extends PokerPlayer {
  bot: boolean;
  sitOut: boolean;
  daring: number;
  /** Goes when the hand is over. */
  leaving: boolean;
  /** Ran out of chips, and may buy more. */
  broke: boolean;
  /** Turns in a row that ran out. */
  timeouts: number;
  /** Dealt into the hand. */
  inHand: boolean;
  folded: boolean;
  allin: boolean;
  /** Put in during this round of betting. */
  bet: number;
  /** Put in during the hand. */
  total: number;
  /** Since the last raise. */
  acted: boolean;
  hole: CardIndex[];
  /** The share of the stack that was bet unasked: 1 for an all-in. */
  dared: number;
  /** How many cards were exchanged; null before. */
  drawn: number | null;
  lastAction: LastAction | null;
  win: number;
  /** Everybody sees the cards. */
  shown: boolean;
  /** The table acts for the player. */
  autoAct: boolean;
}

export type Busted = PokerSeat & { startChips: number };

export type Stage = 'preflop' | 'flop' | 'turn' | 'river' | 'draw' | 'final' | 'showdown' | 'end';

export interface HandState {
  id: number;
  stage: Stage;
  /** Cards are taken from its end. */
  deck: CardIndex[];
  muck: CardIndex[];
  board: CardIndex[];
  /** −1: nobody's turn. */
  toAct: number;
  currentBet: number;
  minRaise: number;
  sbI: number;
  bbI: number;
  deadline: number;
  result: HandResult | null;
  startChips: Map<Uid, number>;
  /** Put in by players who are gone. */
  dead: number;
}

export interface Winner {
  seat: number;
  amount: number;
  /** Null when everybody else folded. */
  hand: string | null;
  best: CardText[];
  /** 0 is the main pot. */
  pot?: number;
}

export interface HandResult {
  winners: Winner[];
  showdown: boolean;
  hands?: { seat: number; hand: string }[];
}

export interface HandSummary {
  id: number;
  players: {
    uid: Uid;
    bot: boolean;
    bet: number;
    won: number;
    chips: number;
    start: number;
  }[];
}

export interface BetOptions {
  toCall: number;
  canCheck: boolean;
  canRaise: boolean;
  /** The smallest and the largest bet to raise to. */
  minTo: number;
  maxTo: number;
  pot: number;
  currentBet: number;
}

interface DrawOptions {
  draw: true;
  max: number;
}

export type TurnOptions = BetOptions | DrawOptions;

export type TableEvent =
  | { t: 'sit' | 'leave' | 'turn'; seat: number }
  | { t: 'hand'; id: number; dealer: number; sb: number; bb: number }
  | ({ t: 'act'; seat: number; idx?: number[] } & Action)
  | { t: 'street'; stage: Stage; board: CardText[] }
  | { t: 'win'; winners: Winner[] }
  | { t: 'clear' };
