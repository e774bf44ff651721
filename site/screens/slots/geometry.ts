import { theme } from './theme.ts';

// Where reels and cells stand on the stage.

const { RX = 146, RG = 8, RY = 122, RW, CH } = theme.geom ?? {};

export const geom = { RX, RG, RY, RW: RW || 292, CH: CH || 244 };

export const reelLeft = (reel: number): number => RX + reel * (geom.RW + RG);
export const cellX = (reel: number): number => reelLeft(reel) + geom.RW / 2;
/** The window begins ten points below the reel's upper edge. */
export const cellY = (row: number): number => RY + 10 + (row + 0.5) * geom.CH;
export const rightEdge = reelLeft(4) + geom.RW;
