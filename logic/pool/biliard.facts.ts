/*
 * Declares Biliard for the portal and the match code: its entry, its engine's name and three
 * tables with stakes of 50, 250 and 1000.
 */
import { type MatchFacts, section } from '../match/facts.ts';
import { game } from '../portal/entry.ts';

export const biliard: MatchFacts = {
  entry: game('biliard', 'Biliard', { badge: 'NOU', multi: true, cat: 'remi', order: 7 }),
  engine: 'BiliardEngine',
  seats: [2, 2, 2],
  settings: section(40, 8, [
    { id: 'bi1', name: 'Biliard · 50', stake: 50 },
    { id: 'bi2', name: 'Biliard · 250', stake: 250 },
    { id: 'bi3', name: 'Biliard · 1000', stake: 1000 },
  ]),
};
