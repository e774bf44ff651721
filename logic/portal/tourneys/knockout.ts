import type { Champion } from './records.ts';

// A knockout tournament, as sent to its lobby.

export interface Seated extends Champion {
  me: boolean;
  adv: boolean;
}

type Status = 'reg' | 'play' | 'wait' | 'done';

export interface TableEntry {
  /** The table's id, only set while the table can be watched. */
  id?: string;
  no: number;
  round: number;
  roundName: string;
  status: Status;
  players: (Seated | null)[];
}

export interface Tournament {
  name: string;
  state: 'reg' | 'run' | 'done';
  fee: number;
  startAt: number;
  startsIn: number;
  dailyAt: string;
  registered: number;
  entrants: number;
  activeTables: number;
  pool: number;
  prizes: number[];
  winner: Champion | null;
  me: { st: 'reg' | 'play' | 'wait' | 'out'; round: string; place: number | null } | null;
  tables: TableEntry[];
  bracket: { status: Status; id?: string; no: number }[][];
}

export interface Info {
  game: string;
  enabled: boolean;
  page?: string;
  title: string;
  label: string;
  rounds: string[];
  seats: number;
  adv: number;
  current: Tournament | null;
}

interface ForGame {
  game: string;
}

/**
 * Events that the game server sends to the lobbies of knockout tournaments. `kInfo` and the result
 * in `kDone` go to everybody there, the other events only to the player they concern.
 */
export interface KnockoutServerEvents {
  kInfo: Info;
  kSeat: ForGame & { round: string };
  kSoon: ForGame & { min: number; name: string; at: string };
  kAdv: ForGame & { round: string };
  kOut: ForGame & { place: number; entrants: number };
  kPrize: ForGame & { place: number; name: string; prize: number };
  kDone: ForGame & { winner: Champion | null };
}
