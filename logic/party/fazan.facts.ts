import { type MatchFacts, section } from '../match/facts.ts';
import { game } from '../portal/entry.ts';

/** Lengths that a match can have, in rounds; the first is the default. */
export const LENGTHS = [12, 8, 16];
export const TURN_SEC = { min: 15, max: 60 };

export const fazan: MatchFacts = {
  entry: game('fazan', 'Fazan', { badge: 'NOU', multi: true }),
  engine: 'FazanEngine',
  seats: [2, 6, 4],
  turnSec: TURN_SEC,
  points: LENGTHS,
  settings: section(30, 8, [
    { id: 'fz1', name: 'Fazan · 1 la 1', stake: 20, seats: 2, points: 8 },
    { id: 'fz2', name: 'Fazan · 4 jucători', stake: 50, seats: 4, points: 12 },
    { id: 'fz3', name: 'Fazan · 6 jucători', stake: 100, seats: 6, points: 12 },
    { id: 'fz4', name: 'Fazan VIP · 6 jucători', stake: 500, seats: 6, points: 16 },
  ]),
};
