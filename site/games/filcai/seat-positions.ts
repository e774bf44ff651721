import type { Point } from '../../screens/cards/flight.ts';
import { seatOffset } from '../../screens/match/seats.ts';
import type { FilcaiState } from './types.ts';

/**
 * Positions of the four players, starting with the viewer. `reach` is how far played cards lie from
 * the middle of the table towards the player, from 0 to 1.
 */
const POSITIONS = [
  { x: 960, y: 754, reach: 0.3 },
  { x: 205, y: 440, reach: 0.25 },
  { x: 960, y: 178, reach: 0.44 },
  { x: 1715, y: 440, reach: 0.25 },
];

type Viewed = Pick<FilcaiState, 'me' | 'seatsN'>;

export const seatPoint = (seat: number, S: Viewed): Point => POSITIONS[seatOffset(seat, S)];
export const reach = (seat: number, S: Viewed): number => POSITIONS[seatOffset(seat, S)].reach;
