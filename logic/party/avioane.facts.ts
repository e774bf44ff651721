/*
 * Describes the two-player planes game for the portal: its engine, a fixed two seats and three
 * settings that differ in stake.
 */
import { type MatchFacts, section } from '../match/facts.ts';
import { game } from '../portal/entry.ts';

export const avioane: MatchFacts = {
  entry: game('avioane', 'Avioane pe hârtie', { badge: 'NOU', multi: true, cat: 'remi', order: 5 }),
  engine: 'AvioaneEngine',
  seats: [2, 2, 2],
  settings: section(25, 6, [
    { id: 'av1', name: 'Avioane · 50', stake: 50 },
    { id: 'av2', name: 'Avioane · 250', stake: 250 },
    { id: 'av3', name: 'Avioane · 1000', stake: 1000 },
  ]),
};
