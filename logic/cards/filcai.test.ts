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

test('deals eight cards to each player, and the shown trump card to the dealer', () => {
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
])('a table set to %j points plays to %i points', (points, target) => {
  expect(Game.newGame([], rnd, { points: points as number }).target).toBe(target);
});

test.each<[string, string, string, number]>([
  ['the ten beats the king', 'Kg Tg 9g Ug', 'r', 1],
  ['the lowest trump beats an ace', 'Ag Tg 7r Og', 'r', 2],
  ["a card of another suit that isn't trumps wins nothing", '7g Af Ad 8g', 'r', 3],
])('%s', (_, cards, trump, winner) => {
  const trick = cards.split(' ').map((c, seat) => ({ seat, c }));
  expect(FilcaiEngine.winnerOf(trick, trump)).toBe(winner);
});

test.each<[string, Action, string, Partial<Filcai>?]>([
  ['a card out of turn', put('7r'), 'Nu e rândul tău.', { turn: 2 }],
  ['an unknown action', { type: 'bid', n: 1 }, 'Pune o carte.'],
  ["a card that the player doesn't have", put('Ag'), 'Nu ai cartea asta.'],
  [
    'another suit although the player can follow the one led',
    put('7r'),
    'Trebuie să pui din culoarea cerută.',
    { trick: [{ seat: 3, c: 'Ad' }] },
  ],
  [
    "another card although the player can't follow suit but has a trump",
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
  ['no game point if both teams have equal card points', [44, 65], [3, 4], [-1, 0]],
  ['one game point for more card points', [76, 33], [5, 2], [0, 1]],
  ['two game points if the losers have less than 33 card points', [77, 32], [5, 2], [0, 2]],
  ['three game points if the losers have no trick', [109, 0], [7, 0], [0, 3]],
  ['one game point for the other team if it has more', [20, 89], [2, 5], [1, 1]],
])('a round brings %s', (_, taken, tricks, [win, gp]) => {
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

test('both players of the team that reaches the target win', () => {
  const fields = { taken: [20, 89], tricks: [2, 5], score: [3, 4], target: 5 };
  const g = table(['Ag', '7g', '8g', '9g'], fields);
  play(g, 'Ag', '7g', '8g', '9g');
  expect(Game.over(g)).toEqual({ winner: 1, winners: [1, 3], mult: 1, reason: '5 – 3' });
  expect(Game.act(g, 0, put('Ag'), rnd)).toEqual({ ok: false, error: 'Partida s-a terminat.' });
  expect(Game.view(g, -1)).toMatchObject({ cards: [], ended: true });
});

test("players see only their own cards, not even their partner's", () => {
  const g = table(['Ag Td', '7f', '8f', '9f'], { trumpCard: '7r' });
  expect(JSON.stringify(Game.view(g, 0))).not.toMatch(/7f|8f|9f/);
});

const led = (...cards: string[]) => cards.map((c, i) => ({ seat: 4 - cards.length + i, c }));

test.each<[string, string, string[], string]>([
  ["leads an ace that isn't trumps", 'Ar Kd Ad', [], 'Ad'],
  ['leads the ace of trumps if it has many trumps', 'Ar Kr 9r 7r Td', [], 'Ar'],
  ['leads its cheapest card if it has no good ace', 'Ar Kd 8g', [], '8g'],
  ['adds points to a trick that its partner is sure to win', '7d Td Kd', ['Ad', '8d'], 'Td'],
  ["adds no points while the partner's trick can still be lost", '7d Td Kd', ['Od', '8d'], '7d'],
  ['wins with its most valuable card when playing last', 'Ad Td 7d', ['8d', '9d', 'Kd'], 'Ad'],
  ["doesn't spend a high trump on a trick without points", 'Kr Tr', ['9r'], 'Kr'],
])('the computer %s', (_, hand, trick, card) => {
  const g = table([hand, '7f', '8f', '9f'], { trick: led(...trick) });
  expect(Game.bot(g, 0, rnd)).toEqual(put(card));
});

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test('computer players finish whole matches without a refused action', async () => {
  const { endings, refused } = await playMatches(Game, 15, { seats: 4 });
  expect([endings.length, refused]).toEqual([15, []]);
});
