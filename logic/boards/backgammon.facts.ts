import { type MatchFacts, section } from '../match/facts.ts';
import { game } from '../portal/entry.ts';

export const table: MatchFacts = {
  entry: game('table', 'Table clasice', {
    badge: 'MULTIPLAYER',
    multi: true,
    cat: 'table',
    order: 2,
  }),
  engine: 'TableEngine',
  seats: [2, 2, 2],
  points: [1],
  settings: section(30, 8, [
    { id: 't1', name: 'Table · 50', stake: 50 },
    { id: 't2', name: 'Table · 250', stake: 250 },
    { id: 't3', name: 'Table · 1000', stake: 1000 },
  ]),
};

/**
 * Match lengths that a table may have, in points; the first is the default. 1 means a single hand.
 */
export const LENGTHS = [3, 1, 5, 7];

export const tableRo: MatchFacts = {
  entry: game('table_ro', 'Table românești', { badge: 'NOU', multi: true, cat: 'table', order: 1 }),
  engine: 'TableEngine',
  seats: [2, 2, 2],
  points: LENGTHS,
  settings: section(30, 8, [
    { id: 'tr1', name: 'Table românești · 50', stake: 50, points: 3 },
    { id: 'tr2', name: 'Table românești · 250', stake: 250, points: 5 },
    { id: 'tr3', name: 'Table românești · 1000', stake: 1000, points: 7 },
  ]),
};
