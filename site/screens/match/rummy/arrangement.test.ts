import { expect, test } from 'vitest';
import {
  type Arrangement,
  arrangeGroups,
  emptyRack,
  groupTiles,
  moveTile,
  updateRack,
} from './arrangement.ts';

/**
 * Converts a rack written as text: letters are tiles, dots are empty positions, a slash separates
 * the shelves.
 */
const read = (text: string): Arrangement =>
  [...text.replace('/', '')].map(c => (c === '.' ? null : c.charCodeAt(0)));
const write = (order: Arrangement): string => {
  const text = order.map(tile => (tile === null ? '.' : String.fromCharCode(tile))).join('');
  return `${text.slice(0, text.length / 2)}/${text.slice(text.length / 2)}`;
};

test.each([
  ['to a free place', 'ab.../.....', 0, 4, '.b..a/.....'],
  ['to a taken place: tiles shift to the nearer gap', '.abcd/e....', 5, 2, 'abecd/.....'],
  ['between equally near gaps: tiles shift right', '..a../b....', 5, 2, '..ba./.....'],
  ['right along its full shelf: tiles shift left', 'abcde/.....', 0, 2, 'bcade/.....'],
  ['left along its full shelf: tiles shift right', 'abcde/.....', 4, 1, 'aebcd/.....'],
  ['to a full upper shelf: two tiles swap places', 'abcde/f....', 5, 2, 'abfde/c....'],
  ['to a full lower shelf: two tiles swap places', 'f..../abcde', 0, 7, 'c..../abfde'],
])('moves a tile %s', (_, before, from, to, after) => {
  expect(write(moveTile(read(before), from, to))).toBe(after);
});

test('new tiles take the first free places, all others stay where the player put them', () => {
  const hand = [...'abcxy'].map(c => c.charCodeAt(0));
  expect(write(updateRack(read('.b.q./a...c'), hand, 5))).toBe('xby../a...c');
});

test('a rack with more tiles than places gets more columns and loses no tile', () => {
  const hand = Array.from({ length: 13 }, (_, i) => 97 + i);
  const grown = updateRack(read('ab.../c....'), hand, 5);
  expect(write(grown)).toBe('abdefgh/cijklm.');
  expect(write(updateRack(grown, [97, 99, 104], 5))).toBe('ah.../c....');
});

test.each([
  ['aaa bbb ccc ddd eee', 15, 'aaa.bbb.ccc.ddd/eee............'],
  ['aaaaaa bbbbbb cccccc dddd', 13, 'aaaaaa.bbbbbb/cccccc.dddd..'],
  ['aaaaa bb', 5, 'aaaaa/bb...'],
  ['aaaa bbb cc', 5, 'aaaab/bbcc.'],
  ['aaaaaa', 5, 'aaaaa/a....'],
])('groups %s on shelves with %i places are laid out as %s', (groups, columns, after) => {
  const tiles = groups.split(' ').map(group => [...group].map(c => c.charCodeAt(0)));
  expect(write(arrangeGroups(tiles, columns))).toBe(after);
});

test('sorts tiles by group and splits them into one list for each group', () => {
  expect(groupTiles([23, 11, 21, 12, 34], tile => [Math.floor(tile / 10), tile % 10])).toEqual([
    [11, 12],
    [21, 23],
    [34],
  ]);
  expect(emptyRack(2)).toHaveLength(4);
});
