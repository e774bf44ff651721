/*
 * Checks the rummy engine through `RemiEngine`: first the functions that judge and divide tiles,
 * then single turns in prepared matches, and finally the computer player, up to complete matches
 * in each variant. Tiles are written as a colour letter and a number, with `+` for the second copy
 * and `J` and `K` for the jokers. The turn tests build their state with `middle`, send actions for
 * seat 0 through `act`, and then inspect the state, the events from `drain` or a player's `view`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { playMatches } from '../../tests/kit/matches.ts';
import { tile, tiles } from '../../tests/kit/rummy.ts';
import type { Remi } from './remi/match.ts';
import { RemiEngine } from './remi.ts';

const { meld, fits, partition, closingDiscard, bestPlan, forVariant } = RemiEngine;

// The fake clock stands still unless something advances it, so real time can't influence a result.
beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

// A joker scores as the tile it replaces: `r2 J r3 K` is 2 + 3 + 4 + 5 = 14. An ace is worth 1 at
// the start of a run, but 10 after the king or in a set, so `r12 r13 r1` is 12 + 13 + 10 = 35.
test.each([
  ['r1 r2 r3', 'run', 6, 'r1 r2 r3'],
  ['r13 r1 r12', 'run', 35, 'r12 r13 r1'],
  ['r13 r1 r2', null],
  ['r1 r2 r3 r4 r5 r6 r7 r8 r9 r10 r11 r12 r13', 'run', 91],
  ['r1 r2 r3 r4 r5 r6 r7 r8 r9 r10 r11 r12 r13 J', null],
  ['r5 r6 J', 'run', 18, 'r5 r6 J'],
  ['r12 r13 J', 'run', 36, 'J r12 r13'],
  ['r13 r1 J', 'run', 35, 'J r13 r1'],
  ['r2 J r3 K', 'run', 14, 'r2 r3 J K'],
  ['r7 J a7', 'set', 21, 'r7 a7 J'],
  ['J r1 K', 'set', 30, 'r1 J K'],
  ['r1 a1 g1', 'set', 30],
  ['r7 a7 n7 g7 J', null],
  ['r7 r7+ a7', null],
  ['J K', null],
  ['r5 r6', null],
])('recognises the tiles %s as %s', (names, kind, pts = 0, order = names) => {
  // For a refused combination `kind` is null, and so is the whole expected value. Rows without an
  // order expect the tiles as they were given.
  expect(meld(tiles(names))).toEqual(kind && { kind, pts, order: tiles(order) });
});

// With one plain tile, `r7 J K` counts as a set of sevens. Once r8 joins, only a run is possible,
// and the jokers become 9 and 10.
test('adding a tile may turn a set into a run', () => {
  expect(fits(tiles('r7 J K'), tile('r8'))).toEqual(tiles('r7 r8 J K'));
  expect(fits(tiles('r7 a7 n7'), tile('r8'))).toBe(null);
});

// Where several discards would do, the highest plain tile goes: without r2 or without r5 the
// second rack still forms two melds, and r5 is expected. `r3 r4 r5 J` keeps its joker. A lone r9
// can close because an empty rest divides into zero melds.
test.each([
  ['r2 r3 r4 r5 r13 a13 n13 g13', 'r13'],
  ['r2 r3 r4 r5 a13 n13 g13', 'r5'],
  ['r9', 'r9'],
  ['r1 r1+ r2 r3 r12 r13 g5', 'g5'],
  ['r3 r4 r5 J', 'r5'],
  ['r3 r4 n9 n10 a1', null],
])('the discard with which %s can close: %s', (names, discard) => {
  expect(closingDiscard(tiles(names))).toBe(discard && tile(discard));
});

test('divides a rack into melds whenever that is possible', () => {
  const rnd = seeded(4);
  expect(partition([])).toEqual([]);
  expect(partition(tiles('J'))).toBe(null);
  for (let i = 0; i < 200; i++) {
    // A random run with a joker, from the first copy of the tiles, and a random set from the second
    // copy.
    const [c, n, m] = [4, 10, 13].map(size => Math.floor(rnd() * size));
    // The start `n` is at most 9, so `n + k` stays within the 13 tiles of one colour.
    const run = [0, 1, 2, 3].map(k => 13 * c + n + k);
    const set = [0, 1, 2].map(k => 52 + 13 * ((c + k) % 4) + m);
    // The joker replaces each of the four places of the run in turn, so gaps at the ends and in
    // the middle are covered.
    run[i % 4] = 104;
    const rack = [...run, ...set].sort(() => rnd() - 0.5);
    const split = partition(rack);
    // Without a comparator `sort` orders numbers as text, which is enough here because both sides
    // are sorted alike.
    expect(split?.flat().sort()).toEqual([...rack].sort());
    expect(split?.every(meld)).toBe(true);
  }
});

// ---- matches

const people = (n: number) =>
  Array.from({ length: n }, () => ({ name: 'Ana', bot: false, botLv: 0 }));
/**
 * The tests below share this generator, so what one of them draws depends on the tests that ran
 * before it.
 */
