import type { CardText } from '../../../logic/base/cards.ts';
import type { Point } from '../cards/flight.ts';
import type { SeatLayout } from './layout.ts';
import type { PokerState } from './net.ts';

// Optional extensions of the poker screen, published by other modules: a skin that shows dealing as
// video clips, and the evening tournament.

/** State and functions that a skin's own deal animation (`POKER_ANIM_DEAL`) can use. */
export interface DealTools {
  S: PokerState;
  posOf(seat: number): SeatLayout;
  /** The layer that contains moving cards and chips. */
  fly: HTMLElement;
  cardEl(card?: CardText): HTMLElement;
  play(sound: string): void;
}

declare module '../../base/scope.ts' {
  interface PageScope {
    // A skin's positions for seats, cards and pot. They are read once, when the screen starts.
    POKER_POS?: readonly SeatLayout[];
    POKER_LAYOUT?: Record<number, readonly number[]>;
    POKER_CENTER?: Point;
    POKER_POT?: Point;
    /** The folder with the skin's sounds, relative to the game's page. */
    POKER_BASE?: string;
    /** Receives each state that the server sends. Calls `apply` when the screen should show it. */
    POKER_STATE_FILTER?(
      state: PokerState,
      apply: (state: PokerState) => void,
      current: () => PokerState | undefined,
    ): void;
    /** Replaces the screen's own animation of dealing a new hand. */
    POKER_ANIM_DEAL?(tools: DealTools): void;
    VeskTourney?: {
      /** Draws the tournament's card into the table list. */
      lobbyCard(host: HTMLElement): void;
      /**
       * Opens a tournament table; without an id, the player's own. Resolves to false if there is
       * none.
       */
      open(table?: string | null): Promise<boolean>;
      /** Called with each state that the screen shows. */
      onTable(state: PokerState): void;
    };
  }
}
