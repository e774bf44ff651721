import type { Tier } from './celebration-window.ts';
import { config } from './config.ts';
import { totalBet } from './state.ts';

const TIERS: Tier[] = [
  { title: 'SUPER CÂȘTIG!' },
  { title: 'MEGA CÂȘTIG!', look: 'super' },
  { title: 'ULTRA CÂȘTIG!', look: 'mega' },
];

/** How big a win is for the stake it was won with; most are not. */
export const bigTier = (amount: number, stake = totalBet()): Tier | undefined =>
  TIERS[config.bigWin.findLastIndex(times => amount / stake >= times)];
