/**
 * The player who asks for a seat. The game server and the demo mode may add fields of their own.
 */
export interface Identity {
  uid: string | number;
  pid?: string | number | null;
  name: string;
  [more: string]: unknown;
}

/** A seat taken by a human player. The hooks that take and pay credits receive this record. */
export interface Human extends Identity {
  bot: false;
  /** Credits that the player has paid for the current match. */
  staked: number;
  /** The player left a running match; the seat is freed when the match ends. */
  left: boolean;
  /** Number of the player's current turn; it changes when a match starts and when the turn ends. */
  turnNo: number;
  /** Level of the computer opponents, chosen with the action "botLv". */
  botLv?: number;
  /** Set while the player is disconnected or on the way to the table. */
  absence?: Absence;
  /** How many milliseconds the others have already waited for this player before the match. */
  delayedOthersMs?: number;
  /** The player has sent an action in the current match, even if it was rejected. */
  hasActed: boolean;
  /** Number of turns that the player has missed since the last action, also in earlier matches. */
  missedTurns: number;
}

export interface Absence {
  since: number;
  /** Time limit for reaching the table; set only while the player is on the way to it. */
  arriveBy?: number;
  /** Number of turns that the table played for the player during the absence. */
  autoPlayed: number;
}

export interface Bot {
  bot: true;
  name: string;
  staked: number;
  /** The human player whom this computer player replaced during the match. */
  wasHuman?: Human;
}

export type Seat = Human | Bot | null;

export const isHuman = (seat?: Seat): seat is Human => Boolean(seat && !seat.bot);

/** Returns whether the player seems to have left the screen: two turns in a row were missed. */
export const isIdle = ({ missedTurns }: Human): boolean => missedTurns >= 2;

/**
 * Returns the human player who paid the stake of a seat, even if a computer player has taken over
 * the seat.
 */
export const stakeholder = (seat: Seat): Human | undefined =>
  isHuman(seat) ? seat : (seat?.wasHuman ?? undefined);
