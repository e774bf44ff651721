/*
 * Describes a card game as plain data: its listing in the portal, the name of its engine, its
 * seats, the time for a turn and ready-made tables with their stakes.
 */
import { type MatchFacts, section } from '../match/facts.ts';
import { game } from '../portal/entry.ts';

export const TURN_SEC = { max: 30 };

export const septica: MatchFacts = {
  entry: game('septica', 'Șeptică americană', {
    badge: 'MULTIPLAYER',
    multi: true,
    cat: 'cards',
    order: 6,
  }),
  engine: 'SepticaEngine',
  seats: [2, 4, 4],
  turnSec: TURN_SEC,
  settings: section(20, 8, [
    { id: 's1', name: 'Șeptică · 1 la 1', stake: 20, seats: 2 },
    { id: 's2', name: 'Șeptică · 4 jucători', stake: 50, seats: 4 },
    { id: 's3', name: 'Șeptică · 4 jucători VIP', stake: 250, seats: 4 },
  ]),
};
