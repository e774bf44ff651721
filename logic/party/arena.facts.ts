/*
 * Describes the quiz for the portal: its engine, seats, question time and four ready-made
 * settings. The engine imports the lengths and the time limits from here too, so changing them
 * also changes the rules.
 */
import { type MatchFacts, section } from '../match/facts.ts';
import { game } from '../portal/entry.ts';

/** Lengths that a match can have, in questions; the first is the default. */
export const LENGTHS = [10, 5, 15];
/**
 * In seconds; the engine multiplies both by 1000 before clamping.
 */
export const TURN_SEC = { min: 8, max: 30 };

export const arena: MatchFacts = {
  entry: game('arena', 'Arena Isteților', { badge: 'NOU', multi: true }),
  engine: 'ArenaEngine',
  seats: [2, 6, 4],
  turnSec: TURN_SEC,
  points: LENGTHS,
  settings: section(15, 8, [
    { id: 'ar1', name: 'Arena · 1 la 1', stake: 50, seats: 2, points: 10 },
    { id: 'ar2', name: 'Arena · 4 jucători', stake: 100, seats: 4, points: 10 },
    { id: 'ar3', name: 'Arena rapidă · 5 întrebări', stake: 50, seats: 4, points: 5 },
    { id: 'ar4', name: 'Arena VIP · 6 jucători', stake: 500, seats: 6, points: 15 },
  ]),
};
