import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { playMatches } from '../../tests/kit/matches.ts';
import type { Action } from '../match/game.ts';
import type { Filcai } from './filcai/rules.ts';
import { FilcaiEngine } from './filcai.ts';

const { Game } = FilcaiEngine;
const rnd = seeded(1);
const put = (card: string): Action => ({ type: 'play', card });

/** Creates a round with these hands. Seat 0 leads, and hearts are trumps. */
const table = (hands: string[], fields: Partial<Filcai> = {}): Filcai => ({
  ...Game.newGame([], seeded(1), {}),
  hands: hands.map(hand => hand.split(' ')),
  trump: 'r',
  dealer: 3,
  turn: 0,
  ev: [],
  ...fields,
});

function play(g: Filcai, ...cards: string[]): void {
  for (const card of cards) expect(Game.act(g, g.turn, put(card), rnd)).toEqual({ ok: true });
}

test('eight cards each; the dealer holds the trump card that all have seen', () => {
  const g = Game.newGame([], rnd, {});
  expect(g.hands.flat().sort()).toEqual(FilcaiEngine.deck().sort());
  expect(g.hands[g.dealer]).toContain(g.trumpCard);
  expect(g.turn).toBe((g.dealer + 1) % 4);
  expect(g.hands.every(hand => hand.length === 8)).toBe(true);
});

test.each([
  [undefined, 5],
  [4, 5],
  ['3', 3],
  [1, 1],
])('a table of %j points is played to %i', (points, target) => {
  expect(Game.newGame([], rnd, { points: points as number }).target).toBe(target);
});

test.each<[string, string, string, number]>([
  ['the ten beats the king', 'Kg Tg 9g Ug', 'r', 1],
  ['the lowest trump beats an ace', 'Ag Tg 7r Og', 'r', 2],
  ['another suit wins nothing', '7g Af Ad 8g', 'r', 3],
])('%s', (_, cards, trump, winner) => {
  const trick = cards.split(' ').map((c, seat) => ({ seat, c }));
  expect(FilcaiEngine.winnerOf(trick, trump)).toBe(winner);
});

test.each<[string, Action, string, Partial<Filcai>?]>([
  ['another seat', put('7r'), 'Nu e rândul tău.', { turn: 2 }],
  ['an unknown wish', { type: 'bid', n: 1 }, 'Pune o carte.'],
  ['a card it lacks', put('Ag'), 'Nu ai cartea asta.'],
  [
    'another suit than the led one',
    put('7r'),
    'Trebuie să pui din culoarea cerută.',
    { trick: [{ seat: 3, c: 'Ad' }] },
  ],
  [
    'anything but a trump without the led suit',
    put('Kd'),
    'N-ai culoarea cerută: trebuie să tai cu atu.',
    { trick: [{ seat: 3, c: 'Ag' }] },
  ],
])('refuses %s', (_, action, error, fields) => {
  const g = table(['7r Kd', 'Ag Tg', 'Af Tf', 'Ad Td'], fields);
  const before = structuredClone(g);
  expect(Game.act(g, 0, action, rnd)).toEqual({ ok: false, error });
  expect(g).toEqual(before);
});

// The last trick contains an ace (11 points) and earns 10 extra, so seats 0 and 2 get 21 points.
test.each([
  ['even', [44, 65], [3, 4], [-1, 0]],
  ['one point', [76, 33], [5, 2], [0, 1]],
  ['two when the others have less than 33', [77, 32], [5, 2], [0, 2]],
  ['three without a trick for the others', [109, 0], [7, 0], [0, 3]],
  ['for the other team', [20, 89], [2, 5], [1, 1]],
])('a round ends %s', (_, taken, tricks, [win, gp]) => {
  const g = table(['Ag', '7g', '8g', '9g'], { taken: [...taken], tricks: [...tricks], target: 7 });
  play(g, 'Ag', '7g', '8g', '9g');
  expect(g.hist[0]).toMatchObject({ win, gp, taken: [taken[0] + 21, taken[1]] });
  expect(g).toMatchObject({ round: 1, dealer: 0, turn: 1, taken: [0, 0] });
  expect(
    Game.drain(g)
      .slice(4)
      .map(({ t }) => t),
  ).toEqual(['trick', 'roundEnd', 'deal']);
});

test('the team that reaches the target shares the win', () => {
  const fields = { taken: [20, 89], tricks: [2, 5], score: [3, 4], target: 5 };
  const g = table(['Ag', '7g', '8g', '9g'], fields);
  play(g, 'Ag', '7g', '8g', '9g');
  expect(Game.over(g)).toEqual({ winner: 1, winners: [1, 3], mult: 1, reason: '5 – 3' });
  expect(Game.act(g, 0, put('Ag'), rnd)).toEqual({ ok: false, error: 'Partida s-a terminat.' });
  expect(Game.view(g, -1)).toMatchObject({ cards: [], ended: true });
});

test('nobody sees another hand, not even the partner’s', () => {
  const g = table(['Ag Td', '7f', '8f', '9f'], { trumpCard: '7r' });
  expect(JSON.stringify(Game.view(g, 0))).not.toMatch(/7f|8f|9f/);
});

const led = (...cards: string[]) => cards.map((c, i) => ({ seat: 4 - cards.length + i, c }));

test.each<[string, string, string[], string]>([
  ['leads a plain ace', 'Ar Kd Ad', [], 'Ad'],
  ['leads the ace of many trumps', 'Ar Kr 9r 7r Td', [], 'Ar'],
  ['leads its cheapest card else', 'Ar Kd 8g', [], '8g'],
  ['gives its partner points in a safe trick', '7d Td Kd', ['Ad', '8d'], 'Td'],
  ['keeps them back while the trick is not safe', '7d Td Kd', ['Od', '8d'], '7d'],
  ['takes last with the richest card', 'Ad Td 7d', ['8d', '9d', 'Kd'], 'Ad'],
  ['wastes no high trump on an empty trick', 'Kr Tr', ['9r'], 'Kr'],
])('the computer %s', (_, hand, trick, card) => {
  const g = table([hand, '7f', '8f', '9f'], { trick: led(...trick) });
  expect(Game.bot(g, 0, rnd)).toEqual(put(card));
});

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test('matches at a table come to an end', async () => {
  const { endings, refused } = await playMatches(Game, 15, { seats: 4 });
  expect([endings.length, refused]).toEqual([15, []]);
});