const rnd = seeded(1);

/** Creates a match in which seat 0 has drawn a tile and now holds the tiles in `hand`. */
function middle(hand: string, more: Partial<Remi> = {}, variant = 'remi') {
  const { Game } = forVariant(variant);
  const g = Game.newGame(people(2), rnd, {});
  // Throws away the events of the deal, so that a later `drain` returns only what the test itself
  // caused.
  Game.drain(g);
  const hands = [tiles(hand), tiles('r1')];
  // Numbers 60 to 99 belong to the second copy of the tiles, so the deck holds no joker and
  // doesn't duplicate the first copies in the hands.
  const rest = Array.from({ length: 40 }, (_, i) => 60 + i).filter(t => !hands[0].includes(t));
  Object.assign(g, { hands, deck: rest, ...more });
  return { Game, g, act: (type: string, rest = {}) => Game.act(g, 0, { type, ...rest }, rnd) };
}

// All 106 tiles are either dealt or in the deck: with 3 players 15 + 14 + 14 = 43 are dealt, which
// leaves 63.
test.each([
  [2, 77],
  [3, 63],
  [4, 49],
])('with %i players, %i tiles are left to draw, and seat 0 gets an extra tile', (n, left) => {
  const g = RemiEngine.Game.newGame(people(n), rnd, {});
  expect(g.hands.map(hand => hand.length)).toEqual([15, 14, 14, 14].slice(0, n));
  expect(new Set([...g.hands.flat(), ...g.deck]).size).toBe(106);
  expect(g.deck).toHaveLength(left);
  // Right after the deal the turn lasts twice the configured time.
  expect(RemiEngine.Game.turnMs?.(g, { turnMs: 40_000 })).toBe(80_000);
});

/**
 * The two melds are worth 30 + 18 = 48 points, just above the 45 needed to open; the first alone
 * isn't enough.
 */
const OPEN = [tiles('r10 a10 n10'), tiles('r5 r6 r7')];
const HAND = 'r10 a10 n10 r5 r6 r7 g1 g4 a9';
const TABLE = [{ id: 7, owner: 1, tiles: tiles('g2 g3 J') }];

