import { type MatchFacts, section } from '../match/facts.ts';
import { game } from '../portal/entry.ts';

/** Match lengths that a table may have, in game points; the first is the default. */
export const LENGTHS = [5, 1, 3, 7];

export const filcai: MatchFacts = {
  entry: game('filcai', 'Filcăi', { badge: 'NOU', multi: true, cat: 'cards', order: 7.6 }),
  engine: 'FilcaiEngine',
  seats: [4, 4, 4],
  points: LENGTHS,
  settings: section(20, 8, [
    { id: 'fc1', name: 'Filcăi · o rundă', stake: 20, seats: 4, points: 1 },
    { id: 'fc2', name: 'Filcăi · 3 puncte', stake: 50, seats: 4, points: 3 },
    { id: 'fc3', name: 'Filcăi · 5 puncte', stake: 100, seats: 4, points: 5 },
    { id: 'fc4', name: 'Filcăi · 7 puncte VIP', stake: 500, seats: 4, points: 7 },
  ]),
};
