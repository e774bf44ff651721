import { POKER_ROOMS, type PokerSection } from './rooms.ts';

// The options for private tables with friends, used by the client and the game server.

/** The blinds that the owner can choose, with their buy-in limits. */
export const PRIVATE_LEVELS = [
  { sb: 5, bb: 10, minBuy: 100, maxBuy: 1000 },
  { sb: 10, bb: 20, minBuy: 200, maxBuy: 2000 },
  { sb: 25, bb: 50, minBuy: 500, maxBuy: 5000 },
  { sb: 50, bb: 100, minBuy: 1000, maxBuy: 10000 },
  { sb: 100, bb: 200, minBuy: 2000, maxBuy: 20000 },
];

export const MIN_SEATS = 3;
export const MAX_NAME_LENGTH = 30;

/** Returns the maximum number of seats: as many as the room's table picture has. */
export const maxSeats = (section: string): number =>
  POKER_ROOMS[section as PokerSection].hasTenSeats ? 10 : 8;

/** Returns how many friends the owner of a private table can invite. */
export const maxInvited = (section: string, seats: number): number =>
  Math.min(maxSeats(section), seats) - 1;
