import { type MatchFacts, oneOf, section } from '../match/facts.ts';
import { game } from '../portal/entry.ts';

declare module '../match/game.ts' {
  interface GameOptions {
    /** Number of red balls at the start of a match. */
    reds: number;
  }
}

/** Numbers of red balls that a match may start with; the first is the default. */
export const REDS = [15, 6, 10];

export const snooker: MatchFacts = {
  entry: game('snooker', 'Snooker', { badge: 'NOU', multi: true, cat: 'remi', order: 8 }),
  engine: 'SnookerEngine',
  seats: [2, 2, 2],
  ownDefaults: { reds: 0 },
  extras: row => ({ reds: oneOf(row.reds, REDS) }),
  settings: section<{ reds: number }>(40, 8, [
    { id: 'sn1', name: 'Snooker · 50', stake: 50, reds: 6 },
    { id: 'sn2', name: 'Snooker · 250', stake: 250, reds: 10 },
    { id: 'sn3', name: 'Snooker · 1000', stake: 1000, reds: 15 },
  ]),
};