test.each<[string, object, object, string]>([
  ['a second draw', {}, { type: 'draw' }, 'Ai tras deja. Așază sau aruncă o piesă.'],
  ['playing before drawing', { phase: 'draw' }, { type: 'play' }, 'Trage întâi o piesă.'],
  ['null instead of a tile', {}, { type: 'play', discard: null }, 'Alege piesa pe care o arunci.'],
  ["tiles that the player doesn't have", {}, { melds: [tiles('g9 g10 g11')] }, 'Piesă invalidă.'],
  ['using a tile twice', {}, { melds: [OPEN[0], OPEN[0]] }, 'Piesă invalidă.'],
  ['a string instead of melds', {}, { melds: 'toate' }, 'Piesă invalidă.'],
  ['a melded discard', {}, { melds: OPEN, discard: tile('r10') }, 'Alege piesa pe care o arunci.'],
  [
    'tiles that form no meld',
    {},
    { melds: [tiles('r10 a10')] },
    'Formație greșită: 2 piese care nu se potrivesc.',
  ],
  [
    'opening with less than 45 points',
    {},
    { melds: [OPEN[0]] },
    'Prima etalare trebuie să aibă cel puțin 45 de puncte (ai 30).',
  ],
  [
    'adding to a meld on the table before opening',
    { table: TABLE },
    { adds: [{ meld: 7, tiles: tiles('g4') }] },
    'Poți adăuga la formațiile de pe masă doar după ce ai etalat.',
  ],
  [
    "adding to a meld that doesn't exist",
    { opened: [true, false] },
    { adds: [{ meld: 3, tiles: tiles('g4') }] },
    'Formația de pe masă nu mai există.',
  ],
  [
    "adding a tile that doesn't fit",
    { opened: [true, false], table: TABLE },
    { adds: [{ meld: 7, tiles: tiles('r10') }] },
    'Piesele nu se potrivesc la acea formație.',
  ],
  [
    'taking a discard without using it',
    { took: tile('g4'), taken: tiles('g4') },
    { melds: OPEN },
    'Piesa luată din cele aruncate trebuie folosită într-o formație.',
  ],
  ['closing outside "tabla"', {}, { type: 'close' }, 'Acțiune necunoscută.'],
])('refuses %s and changes nothing', (_, more, action, error) => {
  const { g, act } = middle(HAND, more);
  const before = structuredClone(g);
  // Each case overrides parts of a plain `play` that discards a9, and may even replace its type,
  // as `{ type: 'draw' }` does.
  expect(act('play', { discard: tile('a9'), ...action })).toEqual({ ok: false, error });
  // Comparing with the copy ensures that a turn refused halfway leaves no trace, such as tiles
  // already taken from the hand.
  expect(g).toEqual(before);
});

test('a turn can open, add two tiles to one meld and discard; tile numbers may be strings', () => {
  const { Game, g, act } = middle(HAND, { table: TABLE });
  const adds = ['g4', 'g1'].map(name => ({ meld: '7', tiles: tiles(name).map(String) }));
  expect(act('play', { melds: OPEN, adds, discard: `${tile('a9')}` })).toEqual({ ok: true });
  // The added tiles push the joker along: it stood for g4 at first, and stands for g5 once g4 and
  // g1 are there. New melds go after the existing one.
  expect(g.table).toEqual([
    { id: 7, owner: 1, tiles: tiles('g1 g2 g3 g4 J') },
    { id: 1, owner: 0, tiles: OPEN[0] },
    { id: 2, owner: 0, tiles: OPEN[1] },
  ]);
  // `pts` counts only the melds that open, not the tiles added to meld 7.
  expect(Game.drain(g)).toEqual([
    { t: 'play', seat: 0, melds: 2, adds: 2, discard: tile('a9'), opened: true, pts: 48 },
  ]);
  // Six tiles are melded, two added and one discarded, so the hand of nine is empty and seat 0
  // wins.
  expect(Game.over(g)).toEqual({ winner: 0, mult: 1, reason: 'închis' });
  expect(act('draw')).toEqual({ ok: false, error: 'Partida s-a terminat.' });
});

test('in "cob", a player takes a discard with all newer ones, and can put them back in the same order', () => {
  const row = tiles('a1 a2 a3 a4 a5');
  const { Game, g, act } = middle('r5 r6', { phase: 'draw', discard: [...row] }, 'cob');
  expect(act('draw', { from: 'discard', idx: 5 })).toMatchObject({ ok: false });
  // A fractional index is cut to 2, which takes a3 and the two newer tiles. Index 5 is refused
  // because the row ends at 4.
  expect(act('draw', { from: 'discard', idx: 2.9 })).toEqual({ ok: true });
  expect(Game.view(g, 0)).toMatchObject({ took: tile('a3'), taken: tiles('a3 a4 a5') });
  expect(Game.view(g, 1)).toMatchObject({ took: null, taken: null, discards: tiles('a1 a2') });
  // Has to be read before `untake`, which draws this tile from the end of the deck in place of the
  // returned ones.
  const next = g.deck.at(-1);
  expect(act('untake')).toEqual({ ok: true });
  expect(g.discard).toEqual(row);
  expect(g.hands[0]).toEqual([...tiles('r5 r6'), next]);
  expect(g.phase).toBe('play');
});

