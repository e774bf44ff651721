import { game } from '../portal/entry.ts';
import type { HouseFacts } from './facts.ts';

export const sicbo = {
  entry: game('sicbo', 'Sic Bo', { badge: 'NOU', cat: 'dice', order: 1 }),
  rules: 'SicBo',
  operations: { roll: { round: true } },
  settings: { chips: [1, 5, 10, 25, 100, 500], minBet: 1, maxSpot: 1000, maxTotal: 5000 },
} satisfies HouseFacts;
