import { expect, test, vi } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { players, playTimedMatch } from '../../tests/kit/timed-match.ts';
import { BingoEngine, type BingoGame } from './bingo.ts';

const { Game, makeCard, missing, needed, winLine, letterOf } = BingoEngine;

// The columns of this card are 1–5, 16–20, 31–35 with the free centre, 46–50 and 61–65.
const card = [
  1, 16, 31, 46, 61, 2, 17, 32, 47, 62, 3, 18, 0, 48, 63, 4, 19, 34, 49, 64, 5, 20, 35, 50, 65,
];

test('a card has ascending numbers in the range of each letter and a free centre', () => {
  const rnd = seeded(3);
  for (let i = 0; i < 200; i++) {
    const made = makeCard(rnd);
    expect(made[12]).toBe(0);
    for (let column = 0; column < 5; column++) {
      const numbers = [0, 1, 2, 3, 4].map(row => made[row * 5 + column]).filter(Boolean);
      expect(numbers.map(letterOf)).toEqual(numbers.map(() => 'BINGO'[column]));
      expect(numbers).toEqual([...new Set(numbers)].sort((a, b) => a - b));
    }
  }
});

test.each<[string, number[], number, number[] | null, number[]]>([
  ['no number', [], 4, null, []],
  ['all but one number of the middle row', [3, 18, 48], 1, null, [14]],
  ['the middle row', [3, 18, 48, 63], 0, [10, 11, 12, 13, 14], []],
  ['the rising diagonal', [61, 47, 19, 5], 0, [4, 8, 12, 16, 20], []],
  ['two lines except for the corner that they share', [2, 3, 4, 5, 17, 49, 65], 1, null, [0, 0]],
])('finds missing numbers and complete lines with %s drawn', (_, numbers, left, line, cells) => {
  const drawn = new Set(numbers);
  expect(missing(card, drawn, 'linie')).toBe(left);
  expect(missing(card, drawn, 'plin')).toBe(24 - numbers.length);
  expect(winLine(card, drawn, 'linie')).toEqual(line);
  if (!line) expect(needed(card, drawn, 'linie')).toEqual(cells);
});

test.each([
  [{}, { nCards: 2, drawMs: 3000, mode: 'linie' }],
  [
    { cards: '3', drawSec: 1, mode: 'plin' },
    { nCards: 3, drawMs: 1500, mode: 'plin' },
  ],
  [
    { cards: 9, drawSec: 10, mode: 'alt' },
    { nCards: 4, drawMs: 8000, mode: 'linie' },
  ],
])('limits the table settings %j to valid values', (cfg, expected) => {
  expect(Game.newGame(players(2), seeded(1), cfg as object)).toMatchObject(expected);
});

/** Creates a game in which the seats whose argument is `true` win with the next ball (63). */
const nearly = (...holders: boolean[]): BingoGame => ({
  ...Game.newGame(players(holders.length), seeded(1), { cards: 1 }),
  cards: holders.map(holds => [holds ? card : card.map(n => n && n + 5)]),
  bag: [70, 63],
  drawn: [3, 18, 48],
  ev: [],
});

test.each([
  [[false, true, false], { winner: 1, mult: 1, reason: 'BINGO la bila 4' }],
  [[true, false, true], { winner: 0, winners: [0, 2], mult: 1, reason: 'BINGO la bila 4' }],
  [[true, true], { winner: 0, winners: [0, 1], draw: true, mult: 1, reason: 'BINGO la bila 4' }],
])('seats that complete a line with the same ball win together: %j', (holders, outcome) => {
  const g = nearly(...holders);
  expect(Game.act(g, 1, { type: 'draw' }, seeded(1))).toMatchObject({
    error: 'Bilele se extrag singure.',
  });
  expect(Game.act(g, 0, { type: 'draw' }, seeded(1))).toEqual({ ok: true });
  expect(Game.over(g)).toEqual(outcome);
  expect(Game.current(g)).toBe(-1);
  const seen = Game.view(g, -1);
  expect(seen.cards).toEqual([]);
  expect(seen.wins[0]).toMatchObject({ line: [10, 11, 12, 13, 14], nums: card });
  expect(Game.drain(g).map(event => event.t)).toEqual(['ball', 'bingo']);
});

test('every game ends, and players see only their own cards until then', () => {
  vi.useFakeTimers();
  const rnd = seeded(8);
  for (let i = 0; i < 200; i++) {
    const mode = i % 2 ? 'plin' : 'linie';
    playTimedMatch(Game, players(1, 1 + (i % 7)), rnd, { mode }, (g: BingoGame) => {
      const { cards, wins } = Game.view(g, 0);
      expect([cards, wins]).toEqual([g.cards[0], []]);
    });
  }
});