test('in "tabla", no melds are put on the table, and a player closes when all tiles form melds', () => {
  const { Game, g, act } = middle('r5 r6 r7 a9 n9 J g2', {}, 'tabla');
  expect(act('play', { melds: [tiles('r5 r6 r7')], discard: tile('g2') })).toMatchObject({
    error: expect.stringMatching(/^La Remi pe tablă nu se coboară/),
  });
  // Without r5, the tiles r6, r7 and g2 can't all find a place in melds, even with the joker.
  expect(act('close', { discard: tile('r5') })).toMatchObject({
    error: expect.stringMatching(/^Nu poți închide/),
  });
  expect(Game.bot(g, 0, rnd)).toEqual({ type: 'close', discard: tile('g2') });
  expect(act('close', { discard: tile('g2') })).toEqual({ ok: true });
  expect(Game.view(g, 1).closed).toEqual({
    seat: 0,
    melds: [tiles('r5 r6 r7'), tiles('a9 n9 J')],
  });
});

// The lower total wins, and seat 0 wins the tie of 9 to 9. In "remi" tiles count even if they form
// a meld, so 2 + 3 + 4 + 25 = 34 loses to 18. In "tabla" only tiles outside melds count: with the
// joker in the run, a1 leaves 10 against 26.
test.each([
  ['remi', 'r2 r3 r4 J', 'r9 r9+', 1],
  ['remi', 'r2 a3 n4', 'g9', 0],
  ['tabla', 'r11 r12 r13', 'r2', 0],
  ['tabla', 'r11 r12 r13 J a1', 'r9 a12 n5', 0],
])('without tiles left in "%s", points decide: %s against %s', (variant, mine, theirs, winner) => {
  const hands = [tiles(`${mine} n13`), tiles(theirs)];
  const { Game, g, act } = middle('', { hands, deck: [] }, variant);
  expect(act('play', { discard: tile('n13') })).toEqual({ ok: true });
  expect(Game.over(g)).toEqual({ winner, mult: 1, reason: 'pachet terminat' });
});

test("players' tiles stay hidden until the match is over", () => {
  const { Game, g } = middle('r5 J');
  expect(Game.view(g, -1)).toMatchObject({ hand: null, counts: [2, 1] });
  // 104 is the number of the joker in seat 0's hand, so these digits would reveal the hand
  // wherever it was nested in the view.
  expect(JSON.stringify(Game.view(g, 1))).not.toContain('104');
  expect(Game.view(g, -1).hands).toBe(undefined);
  g.over = { winner: 0 };
  expect(Game.view(g, -1)).toMatchObject({ hands: [tiles('r5 J'), tiles('r1')], points: [30, 10] });
});

// ---- the computer player

test('the computer takes a discard only if it can use it in the same turn, and keeps a tile to discard', () => {
  const draws = (hand: string, top: string) => {
    const { Game, g } = middle(hand, { phase: 'draw', discard: tiles(top) });
    return Game.bot(g, 0, rnd);
  };
  // With n10 the set and the run make 30 + 35 = 65 points, enough to open. In the next case they
  // make only 30 + 9 = 39, so the discard would be stuck.
  expect(draws('r10 a10 r12 r13 r1 g2', 'n10')).toEqual({ type: 'draw', from: 'discard' });
  expect(draws('r10 a10 r2 r3 r4 g2', 'n10')).toEqual({ type: 'draw', from: 'deck' });

  // Both sets together would leave no tile to discard, and either one alone, worth 30 or 33, is
  // too little to open. So nothing is melded, although `bestPlan` finds a use for all six tiles.
  const { Game, g } = middle('r10 a10 n10 r11 a11 n11');
  expect(Game.bot(g, 0, rnd)).toMatchObject({ type: 'play', melds: [], adds: [] });
  expect(bestPlan(g.hands[0]).used.size).toBe(6);
});

test.each(['remi', 'tabla', 'cob', 'ro'])('computer players finish "%s" matches', async variant => {
  const { refused, endings, balance } = await playMatches(forVariant(variant).Game, 12, {
    seats: 3,
  });
  expect(refused).toEqual([]);
  const won = endings.filter(({ winner }) => winner === 0).length;
  // Each match costs seat 0 a stake of 100, and a win pays the stakes of all three seats: 5 wins
  // in 12 matches would give 1500 − 1200 = 300.
  expect(balance).toBe(300 * won - 100 * endings.length);
});
