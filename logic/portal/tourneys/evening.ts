import type { Champion } from './records.ts';

// The poker tournament, as sent to its lobby and its tables.

export interface TourneyPlayer extends Champion {
  me: boolean;
  chips?: number;
}

export interface EveningTable {
  /** The table's id, only set while the table is in play. */
  id?: string;
  no: number;
  name: string;
  seats: number;
  /** Whether a hand is being played. */
  hand: boolean;
  players: (TourneyPlayer | null)[];
}

export interface Evening {
  name: string;
  state: 'reg' | 'run' | 'done';
  /** The player's status in the tournament; empty if the player hasn't entered. */
  me: '' | 'reg' | 'play' | 'out';
  myPlace?: number;
  myTable?: string;
  fee: number;
  stack: number;
  levelMin: number;
  seats: number;
  dailyAt: string;
  guarantee: number;
  startAt: number;
  startsIn?: number;
  registered: number;
  humans?: number;
  /**
   * Expected tables and players at the start, including the computer players who fill free seats.
   */
  planned?: { tables: number; players: number; bots: number };
  tables: EveningTable[];
  firstTables?: number;
  closedTables?: number[];
  left?: number;
  level?: number;
  blinds?: [sb: number, bb: number];
  final?: boolean;
  pool: number;
  prizes: number[];
  winner?: Champion | null;
}

export interface EveningInfo {
  enabled: boolean;
  current?: Evening | null;
  /** Past tournaments, newest first. */
  recent?: { winner?: Champion | null }[];
}

/** Reply to a player who enters the tournament or withdraws from it. */
export type EntryReply = EveningInfo & { credit?: number; moved?: boolean };

export interface Standing extends Champion {
  place: number;
  uid?: number | string;
  chips: number;
  out: boolean;
  table: string;
  prize?: number;
}

export interface Standings {
  name: string;
  state: Evening['state'];
  left: number;
  entrants: number;
  level: number;
  final: boolean;
  pool: number;
  prizes: number[];
  rows: Standing[];
}

/** Events that the game server sends to the players of the tournament. */
export interface EveningServerEvents {
  tInfo: EveningInfo;
  tLive: Standings;
  tStart: { name: string; table: string; back: boolean };
  tSoon: { name: string; min: number; at: string };
  tMoved: { from: string; to: string };
  tFinal: { players: number };
  tOut: { place: number; entrants: number };
  tNoPrize: { name: string; place: number; min: number; hands: number };
  tPrize: { name: string; place: number; prize: number };
  tDone: { winner?: Champion | null };
  tCancel: { why: string };
}
