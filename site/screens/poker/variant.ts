import { scope } from '../../base/scope.ts';

// Which poker the page plays, read once at its start.

/** Five-card draw. */
export const DRAW = scope.POKER_VARIANT === 'draw';

/** A table for ten, drawn as a picture with a stand for each player. */
export const TEN = scope.POKER_VARIANT === 'ro' || scope.POKER_VARIANT === 'lv';
