import { type MatchFacts, oneOf, section } from '../match/facts.ts';
import { game } from '../portal/entry.ts';

declare module '../match/game.ts' {
  interface GameOptions {
    /** Strength of the computer players: 1, 2 or 3. */
    botLevel: number;
    /** Minutes that each player has for the whole match. */
    clockMin: number;
  }
}

/** Strengths that the computer player may have; the first is the default. */
export const BOT_LEVELS = [2, 1, 3];
/** Limits of a player's time for the whole match, in minutes. */
export const CLOCK = { min: 1, max: 90 };

export const sah: MatchFacts = {
  entry: game('sah', 'Șah Online', { badge: 'NOU', multi: true, cat: 'remi', order: 4.5 }),
  engine: 'SahEngine',
  seats: [2, 2, 2],
  ownDefaults: { botLevel: 0, clockMin: 0 },
  extras: (_, all) => ({
    botLevel: oneOf(all.botLevel, BOT_LEVELS),
    clockMin: Number(all.clockMin) || 0,
  }),
  settings: section(
    60,
    6,
    [
      { id: 'sh1', name: 'Șah · 50', stake: 50 },
      { id: 'sh2', name: 'Șah · 250', stake: 250 },
      { id: 'sh3', name: 'Șah · 1000', stake: 1000 },
    ],
    { botLevel: 2, clockMin: 10 },
  ),
};
