import type { EveningServerEvents } from './tourneys/evening.ts';
import type { KnockoutServerEvents } from './tourneys/knockout.ts';

// Events that the game server sends to players at tables, in addition to the state of the table.

type TableId = string | number;

/**
 * Message to players who lose their seat because they are inactive. Sent as the event `queueMsg`.
 */
export const LOST_SEAT = 'Te-ai ridicat de la masă, pentru că nu ai mai jucat.';

/** The player no longer has a seat at a match or casino table. */
export interface SeatLost {
  id?: TableId;
  /** The table belonged to a tournament. `through`: the player advances to the next round. */
  tourney?: boolean;
  through?: boolean;
}

/** The player has left a poker table; the remaining chips were returned as credit. */
export interface PokerSeatLost {
  id?: string;
  chips: number;
  credit: number;
}

/** The player gets a seat: a free one after waiting for it, or one in a tournament. */
export interface SeatGiven {
  id: TableId;
  /** How long a tournament table waits for the player to arrive. */
  waitMs?: number;
  fromQueue?: boolean;
}

export interface TableServerEvents extends EveningServerEvents, KnockoutServerEvents {
  left: SeatLost | PokerSeatLost;
  seated: SeatGiven;
  /**
   * A message that the player must not miss. The page shows it until the player uses the page
   * again.
   */
  queueMsg: { text: string };
  /** The owner of a private poker table has removed the player from it. */
  privKicked: { name: string };
}
