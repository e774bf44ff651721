import type { Champion } from './records.ts';

// The evening's poker tournament, as its lobby and its tables hear of it.

export interface TourneyPlayer extends Champion {
  me: boolean;
  chips?: number;
}

export interface EveningTable {
  /** Only while it is played at. */
  id?: string;
  no: number;
  name: string;
  seats: number;
  /** A hand is played. */
  hand: boolean;
  players: (TourneyPlayer | null)[];
}

export interface Evening {
  name: string;
  state: 'reg' | 'run' | 'done';
  /** The player's part; empty for whoever has not entered. */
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
  /** How it will begin; computers fill the seats that stay free. */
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
  /** Newest first. */
  recent?: { winner?: Champion | null }[];
}

/** What comes back when a player enters or withdraws. */
export type Entry = EveningInfo & { credit?: number; moved?: boolean };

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

/** What the game server tells by itself. */
export interface EveningPushes {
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
