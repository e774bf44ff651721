import type { CardIndex, CardText } from '../base/cards.ts';
import type { Rnd } from '../base/chance.ts';
import type { Timer } from '../base/platform.ts';

// Types for the state of a poker table and for the events that it sends to its host.

export type Uid = string | number;

export interface TableConfig {
  id: string;
  name: string;
  sb: number;
  /** The big blind; also the minimum bet and the minimum first raise of every betting round. */
  bb: number;
  minBuy: number;
  maxBuy: number;
  seats?: number;
  turnMs?: number;
  /** "draw" plays five-card draw, anything else Texas Hold'em. */
  variant?: string;
  /**
   * A tournament table: players who sit out are still dealt cards, and players without chips are
   * removed.
   */
  tourney?: boolean;
}

export interface Hooks<Table> {
  rnd: Rnd;
  setTimeout(run: () => void, ms: number): Timer;
  clearTimeout(timer: Timer): void;
  now(): number;
  /**
   * Called after every change. Like all hooks, it is called while the table is still processing an
   * action: wait until that has finished before you read the table.
   */
  onChange(table: Table): void;
  /** A player has left the table. The host must return the remaining `chips` to the player. */
  onLeave(player: PokerSeat, table: Table): void;
  /** Called after the pots have been paid. */
  onHandEnd(table: Table, summary: HandSummary): void;
  /** Called at tournament tables with the players who have lost all their chips. */
  onBust?(busted: Busted[], table: Table): void;
  /** Called after each hand, when players can be moved to other tables. */
  onCleared?(table: Table): void;
}

/** A player who wants to sit down at a table. */
export interface PokerPlayer {
  uid: Uid;
  name: string;
  /** The player id that is shown to other players. */
  pid?: Uid | null;
  chips: number;
  bot?: boolean;
  /** The number of chips that a computer player gets after losing everything. */
  rebuy?: number;
  /** Playing style of a computer player, from 0 (cautious) to 1 (aggressive). */
  style?: number;
  sitOut?: boolean;
  /**
   * Sum of the `dared` values of previous hands, in which older hands count less. Shows how boldly
   * the player bets.
   */
  daring?: number;
}

export interface Action {
  a: 'fold' | 'check' | 'call' | 'bet' | 'raise' | 'allin' | 'draw';
  /** The player's bet after the action, or the number of exchanged cards. */
  amt?: number;
}

export type LastAction = Action | { a: 'sb' | 'bb'; amt: number };

export interface PokerSeat extends PokerPlayer {
  bot: boolean;
  sitOut: boolean;
  daring: number;
  /** The player leaves the table when the hand is over. */
  leaving: boolean;
  /** The player has run out of chips and may buy more. */
  broke: boolean;
  /** Number of consecutive turns in which the player didn't act in time. */
  timeouts: number;
  /** Whether the player was dealt cards in this hand. */
  inHand: boolean;
  folded: boolean;
  allin: boolean;
  /** Chips bet in this betting round. */
  bet: number;
  /** Chips bet in this hand. */
  total: number;
  /** Whether the player has acted since the last raise. */
  acted: boolean;
  hole: CardIndex[];
  /**
   * Sum of the player's bets and raises in this hand, each as a share of the chips that the player
   * had before it. The sum can exceed 1.
   */
  dared: number;
  /** Number of exchanged cards; null before the exchange. */
  drawn: number | null;
  lastAction: LastAction | null;
  win: number;
  /** Whether all players can see the cards. */
  shown: boolean;
  /** The table is acting for the player, who is absent or ran out of time. */
  autoAct: boolean;
}

export type Busted = PokerSeat & { startChips: number };

export type Stage = 'preflop' | 'flop' | 'turn' | 'river' | 'draw' | 'final' | 'showdown' | 'end';

export interface HandState {
  id: number;
  stage: Stage;
  /** The remaining cards; the next one is taken from the end. */
  deck: CardIndex[];
  muck: CardIndex[];
  board: CardIndex[];
  /** The seat whose turn it is; −1 for none. */
  toAct: number;
  currentBet: number;
  minRaise: number;
  sbI: number;
  bbI: number;
  deadline: number;
  result: HandResult | null;
  startChips: Map<Uid, number>;
  /** Chips bet by players who have left the table. */
  dead: number;
}

export interface Winner {
  seat: number;
  amount: number;
  /** Name of the winning hand; null if all other players folded. */
  hand: string | null;
  best: CardText[];
  /** Index of the pot: 0 is the main pot, the others are side pots. */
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
  /** The smallest total bet that a raise can lead to; `maxTo` is the largest. */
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
