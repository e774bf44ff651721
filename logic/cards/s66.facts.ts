import { type MatchFacts, section } from '../match/facts.ts';
import { game } from '../portal/entry.ts';

/** Match lengths that a table may have, in game points; the first is the default. */
export const LENGTHS = [7, 1, 3];

export const s66: MatchFacts = {
  entry: game('s66', '66 · Șaizeci și șase', {
    badge: 'NOU',
    multi: true,
    cat: 'cards',
    order: 7.2,
  }),
  engine: 'S66Engine',
  seats: [2, 2, 2],
  points: LENGTHS,
  settings: section(25, 8, [
    { id: 'x1', name: '66 · o mână', stake: 20, points: 1 },
    { id: 'x2', name: '66 · până la 7', stake: 100, points: 7 },
    { id: 'x3', name: '66 · până la 3', stake: 50, points: 3 },
    { id: 'x4', name: '66 · până la 7 VIP', stake: 500, points: 7 },
  ]),
};
