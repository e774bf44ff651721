import type { CardText } from '../../../logic/base/cards.ts';
import type { Point } from '../cards/flight.ts';
import type { PokerState } from './net.ts';
import type { SeatLayout } from './room.ts';

// What others may hang into the screen, all of it optional: a skin that films the deal, and the
// evening tournament.

/** Cards, places and sounds for a deal of the skin's own. */
export interface DealTools {
  S: PokerState;
  posOf(seat: number): SeatLayout;
  /** The layer for what flies. */
  fly: HTMLElement;
  cardEl(card?: CardText): HTMLElement;
  play(sound: string): void;
}

declare module '../../base/scope.ts' {
  interface PageScope {
    // Read once, when the screen starts.
    POKER_POS?: readonly SeatLayout[];
    POKER_LAYOUT?: Record<number, readonly number[]>;
    POKER_CENTER?: Point;
    POKER_POT?: Point;
    /** The folder of its sounds, seen from the page. */
    POKER_BASE?: string;
    /** Gets every state that the table sends by itself, and draws it when it likes. */
    POKER_STATE_FILTER?(
      state: PokerState,
      apply: (state: PokerState) => void,
      current: () => PokerState | undefined,
    ): void;
    /** Deals the cards of a new hand in place of the screen. */
    POKER_ANIM_DEAL?(tools: DealTools): void;
    VeskTourney?: {
      /** Draws the tournament's card into this part of the table list. */
      lobbyCard(host: HTMLElement): void;
      /** Opens a tournament table, the player's own without an id; false when there is none. */
      open(table?: string | null): Promise<boolean>;
      /** Hears of every state that is shown. */
      onTable(state: PokerState): void;
    };
  }
}
