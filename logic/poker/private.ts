import { POKER_ROOMS, type PokerSection } from './rooms.ts';

// Tables for friends: page and game server offer the same.

/** What the blinds and the buy-in may be, by level. */
export const PRIVATE_LEVELS = [
  { sb: 5, bb: 10, minBuy: 100, maxBuy: 1000 },
  { sb: 10, bb: 20, minBuy: 200, maxBuy: 2000 },
  { sb: 25, bb: 50, minBuy: 500, maxBuy: 5000 },
  { sb: 50, bb: 100, minBuy: 1000, maxBuy: 10000 },
  { sb: 100, bb: 200, minBuy: 2000, maxBuy: 20000 },
];

export const FEWEST_SEATS = 3;
export const LONGEST_NAME = 30;

/** As many as the room's picture has places. */
export const mostSeats = (section: string): number =>
  POKER_ROOMS[section as PokerSection].ten ? 10 : 8;

/** How many friends fit beside the owner. */
export const mostInvited = (section: string, seats: number): number =>
  Math.min(mostSeats(section), seats) - 1;
