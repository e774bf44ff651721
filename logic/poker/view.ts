import { type CardText, cardStr } from '../base/cards.ts';
import type { HandResult, LastAction, Stage, TurnOptions, Uid } from './records.ts';
import type { Table } from './table.ts';

// The state of the table, as sent to clients. Every field is listed explicitly, so that secret
// fields added later aren't sent by accident.

export interface SeatView {
  name: string;
  pid: Uid | null;
  chips: number;
  bet: number;
  bot: boolean;
  inHand: boolean;
  folded: boolean;
  allin: boolean;
  sitOut: boolean;
  broke: boolean;
  /** The player isn't part of the current hand and waits for the next one. */
  waiting: boolean;
  lastAction: LastAction | null;
  win: number;
  /** The cards, or the number of face-down cards. */
  cards: CardText[] | number;
  drawn: number | null;
}

export interface PokerView {
  variant: 'draw' | 'holdem';
  id: string;
  name: string;
  sb: number;
  bb: number;
  minBuy: number;
  maxBuy: number;
  turnMs: number;
  handNo: number;
  stage: Stage | 'waiting';
  board: CardText[];
  /** The pot, without the bets of the current betting round. */
  pot: number;
  dealer: number;
  toAct: number;
  /**
   * Number of the current turn. Clients send it with every action, so that late ones are rejected.
   */
  turnNo: number;
  turnLeft: number;
  /** The viewer's seat; −1 for a spectator. */
  you: number;
  seats: (SeatView | null)[];
  opts: TurnOptions | null;
  result: HandResult | null;
  players: number;
}

/** Tournament information that is sent in addition to the table's state. */
export interface TourneyStatus {
  table: string;
  final: boolean;
  level: number;
  sb: number;
  bb: number;
  /** The blinds of the next level; `nextIn` is the time until it starts. */
  next: [sb: number, bb: number];
  nextIn: number;
  left: number;
  entrants: number;
  rank: number;
  out: boolean;
  /** Average number of chips per player. */
  avg: number;
  /** Time until the first hand; 0 afterwards. */
  startIn: number;
  stack: number;
}

export interface PokerTableSummary {
  id: string;
  name: string;
  sb: number;
  bb: number;
  minBuy: number;
  maxBuy: number;
  seats: number;
  players: number;
  humans: number;
  bots: number;
  running: boolean;
  people: { uid: Uid; name: string }[];
}

export function viewOf(table: Table, uid: Uid | null): PokerView {
  const { id, name, sb, bb, minBuy, maxBuy, turnMs } = table.cfg;
  const { hand } = table;
  const you = uid === null ? -1 : table.seatOf(uid);
  const players = table.players();
  const bets = players.reduce((sum, player) => sum + player.bet, 0);
  const toAct = hand?.toAct ?? -1;
  return {
    id,
    name,
    sb,
    bb,
    minBuy,
    maxBuy,
    turnMs,
    variant: table.draw ? 'draw' : 'holdem',
    handNo: hand?.id ?? table.handNo,
    stage: hand?.stage ?? 'waiting',
    board: hand?.board.map(cardStr) ?? [],
    pot: hand ? table.potTotal() - bets : 0,
    dealer: table.dealer,
    toAct,
    turnNo: table.turnNo,
    turnLeft: hand && toAct >= 0 ? Math.max(0, hand.deadline - table.hooks.now()) : 0,
    you,
    seats: table.seats.map((_, seat) => seatView(table, seat, seat === you)),
    opts: you >= 0 ? table.options(you) : null,
    result: hand?.result ?? null,
    players: players.length,
  };
}

function seatView(table: Table, seat: number, own: boolean): SeatView | null {
  const player = table.seats[seat];
  if (!player) return null;
  const { name, chips, bet, bot, inHand, folded, allin, sitOut, broke, lastAction, win } = player;
  const open = own || (player.shown && !folded);
  const hidden = folded ? 0 : player.hole.length;
  return {
    name,
    chips,
    bet,
    bot,
    inHand,
    folded,
    allin,
    sitOut,
    broke,
    lastAction,
    win,
    pid: player.pid ?? null,
    waiting: table.hand !== null && !inHand,
    cards: open && player.hole.length > 0 ? player.hole.map(cardStr) : hidden,
    drawn: inHand ? player.drawn : null,
  };
}

export function summaryOf(table: Table): PokerTableSummary {
  const { id, name, sb, bb, minBuy, maxBuy, seats } = table.cfg;
  const players = table.players().length;
  const people = table.humans().map(({ uid, name }) => ({ uid, name }));
  return {
    id,
    name,
    sb,
    bb,
    minBuy,
    maxBuy,
    seats,
    players,
    people,
    humans: people.length,
    bots: players - people.length,
    running: table.hand !== null,
  };
}
