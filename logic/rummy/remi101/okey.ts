import { colorOf, isPrintedJoker, numberOf } from '../tiles.ts';

/** The face whose two tiles are wild in this hand. */
export interface Okey {
  c: number;
  n: number;
}

/** What a tile stands for; a wild one stands for anything. */
type Face = { w: true; c?: undefined; n?: undefined } | { w: false; c: number; n: number };

export const WILD_PTS = 101;

export const rep = (tile: number, okey: Okey): Face => {
  if (isPrintedJoker(tile)) return { w: false, c: okey.c, n: okey.n };
  const [c, n] = [colorOf(tile), numberOf(tile)];
  return c === okey.c && n === okey.n ? { w: true } : { w: false, c, n };
};

export const isWild = (tile: number, okey: Okey): boolean => rep(tile, okey).w;

/** What a tile costs whoever is left with it. */
export const faceVal = (tile: number, okey: Okey): number => rep(tile, okey).n ?? WILD_PTS;

/** The next number of the turned-up tile's colour; the ace follows the king. */
export const okeyOf = (indicator: number): Okey => ({
  c: colorOf(indicator),
  n: (numberOf(indicator) % 13) + 1,
});
