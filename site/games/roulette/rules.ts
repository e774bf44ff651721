import { RouletteEngine } from '../../../logic/casino/roulette.ts';
import { scope } from '../../base/scope.ts';

declare module '../../base/scope.ts' {
  interface PageScope {
    /** "us" for the wheel with two zeros. */
    RL_VARIANT?: string;
  }
}

/** The rules of this page's wheel, European or American. */
export const rules = RouletteEngine.forVariant(scope.RL_VARIANT);
export type Rules = typeof rules;
