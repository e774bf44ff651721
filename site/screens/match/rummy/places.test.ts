import { expect, test } from 'vitest';
import { emptyRack, grouped, keep, lay, move, type Places } from './places.ts';

/**
 * Converts a rack written as text: letters are tiles, dots are empty places, a slash separates the
 * shelves.
 */
const read = (text: string): Places =>
  [...text.replace('/', '')].map(c => (c === '.' ? null : c.charCodeAt(0)));
const write = (places: Places): string => {
  const text = places.map(tile => (tile === null ? '.' : String.fromCharCode(tile))).join('');
  return `${text.slice(0, text.length / 2)}/${text.slice(text.length / 2)}`;
};

test.each([
  ['to a free place', 'ab.../.....', 0, 4, '.b..a/.....'],
  ['towards the nearer gap', '.abcd/e....', 5, 2, 'abecd/.....'],
  ['right on a tie', '..a../b....', 5, 2, '..ba./.....'],
  ['along its own shelf', 'abcde/.....', 0, 2, 'bcade/.....'],
  ['back along its own shelf', 'abcde/.....', 4, 1, 'aebcd/.....'],
  ['onto a full shelf', 'abcde/f....', 5, 2, 'abfde/c....'],
  ['not over to the other shelf', 'f..../abcde', 0, 7, 'c..../abfde'],
])('a tile moves %s', (_, before, from, to, after) => {
  expect(write(move(read(before), from, to))).toBe(after);
});

test('new tiles take the first free places, the others stay where the player put them', () => {
  const hand = [...'abcxy'].map(c => c.charCodeAt(0));
  expect(write(keep(read('.b.q./a...c'), hand, 5))).toBe('xby../a...c');
});

test('a rack grows with more tiles than it has places, and none is lost', () => {
  const hand = Array.from({ length: 13 }, (_, i) => 97 + i);
  const grown = keep(read('ab.../c....'), hand, 5);
  expect(write(grown)).toBe('abdefgh/cijklm.');
  expect(write(keep(grown, [97, 99, 104], 5))).toBe('ah.../c....');
});

test.each([
  ['aaa bbb ccc ddd eee', 15, 'aaa.bbb.ccc.ddd/eee............'],
  ['aaaaaa bbbbbb cccccc dddd', 13, 'aaaaaa.bbbbbb/cccccc.dddd..'],
  ['aaaaa bb', 5, 'aaaaa/bb...'],
  ['aaaa bbb cc', 5, 'aaaab/bbcc.'],
  ['aaaaaa', 5, 'aaaaa/a....'],
])('%s lie as %s', (groups, columns, after) => {
  const tiles = groups.split(' ').map(group => [...group].map(c => c.charCodeAt(0)));
  expect(write(lay(tiles, columns))).toBe(after);
});

test('tiles are grouped in order', () => {
  expect(grouped([23, 11, 21, 12, 34], tile => [Math.floor(tile / 10), tile % 10])).toEqual([
    [11, 12],
    [21, 23],
    [34],
  ]);
  expect(emptyRack(2)).toHaveLength(4);
});
