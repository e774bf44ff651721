/** Who asks for a seat; the host may add fields of its own. */
export interface Identity {
  uid: string | number;
  pid?: string | number | null;
  name: string;
  [more: string]: unknown;
}

/** A person's seat, and the record that every credit hook is given. */
export interface Human extends Identity {
  bot: false;
  /** Credits put into the match. */
  staked: number;
  /** Left a running match; the seat is freed when it ends. */
  left: boolean;
  /** The player's turn: the next begins with a match, or as soon as this one has ended. */
  turnNo: number;
  /** The computer level chosen with the action "botLv". */
  botLv?: number;
  /** Set while no page of the player is open. */
  awaited?: Awaited;
  /** So long the others have already waited for the player before this match. */
  heldUp?: number;
  /** Let the time run out and did nothing else in the last match. */
  idle?: boolean;
}

export interface Awaited {
  since: number;
  /** Set for whoever is on the way to the table. */
  arriveBy?: number;
  /** Turns that were played for the player meanwhile. */
  played: number;
}

export interface Bot {
  bot: true;
  name: string;
  staked: number;
  /** The person whose place it took during the match. */
  wasHuman?: Human;
}

export type Seat = Human | Bot | null;

export const isHuman = (seat?: Seat): seat is Human => Boolean(seat && !seat.bot);

/** Who is paid for a seat: the person in it, or the one whom a bot replaced. */
export const stakeholder = (seat: Seat): Human | undefined =>
  isHuman(seat) ? seat : (seat?.wasHuman ?? undefined);
