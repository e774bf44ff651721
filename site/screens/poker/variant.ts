import { POKER_ROOMS, type PokerSection, type PokerVariant } from '../../../logic/poker/rooms.ts';
import { scope } from '../../base/scope.ts';

// Which poker the page plays, read once at its start.

declare module '../../base/scope.ts' {
  interface PageScope {
    /** Texas Hold'em where there is none. */
    POKER_VARIANT?: PokerVariant;
  }
}

function section(variant = scope.POKER_VARIANT): PokerSection {
  return variant === 'draw' ? 'draw' : variant ? `poker${variant}` : 'poker';
}

/** The namespace of the page's tables, and their section of the settings. */
export const SECTION = section();

/** Five-card draw. */
export const DRAW = SECTION === 'draw';

/** A table for ten, drawn as a picture with a stand for each player. */
export const TEN = Boolean(POKER_ROOMS[SECTION].ten);
