/*
 * Holds whist's portal entry, engine name, seat counts and predefined tables, and adds the option
 * `short` to the shared `GameOptions`.
 */
import { type MatchFacts, section } from '../match/facts.ts';
import { game } from '../portal/entry.ts';

declare module '../match/game.ts' {
  interface GameOptions {
    /** Whether the table plays the short match, which has fewer hands. */
    short: boolean;
  }
}

export const whist: MatchFacts = {
  entry: game('whist', 'Whist', { badge: 'NOU', multi: true, cat: 'cards', order: 7.5 }),
  engine: 'WhistEngine',
  seats: [3, 6, 4],
  ownDefaults: { short: false },
  // `Number` comes first because `Boolean('0')` would be true: a column that arrives as the string
  // "0" must still mean the whole match.
  extras: row => ({ short: Boolean(Number(row.short)) }),
  settings: section<{ short?: 1 }>(20, 8, [
    { id: 'wh1', name: 'Whist · 4 jucători', stake: 100, seats: 4 },
    { id: 'wh2', name: 'Whist rapid · 3 jucători', stake: 50, seats: 3, short: 1 },
    { id: 'wh3', name: 'Whist rapid · 4 jucători', stake: 100, seats: 4, short: 1 },
    { id: 'wh4', name: 'Whist · 6 jucători VIP', stake: 500, seats: 6 },
  ]),
};
