import type * as published from '../../logic/index.ts';

type Rules = Partial<typeof published>;

/**
 * The names that modules publish globally. Each module declares its own, so that modules of earlier
 * layers can use those of later ones, which some pages don't load. Published rules have the same
 * names as in logic/index.ts.
 */
export interface PageScope extends Rules {
  /** True on game pages, which are two folders below the lobby. */
  VESK_IN_APP?: boolean;
}

export const scope = globalThis as unknown as PageScope;
