/*
 * Tests the solitaire functions on small positions whose cards are written as text. `table` clears
 * a dealt game and fills the named piles, after which the tests call the module's functions and
 * look at the piles, score and counters they leave behind. Several tests continue with the same
 * game, so their expected scores build on the earlier moves. The last test passes a game through
 * JSON and checks which stored data is accepted.
 */
import { expect, test } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import {
  bestTarget,
  COLUMNS,
  canDraw,
  canFinish,
  countWin,
  deal,
  drawStock,
  findCard,
  finishStep,
  isComplete,
  legal,
  move,
  type PileCard,
  pileOf,
  readGame,
  readStats,
  type Solitaire,
  win,
} from './solitaire.ts';

/**
 * "_5s" becomes a face-down "5s". An empty text gives no cards, which lets a case name an empty
 * pile.
 */
const open = (cards: string): PileCard[] =>
  cards.split(' ').flatMap(c => (c ? [{ c: c.replace('_', ''), up: !c.includes('_') }] : []));

/** Creates a game with only these cards in its piles; "_" marks a face-down card. */
function table(piles: Record<string, string>, draw = 1): Solitaire {
  // Starting from a real deal fills in the other fields; the piles are then emptied in place.
  const g = deal(draw, seeded(1));
  for (const pile of [g.stock, g.waste, ...g.found, ...g.tab]) pile.length = 0;
  for (const [id, cards] of Object.entries(piles)) pileOf(g, id).push(...open(cards));
  return g;
}

const all = (g: Solitaire): string[] =>
  [g.stock, g.waste, ...g.found, ...g.tab]
    .flat()
    .map(({ c }) => c)
    .sort();

test('deals 52 different cards: seven columns with the last card face up, and 24 cards in the stock', () => {
  const g = deal(3, seeded(4));
  expect(new Set(all(g)).size).toBe(52);
  // Each column becomes a string with 1 for a face-up card, so the third one must read "001". The
  // columns hold 28 cards, which leaves 24 of the 52.
  expect(g.tab.map(column => column.map(({ up }) => (up ? 1 : 0)).join(''))).toEqual(
    COLUMNS.map((_, i) => `${'0'.repeat(i)}1`),
  );
  expect(g.stock).toHaveLength(24);
});

// The last entry is the expected pile, or `undefined` if the card should stay. Where several piles
// fit, the order matters: the two of hearts could also go onto the three of spades, and the king
// has several empty columns but takes the first.
test.each([
  ['an ace goes to a foundation', { t0: 'Ah', t1: '2s' }, 'Ah', 'f0'],
  ['a foundation is preferred to a column', { f1: 'Ah', t0: '2h', t1: '3s' }, '2h', 'f1'],
  ['a sequence goes onto a card of the other colour', { t0: '9s', t1: 'Kd 8h 7s' }, '8h', 't0'],
  ['a king from the waste goes to an empty column', { waste: 'Kh', t3: '' }, 'Kh', 't0'],
  ['a king that is first in its column stays there', { t2: 'Kh Qs' }, 'Kh', undefined],
  ['a king with a card below it goes to an empty column', { t0: '_5s Kh' }, 'Kh', 't1'],
  ["a card on a foundation doesn't move to another foundation", { f0: 'Ah' }, 'Ah', undefined],
  ["a card doesn't go onto its own colour", { t0: '9s', t1: '8c', t2: '2d' }, '8c', undefined],
])('tapping a card: %s', (_, piles, card, target) => {
  const g = table(piles as unknown as Record<string, string>);
  expect(bestTarget(g, findCard(g, card)!)).toBe(target);
});

test('only accessible face-up cards can be picked up, and a foundation accepts only single cards', () => {
  // The ace of hearts and the ace of spades are covered, and the three of clubs is face down. The
  // four of diamonds can be picked up, but takes the three of spades along.
  const g = table({ waste: 'Ah 2h', t0: '_3c 4d 3s', f0: 'As 2s' });
  expect(['Ah', '3c', 'As'].map(card => findCard(g, card))).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
  expect(findCard(g, '4d')).toEqual({ pile: 't0', idx: 1 });
  expect(legal(g, findCard(g, '4d')!, 'f0')).toBe(false);
  expect(legal(g, findCard(g, '3s')!, 'f0')).toBe(true);
  expect(legal(g, findCard(g, '2h')!, 'stock')).toBe(false);
});

