/*
 * Checks the rating functions against tables of hands with their expected names or exchanges, and
 * against a brute-force search. `hand` turns card text into the numbers that most functions take,
 * while `describe` gets the text itself. The ladder pins down the order and names that `eval5`
 * yields; the random rounds then use `eval5` as the reference for `fastScore` and `best`.
 */
import { expect, test } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { type CardText, cardIndex, cardStr, deck } from '../base/cards.ts';
import { shuffle } from '../base/chance.ts';
import { best, describe, eval5, fastScore, handName, planDraw } from './rating.ts';

const hand = (cards: string): number[] => cards.split(' ').map(cardIndex);

test('cards can be converted between number and text', () => {
  expect(['2s', 'As', 'Td', 'Ac'].map(cardIndex)).toEqual([0, 12, 34, 51]);
  expect(deck().map(cardStr).map(cardIndex)).toEqual(deck());
});

// Hands and their names, from the lowest to the highest.
const LADDER: [cards: string, name: string][] = [
  ['2s 3h 4d 5c 7s', 'Carte mare 7'],
  ['As Kh Qd Jc 9s', 'Carte mare A'],
  ['2s 2h Ad Kc Qs', 'Pereche de 2'],
  ['Ts Th 4d 3c 2s', 'Pereche de 10'],
  ['3s 3h 2d 2c As', 'Două perechi: 3 și 2'],
  ['Ks Kh 2d 2c 3s', 'Două perechi: K și 2'],
  ['2s 2h 2d Kc As', 'Trei de 2'],
  ['As 2h 3d 4c 5s', 'Chintă până la 5'],
  ['2s 3h 4d 5c 6s', 'Chintă până la 6'],
  ['7s 5s 4s 3s 2s', 'Culoare cu 7'],
  ['2s 2h 2d As Ah', 'Full House: 2 peste A'],
  ['Ks Kh Kd Qs Qh', 'Full House: K peste Q'],
  ['2s 2h 2d 2c 3s', 'Careu de 2'],
  ['Ah 2h 3h 4h 5h', 'Chintă de culoare până la 5'],
  ['9d Td Jd Qd Kd', 'Chintă de culoare până la K'],
  ['Tc Jc Qc Kc Ac', 'Chintă roială'],
];

test('all hands have the right order and name', () => {
  const rated = LADDER.map(([cards]) => eval5(hand(cards)));
  expect(rated.map(handName)).toEqual(LADDER.map(([, name]) => name));
  const scores = rated.map(({ score }) => score);
  expect(scores).toEqual([...scores].sort((a, b) => a - b));
  // A score has six digits in base 13: the category, then up to five ranks, padded with zeros. The
  // straight to the five gives (4 × 13 + 3) × 13⁴, so it ranks just below the straight to the six.
  expect(scores[7]).toBe(1_570_855);
  expect(scores[8]).toBe(1_599_416);
  expect(scores[11]).toBe(2_563_899);
  expect(scores.at(-1)).toBe(3_313_076);
});

test('fastScore and best find the best five of five, six and seven cards', () => {
  const rnd = seeded(6);
  for (let round = 0; round < 12_000; round++) {
    // Two of three rounds use a deck of only 22 cards, in which straights, flushes and full houses
    // are more frequent.
    const cards = shuffle(deck().slice(round % 3 === 0 ? 0 : 30), rnd).slice(0, 5 + (round % 3));
    // Each number is a bit mask that selects cards by position. Seven cards give 128 masks, of
    // which the 21 with exactly five bits set remain.
    const choices = Array.from({ length: 2 ** cards.length }, (_, bits) =>
      cards.filter((_, index) => bits & (1 << index)),
    ).filter(five => five.length === 5);
    const highest = Math.max(...choices.map(five => eval5(five).score));
    expect(fastScore(cards, cards.length)).toBe(highest);
    expect(best(cards).score).toBe(highest);
  }
});

test('if the board is the best hand, the cards of the board are returned', () => {
  const board = hand('Ts Jh Qd Kc As');
  // Either ace in the hand would make an equal straight. `best` tries leaving out positions 0 and
  // 1 first, so the five board cards win the tie and keep their order.
  expect(best([...hand('Ah Ad'), ...board]).cards).toEqual(board);
});

test.each([
  ['', ''],
  ['As', ''],
  ['As Ah', 'Pereche de A'],
  ['4s Th', 'Carte mare 10'],
  ['Ks Kh Kd Qs Qh Jc Jd', 'Full House: K peste Q'],
  ['Ks Kh Kd Qs Qh Qc 2d', 'Full House: K peste Q'],
  ['Ks Kh Qs Qh Jc Jd Td', 'Două perechi: K și Q'],
])('%s is described as "%s"', (cards, text) => {
  expect(describe(cards.split(' ').filter(Boolean) as CardText[])).toBe(text);
});

test.each([
  ['keeps a straight', '2s 3h 4d 5c 6s', []],
  ['keeps only the pair, even with four cards to a flush', '2s 2h 5s 9s Ks', [2, 3, 4]],
  ['keeps three of a kind', '2s 9h 9s 9d Ks', [0, 4]],
  ['keeps two pairs', '2s 2h Ks 9d 9s', [2]],
  ['prefers four cards to a flush to four in sequence', '4h 6h 8s 7h 9h', [2]],
  ['keeps four cards in sequence', '4h 6d 5s 7h Kc', [4]],
  ['counts the ace as the lowest card of a sequence', '2h 3d Ks 4h Ac', [2]],
  ['breaks up a sequence with a gap', '4h 5d 7s 8h Kc', [2, 1, 0]],
  ['keeps the two highest cards', 'Kh Qd 9s 6h 3c', [2, 3, 4]],
  ['keeps only the ace', '2h Ad Js 8h 5c', [2, 3, 4, 0]],
])('recommended exchange: %s', (_, cards, indexes) => {
  // The order of the positions matters too: unless a pair or better is kept, cards to exchange
  // come from the highest rank to the lowest, as in [2, 1, 0] for 7, 5 and 4.
  expect(planDraw(hand(cards))).toEqual(indexes);
});
