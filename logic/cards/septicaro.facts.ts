import { type MatchFacts, section } from '../match/facts.ts';
import { game } from '../portal/entry.ts';

export const TURN_SEC = { max: 25 };

export const septicaro: MatchFacts = {
  entry: game('septicaro', 'Șeptică', {
    badge: 'MULTIPLAYER',
    multi: true,
    cat: 'cards',
    order: 7,
  }),
  engine: 'SepticaRoEngine',
  seats: [2, 4, 4],
  turnSec: TURN_SEC,
  // Two players or two teams of two can play, so a table for three gets four seats.
  extras: row => ({ seats: Number(row.seats) >= 3 ? 4 : 2 }),
  settings: section(20, 8, [
    { id: 'r1', name: 'Șeptică · 1 la 1', stake: 20, seats: 2 },
    { id: 'r2', name: 'Șeptică · 2 contra 2', stake: 50, seats: 4 },
    { id: 'r3', name: 'Șeptică · 1 la 1 VIP', stake: 250, seats: 2 },
  ]),
};
