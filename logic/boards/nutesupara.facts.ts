/*
 * Describes the game as plain data for the portal: its entry, its engine, referred to by name
 * instead of imported, and four tables that differ in seats and stake.
 */
import { type MatchFacts, section } from '../match/facts.ts';
import { game } from '../portal/entry.ts';

export const nutesupara: MatchFacts = {
  entry: game('nutesupara', 'Nu te supăra, frate', {
    badge: 'NOU',
    multi: true,
    cat: 'remi',
    order: 4.2,
  }),
  engine: 'NuTeSuparaEngine',
  seats: [2, 4, 4],
  settings: section(20, 8, [
    { id: 'nt1', name: 'Nu te supăra · 1 la 1', stake: 50, seats: 2 },
    { id: 'nt2', name: 'Nu te supăra · 4 jucători', stake: 100, seats: 4 },
    { id: 'nt3', name: 'Nu te supăra · 3 jucători', stake: 100, seats: 3 },
    { id: 'nt4', name: 'Nu te supăra · 4 jucători VIP', stake: 500, seats: 4 },
  ]),
};
