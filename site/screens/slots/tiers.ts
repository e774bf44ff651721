import type { Tier } from './celebration-window.ts';
import { config } from './config.ts';
import { totalBet } from './state.ts';

const TIERS: Tier[] = [
  { title: 'SUPER CÂȘTIG!' },
  { title: 'MEGA CÂȘTIG!', look: 'super' },
  { title: 'ULTRA CÂȘTIG!', look: 'mega' },
];

/**
 * Returns how to celebrate a win, depending on its ratio to the stake; undefined for ordinary wins.
 */
export const bigTier = (amount: number, stake = totalBet()): Tier | undefined =>
  TIERS[config.bigWin.findLastIndex(times => amount / stake >= times)];
