import { fieldOf, wholeFromText } from '../base/input.ts';

// Reads the tiles of a turn that a client sent. Invalid values become −1, a tile that no player
// has, so that the rules refuse them.

export interface Add {
  meld: number;
  tiles: number[];
}

export const tileOf = (value: unknown): number => wholeFromText(value) ?? -1;

/** Reads a list of tiles. Any other value counts as one invalid tile. */
const tilesOf = (value: unknown): number[] => (Array.isArray(value) ? value.map(tileOf) : [-1]);

const listOf = (value: unknown): unknown[] =>
  value === undefined || value === null ? [] : Array.isArray(value) ? value : [value];

export const groupsOf = (value: unknown): number[][] => listOf(value).map(tilesOf);

export const addsOf = (value: unknown): Add[] =>
  listOf(value).map(add => ({
    meld: tileOf(fieldOf(add, 'meld')),
    tiles: tilesOf(fieldOf(add, 'tiles')),
  }));
