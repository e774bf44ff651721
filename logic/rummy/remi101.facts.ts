import { type MatchFacts, section } from '../match/facts.ts';
import { game } from '../portal/entry.ts';

/** Match lengths that a table may have, in hands; the first is the default. */
export const LENGTHS = [3, 1, 5, 7];

export const remi101: MatchFacts = {
  entry: game('remi101', 'Remi 101', { badge: 'NOU', multi: true, cat: 'remi', order: 1.4 }),
  engine: 'Remi101Engine',
  seats: [2, 4, 4],
  points: LENGTHS,
  // In demo mode, matches always have the default length, which 0 selects.
  demo: { points: 0 },
  settings: section(45, 10, [
    { id: 'r1a', name: 'Remi 101 · 4 jucători', stake: 50, seats: 4, points: 3 },
    { id: 'r1b', name: 'Remi 101 · 4 jucători', stake: 100, seats: 4, points: 3 },
    { id: 'r1c', name: 'Remi 101 · 4 jucători VIP', stake: 500, seats: 4, points: 5 },
  ]),
};
