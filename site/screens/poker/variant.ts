import { POKER_ROOMS, type PokerSection, type PokerVariant } from '../../../logic/poker/rooms.ts';
import { scope } from '../../base/scope.ts';

// Which poker game the page plays; read once when the page starts.

declare module '../../base/scope.ts' {
  interface PageScope {
    /** The page's poker game; undefined for Texas Hold'em. */
    POKER_VARIANT?: PokerVariant;
  }
}

function section(variant = scope.POKER_VARIANT): PokerSection {
  return variant === 'draw' ? 'draw' : variant ? `poker${variant}` : 'poker';
}

/** Name of the page's poker room: of its realtime namespace and of its section in the settings. */
export const SECTION = section();

/** Whether the page plays five-card draw. */
export const DRAW = SECTION === 'draw';

/** Whether the page shows a table for ten players, whose picture includes their seats. */
export const TEN = Boolean(POKER_ROOMS[SECTION].hasTenSeats);
