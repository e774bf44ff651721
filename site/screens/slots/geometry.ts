import { theme } from './theme.ts';

// Positions of the reels and their cells on the stage.

const { RX = 146, RG = 8, RY = 122, RW, CH } = theme.geom ?? {};

export const geom = { RX, RG, RY, RW: RW || 292, CH: CH || 244 };

export const reelLeft = (reel: number): number => RX + reel * (geom.RW + RG);
export const cellX = (reel: number): number => reelLeft(reel) + geom.RW / 2;
/**
 * Returns the centre of a row. The visible part of a reel starts 10 pixels below its upper edge.
 */
export const cellY = (row: number): number => RY + 10 + (row + 0.5) * geom.CH;
export const rightEdge = reelLeft(4) + geom.RW;
