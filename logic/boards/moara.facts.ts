import { type MatchFacts, section } from '../match/facts.ts';
import { game } from '../portal/entry.ts';

export const moara: MatchFacts = {
  entry: game('moara', 'Moară', { badge: 'NOU', multi: true, cat: 'remi', order: 4 }),
  engine: 'MoaraEngine',
  seats: [2, 2, 2],
  settings: section(30, 8, [
    { id: 'mo1', name: 'Moară · 50', stake: 50 },
    { id: 'mo2', name: 'Moară · 250', stake: 250 },
    { id: 'mo3', name: 'Moară · 1000', stake: 1000 },
  ]),
};
