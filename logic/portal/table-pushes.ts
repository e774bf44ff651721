import type { EveningPushes } from './tourneys/evening.ts';
import type { KnockoutPushes } from './tourneys/knockout.ts';

// What the game server tells the pages at its tables by itself, by event, beside the tables' states.

type TableId = string | number;

/** A match game's table, or one of the house, has no seat for the player any more. */
export interface Left {
  id?: TableId;
  /** It was a tournament's; `through`: the player goes on to its next round. */
  tourney?: boolean;
  through?: boolean;
}

/** At poker the chips come home with it. */
export interface LeftWithChips {
  id?: string;
  chips: number;
  credit: number;
}

/** A seat is there for the player, who may wait for one or have it in a tournament. */
export interface SeatGiven {
  id: TableId;
  /** So long a tournament's table waits for the player. */
  waitMs?: number;
  fromQueue?: boolean;
}

export interface TablePushes extends EveningPushes, KnockoutPushes {
  left: Left | LeftWithChips;
  seated: SeatGiven;
  queueMsg: { text: string };
  /** The owner of a private poker table has sent the player away. */
  privKicked: { name: string };
}
