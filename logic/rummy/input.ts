import { fieldOf, numeral } from '../base/input.ts';

// A player's turn as it arrives from outside. Whatever is no tile becomes −1, which nobody holds.

export interface Add {
  meld: number;
  tiles: number[];
}

export const tileOf = (value: unknown): number => numeral(value) ?? -1;

/** A lone value where a list belongs counts as a tile that nobody holds. */
const tilesOf = (value: unknown): number[] => (Array.isArray(value) ? value.map(tileOf) : [-1]);

const listOf = (value: unknown): unknown[] =>
  value === undefined || value === null ? [] : Array.isArray(value) ? value : [value];

export const groupsOf = (value: unknown): number[][] => listOf(value).map(tilesOf);

export const addsOf = (value: unknown): Add[] =>
  listOf(value).map(add => ({
    meld: tileOf(fieldOf(add, 'meld')),
    tiles: tilesOf(fieldOf(add, 'tiles')),
  }));
