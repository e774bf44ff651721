import { colorOf, isPrintedJoker, numberOf } from '../tiles.ts';

/**
 * Colour and number of the joker. In this hand, both tiles with this colour and number are wild.
 */
export interface Okey {
  c: number;
  n: number;
}

/**
 * The colour and number that a tile counts as, or `w: true` for a wild tile, which may replace any
 * other.
 */
type Face = { w: true; c?: undefined; n?: undefined } | { w: false; c: number; n: number };

export const WILD_PTS = 101;

export const rep = (tile: number, okey: Okey): Face => {
  if (isPrintedJoker(tile)) return { w: false, c: okey.c, n: okey.n };
  const [c, n] = [colorOf(tile), numberOf(tile)];
  return c === okey.c && n === okey.n ? { w: true } : { w: false, c, n };
};

export const isWild = (tile: number, okey: Okey): boolean => rep(tile, okey).w;

/** Returns the points that a tile costs a player who still holds it at the end. */
export const faceVal = (tile: number, okey: Okey): number => rep(tile, okey).n ?? WILD_PTS;

/** Returns the joker for a turned-up tile: the next number of the same colour, or 1 after 13. */
export const okeyOf = (indicator: number): Okey => ({
  c: colorOf(indicator),
  n: (numberOf(indicator) % 13) + 1,
});
