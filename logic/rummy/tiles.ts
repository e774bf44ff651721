import { type Rnd, shuffle } from '../base/chance.ts';

// A rummy tile is a whole number from 0 to 105. 0 to 103 are the numbered tiles, two of each colour
// and number; 104 and 105 are the printed jokers, whose meaning depends on the game.

export const COLORS = ['roșu', 'albastru', 'negru', 'galben'];
const SET = Array.from({ length: 106 }, (_, tile) => tile);

export const colorOf = (tile: number): number => Math.floor((tile % 52) / 13);
export const numberOf = (tile: number): number => (tile % 13) + 1;
export const isPrintedJoker = (tile: number): boolean => tile >= 104;

export const shuffled = (rnd: Rnd): number[] => shuffle(SET, rnd);
export const without = (tiles: readonly number[], gone: readonly number[]): number[] =>
  tiles.filter(tile => !gone.includes(tile));
