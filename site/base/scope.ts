import type * as published from '../../logic/index.ts';

type Rules = Partial<typeof published>;

/**
 * The names that modules publish globally; each module adds its own with `declare module`. A module
 * can thus use names from a later layer, which it may not import and which some pages don't load.
 * Published rules have the same names as in logic/index.ts.
 */
export interface PageScope extends Rules {
  /**
   * True on the pages of games, which are two folders below the lobby. Tournament lobbies don't set
   * it.
   */
  VESK_IN_APP?: boolean;
}

export const scope = globalThis as unknown as PageScope;
