import type * as published from '../../logic/index.ts';

type Rules = Partial<typeof published>;

/**
 * The names that modules publish for the whole page. Each module adds its own here, so that a
 * lower one can call a higher one, or do without it where a page does not carry it. Rules stand
 * under the names that logic/ publishes, as far as the page needs them.
 */
export interface PageScope extends Rules {
  /** Set on game pages: the lobby lies two folders up. */
  VESK_IN_APP?: boolean;
}

export const scope = globalThis as unknown as PageScope;
