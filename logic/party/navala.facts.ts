import { type MatchFacts, section } from '../match/facts.ts';
import { game } from '../portal/entry.ts';

export const navala: MatchFacts = {
  entry: game('navala', 'Bătălia navală', { badge: 'NOU', multi: true, cat: 'remi', order: 6 }),
  engine: 'NavalaEngine',
  seats: [2, 2, 2],
  settings: section(20, 6, [
    { id: 'nv1', name: 'Bătălia navală · 50', stake: 50 },
    { id: 'nv2', name: 'Bătălia navală · 250', stake: 250 },
    { id: 'nv3', name: 'Bătălia navală · 1000', stake: 1000 },
  ]),
};
