import { type MatchFacts, section, within } from '../match/facts.ts';
import { game } from '../portal/entry.ts';
import type { BingoMode } from './bingo.ts';

declare module '../match/game.ts' {
  interface GameOptions {
    /** Number of bingo cards per player. */
    cards: number;
    /** What wins the match: a complete line or a full card. */
    mode: BingoMode;
    /** Seconds between two balls. */
    drawSec: number;
  }
}

/** Maximum number of cards per player. */
export const MAX_CARDS = 4;
/** Limits of the setting `drawSec`. */
export const DRAW_SEC: [min: number, max: number] = [2, 8];

export const bingo: MatchFacts = {
  entry: game('bingo', 'Bingo', { badge: 'NOU', multi: true }),
  engine: 'BingoEngine',
  seats: [2, 8, 6],
  ownDefaults: { cards: 0, mode: 'linie', drawSec: 0 },
  extras: (row, all) => ({
    cards: within(row.cards, 1, MAX_CARDS, 2),
    mode: row.mode === 'plin' ? 'plin' : 'linie',
    drawSec: within(all.drawSec, ...DRAW_SEC, 3),
  }),
  settings: section<{ cards: number; mode: BingoMode }>(
    10,
    6,
    [
      { id: 'bg1', name: 'Bingo · linie', stake: 50, seats: 6, cards: 2, mode: 'linie' },
      { id: 'bg2', name: 'Bingo · bilet plin', stake: 100, seats: 6, cards: 2, mode: 'plin' },
      { id: 'bg3', name: 'Bingo VIP · linie', stake: 500, seats: 8, cards: 3, mode: 'linie' },
    ],
    { drawSec: 3 },
  ),
};