test('scores moves: to a foundation 10, from waste to a column 5, turning a card over 5, back from a foundation −15', () => {
  const g = table({ t0: '_5s Ah', t1: '2c', waste: '6h', f3: 'Ad' });
  expect(move(g, findCard(g, 'Ah')!, 'f0')).toEqual({ turned: true });
  // 10 for the foundation and 5 for turning over the five of spades.
  expect(g.score).toBe(15);
  move(g, findCard(g, '5s')!, 't2');
  g.tab[3] = open('7s');
  move(g, findCard(g, '6h')!, 't3');
  // Moving the five between columns added nothing; the six from the waste added 5.
  expect(g.score).toBe(20);
  move(g, findCard(g, 'Ad')!, 't1');
  expect([g.score, g.moves]).toEqual([5, 4]);
  g.tab[4] = open('2s');
  move(g, findCard(g, 'Ah')!, 't4');
  // The score was 5, and 5 − 15 would be negative, so it stops at 0.
  expect(g.score).toBe(0);
});

test('turns over one or three stock cards; restarting the stock costs 100 points, but only when turning one', () => {
  const one = table({ stock: '_2c _3c' }, 1);
  one.score = 40;
  expect([drawStock(one), drawStock(one), drawStock(one)]).toEqual([
    'turned',
    'turned',
    'recycled',
  ]);
  // The penalty would take 40 below zero, so the score ends at 0. Restarting also brings the stock
  // back to its first order.
  expect([one.score, one.stock.map(({ c }) => c), one.passes]).toEqual([0, ['2c', '3c'], 1]);

  const three = table({ stock: '_2c _3c _4c _5c' }, 3);
  three.score = 40;
  drawStock(three);
  // Cards leave the stock from its end, so the last of the three turned ends up on top of the
  // waste.
  expect(three.waste.map(({ c }) => c)).toEqual(['5c', '4c', '3c']);
  drawStock(three);
  drawStock(three);
  expect([three.score, three.stock.map(({ c }) => c)]).toEqual([40, ['2c', '3c', '4c', '5c']]);
  expect(canDraw(table({ t0: 'Ah' }))).toBe(false);
});

test('with all cards face up, the rest is played automatically, lowest card first, and a win adds a time bonus', () => {
  const g = table({ t0: 'Kh Qh Jh', t1: 'Kc', t5: 'Ts' });
  // `last` itself is left out: `upTo('s', 'T')` gives the ace to the nine, so the ten of spades is
  // the next card due.
  const upTo = (suit: string, last: string) =>
    open([...'A23456789TJQK'.split(last)[0]].map(rank => rank + suit).join(' '));
  g.found = [upTo('s', 'T'), upTo('h', 'J'), upTo('c', 'K'), open('Ad 2d')];
  expect(canFinish(g)).toBe(true);
  const homeward: string[] = [];
  for (let step = finishStep(g); step; step = finishStep(g)) {
    // The card must be read before the move takes it off its pile.
    homeward.push(pileOf(g, step.from.pile)[step.from.idx].c);
    move(g, step.from, step.to);
  }
  expect(homeward).toEqual(['Ts', 'Jh', 'Qh', 'Kh', 'Kc']);
  // The foundation for diamonds still ends at the two.
  expect(isComplete(g)).toBe(false);

  const stats = readStats({ best: 90, wins: 'x' });
  for (const [time, bonus] of [
    [60, 11_667],
    [30, 0],
  ]) {
    const done = Object.assign(table({}), { time, score: 100 });
    win(done);
    expect([done.bonus, done.score]).toEqual([bonus, 100 + bonus]);
    // The first win beats the stored 90 with 11,767 points. The second has only 100, so it sets no
    // record score, although its 30 becomes the best time.
    expect(countWin(stats, done)).toBe(bonus > 0);
  }
  expect(stats).toEqual({ best: 11_767, bestTime: 30, wins: 2, games: 0 });
});

test('restores a stored game with its clock stopped, but no damaged or finished one', () => {
  const g = { ...deal(3, seeded(9)), t0: 5, time: 12.5 };
  const kept = JSON.parse(JSON.stringify(g));
  expect(readGame(kept)).toEqual({ ...g, t0: 0 });
  // Each entry spoils one field of an otherwise valid game, so a rejection can be traced to that
  // field.
  for (const damage of [
    { tab: [] },
    { won: true },
    { stock: null },
    { waste: [{ c: 'XX', up: true }] },
    { found: [[], [], [], ['Ah']] },
  ])
    expect(readGame({ ...kept, ...damage })).toBeUndefined();
  expect(readGame(undefined)).toBeUndefined();
});
