/*
 * Checks the rules, scoring and computer player of Remi 101 through the engine object. The first
 * tests call the pure helpers on tiles written as names, such as `r5+`. The later ones build a
 * match, usually with `middle`, which overwrites a fresh deal with a fixed position for seat 2,
 * send actions through `Game.act` and compare the changed match, its events or its views. Expected
 * refusals and reasons are the exact Romanian texts, so rewording a message breaks tests here.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { scripted, seeded } from '../../tests/kit/chance.ts';
import { playMatches } from '../../tests/kit/matches.ts';
import { tile, tiles } from '../../tests/kit/rummy.ts';
import type { Remi101 } from './remi101/match.ts';
import { Remi101Engine } from './remi101.ts';

/**
 * These functions are called detached from the engine object, so they can't rely on `this`.
 */
const { Game, meld, pair, findPairs, findMelds, bestPlan, okeyOf, rep } = Remi101Engine;

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

// In these tests, the blue 7 is the joker: its tiles a7 and a7+ are wild. The printed jokers J and
// K count as an ordinary blue 7.
const okey = okeyOf(tile('a6'));

test('the turned-up tile determines the joker', () => {
  // The joker is one number above the turned-up tile in the same colour, and 13 wraps round to 1.
  expect(okey).toEqual({ c: 1, n: 7 });
  expect(okeyOf(tile('r13'))).toEqual({ c: 0, n: 1 });
  expect(tiles('a7 a7+ J r3').map(each => rep(each, okey).w)).toEqual([true, true, false, false]);
  // A wild tile held in hand costs 101, while the printed joker J costs 7 like the tile it
  // replaces.
  expect(tiles('a7 J r3').map(each => Remi101Engine.faceVal(each, okey))).toEqual([101, 7, 3]);
});

// Jokers score as the number they stand for, and the best position wins: with r12 r13 the joker
// becomes 11, giving 11 + 12 + 13 = 36. An ace may follow the king but still counts 1, so joker,
// r13, r1 gives 12 + 13 + 1 = 26. A run can't continue past that ace, and a set can't hold one
// colour twice.
test.each([
  ['r5 a7 a7+', 'set', 15],
  ['r12 r13 a7', 'run', 36, 'a7 r12 r13'],
  ['r1 r13 a7', 'run', 26, 'a7 r13 r1'],
  ['r13 r1 r2', null],
  ['r1 n1 g1', 'set', 3],
  ['J a8 a9', 'run', 24],
  ['r5 r5+ a5', null],
  ['r5 r5+ r6 r7 r8', null],
  ['a7 a7+', null],
])('recognises the tiles %s as %s', (names, kind, pts = 0, order = names) => {
  // A null `kind` makes the whole expected value null. `order` falls back to the given names, so
  // only rows whose tiles get rearranged list it.
  expect(meld(tiles(names), okey)).toEqual(kind && { kind, pts, order: tiles(order) });
});

test.each([
  ['r4 r4+', true],
  ['J K', true],
  ['J a7', true],
  ['a7 a7+', true],
  ['r4 g4', false],
  ['r4 r4+ a7', false],
])('the tiles %s form a pair: %s', (names, is) => {
  expect(pair(tiles(names), okey)).toEqual(is ? { kind: 'pair', order: tiles(names) } : null);
});

test('wild tiles form pairs with the highest single tiles', () => {
  // The natural pair r4 r4+ comes first; the joker then goes to n9 rather than n2, which stays
  // single.
  expect(findPairs(tiles('n2 r4 n9 a7 r4+'), okey)).toEqual([tiles('r4 r4+'), tiles('n9 a7')]);
});

test('finds the most valuable melds, even with duplicate tiles and jokers', () => {
  const best = (names: string) => {
    const { plan, pts, used } = bestPlan(tiles(names), okey);
    expect(plan.every(each => meld(each, okey))).toBe(true);
    // The sizes differ if two melds of the plan share a tile.
    expect(used.size).toBe(plan.flat().length);
    return pts;
  };
  // Splitting at the duplicate five gives 3 + 4 + 5 and 5 + 6 + 7, together 30, whereas the single
  // run from 3 to 7 is worth only 25.
  expect(best('r3 r4 r5 r5+ r6 r7')).toBe(30);
  expect(best('r10 r11 r12 r12+ n12 g12 r13')).toBe(46 + 36);
  expect(best('r10 n10 a7 g2 g5')).toBe(30);
  expect(best('r2 n2 a7')).toBe(0); // the joker is saved for a better meld
  // The third argument names tiles that the plan must leave alone.
  expect(bestPlan(tiles('r3 r4 r5 r6'), okey, new Set(tiles('r3'))).plan).toEqual([
    tiles('r4 r5 r6'),
  ]);
});

test('melds of more than three tiles remain valid without their last one', () => {
  // This generator hides the shared one declared below, so the thirty deals don't depend on which
  // other tests ran before.
  const rnd = seeded(3);
  for (let i = 0; i < 30; i++) {
    const g = Game.newGame(people(2), rnd, {});
    for (const found of findMelds(g.hands[g.first], g.okey)) {
      expect(meld(found, g.okey)).not.toBe(null);
      if (found.length > 3) expect(meld(found.slice(0, -1), g.okey)).not.toBe(null);
    }
  }
});

// ---- a match

const people = (n: number) =>
  Array.from({ length: n }, () => ({ name: 'Ana', bot: false, botLv: 0 }));
const rnd = seeded(1);

test("the turned-up tile isn't dealt, and the remaining tiles form stacks of seven", () => {
  // These random numbers leave the tiles unshuffled, choose the fifth stack and turn up its second
  // tile.
  const still = Array.from({ length: 105 }, () => 0.9999);
  // In order, the numbers pick dealer 1 of 4 (0.3 × 4 = 1.2), feed the shuffle, pick stack index 4
  // of 15 and tile index 1 of 7. That tile is 4 × 7 + 1 = 29. A change in how often or in what
  // order `newGame` asks for random numbers breaks this test.
  const g = Game.newGame(people(4), scripted(0.3, ...still, 4 / 15, 0.2), { points: 5 });
  expect(g).toMatchObject({
    rounds: 5,
    dealer: 1,
    first: 2,
    turn: 2,
    phase: 'play',
    indicator: 29,
  });
  expect(g.okey).toEqual({ c: 2, n: 5 });
  expect(g.hands[2].slice(0, 7)).toEqual([35, 36, 37, 38, 39, 40, 41]);
  expect(g.hands[3].slice(0, 3)).toEqual([42, 43, 44]);
  // The 85 dealt tiles, the 20 in the stacks and the turned-up one add up to 106. As 15 stacks of
  // seven hold only 105, tile 105 is left over and ends up in the last stack.
  expect(g.hands.map(hand => hand.length)).toEqual([21, 21, 22, 21]);
  expect(g.stacks.map(stack => stack.length)).toEqual([7, 7, 6]);
  expect(g.stacks.at(-1)?.at(-1)).toBe(105);
});

/**
 * Creates a match of four players after nine turns. Seat 2 has drawn a tile and now holds the tiles
 * in `hand`.
 */
function middle(hand: string, more: Partial<Remi101> = {}) {
  const g = Game.newGame(people(4), rnd, {});
  // Removes the events of the deal, so that a later `drain` returns only what the test itself
  // caused.
  Game.drain(g);
  const hands = [tiles('r3 g8 a7+'), tiles('r1 r2'), tiles(hand), tiles('r5 g6')];
  const opened: Remi101['opened'] = ['sets', null, 'sets', 'pairs'];
  // Nine turns are past the first round of four players, which keeps its extra doubling out of the
  // scores. `more` comes last to override any default, and is cloned because the match may change
  // the constants that several tests share.
  Object.assign(g, {
    indicator: tile('a6'),
    okey,
    hands,
    opened,
    turn: 2,
    turns: 9,
    ...structuredClone(more),
  });
  return { g, act: (type: string, rest = {}) => Game.act(g, 2, { type, ...rest }, rnd) };
}

const TENS = tiles('r10 n10 g10');
const RUN = tiles('g10+ g11 g12 g13');
/**
 * Three melds are possible: the tens (30), the run (46) and the thirteens (39), 115 in all. Of the
 * rest, g2 extends the run g3 g4 g5 in `TABLE`.
 */
const HAND = 'r10 n10 g10 g10+ g11 g12 g13 r13 a13 n13 n4 n4+ g2 a2';
const PAIRS5 = ['r1 r1+', 'r3 r3+', 'r5 r5+', 'r8 r8+', 'n9 n9+'].map(tiles);
const TABLE = [
  { id: 1, owner: 0, kind: 'run' as const, tiles: tiles('g3 g4 g5') },
  { id: 2, owner: 3, kind: 'pair' as const, tiles: tiles('r5 r5+') },
];
/**
 * Despite its name, this means that no player has opened yet; it overrides the openings set by
 * `middle`.
 */
const closed = { opened: [null, null, null, null] };

test.each<[string, object, object, string]>([
  ['a second draw', {}, { type: 'draw' }, 'Ai tras deja. Așază sau aruncă o piatră.'],
  ['returning a drawn tile', {}, { type: 'untake' }, 'Nu ai luat nicio piatră din cele aruncate.'],
  ['null instead of a tile', {}, { discard: null }, 'Alege piatra pe care o arunci.'],
  [
    'opening with melds and pairs at once',
    closed,
    { melds: [TENS], pairs: [tiles('n4 n4+')] },
    'Deschiderea se face ori cu formații (101 puncte), ori cu perechi (minimum 5), nu amestecat.',
  ],
  [
    'pairs after opening with melds',
    {},
    { pairs: [tiles('n4 n4+')] },
    'Ai deschis cu formații: nu mai poți pune perechi.',
  ],
  [
    'opening with only 76 points',
    closed,
    { melds: [TENS, RUN] },
    'Deschiderea trebuie să aibă cel puțin 101 de puncte (ai 76).',
  ],
  [
    'opening with only one pair',
    closed,
    { pairs: [tiles('n4 n4+')] },
    'Deschiderea cu perechi cere cel puțin 5 perechi (ai 1).',
  ],
  [
    'adding a tile to a pair',
    { table: TABLE },
    { adds: [{ meld: 2, tiles: tiles('a2') }] },
    'La perechi nu se lipește nimic.',
  ],
  [
    'taking a discard without using it',
    { took: tile('a2') },
    { melds: [TENS] },
    'Piatra luată din aruncate trebuie folosită într-o formație chiar acum.',
  ],
  [
    'taking a discard without using it to open',
    { ...closed, took: tile('a2') },
    {},
    'Piatra luată din aruncate trebuie să intre în deschidere (sau o pui înapoi).',
  ],
])('refuses %s and changes nothing', (_, more, action, error) => {
  const { g, act } = middle(HAND, more);
  const before = structuredClone({ ...g, rnd: null });
  // The row's action is spread last, so it can replace both the discard g2 and the type `play`.
  expect(act('play', { discard: tile('g2'), ...action })).toEqual({ ok: false, error });
  expect({ ...g, rnd: null }).toEqual(before);
  expect(() => act('play', { melds: 'toate' })).toThrow(TypeError);
});

test('a taken discard can be returned to the pile of the previous player', () => {
  const { g, act } = middle('r9', { phase: 'draw' });
  g.discards[1] = tiles('n2 n3');
  // Read before acting, because returning the discard draws this tile as a replacement: the turn
  // goes on in the phase `play`, not back to drawing.
  const next = g.stacks[0].at(-1);
  expect(act('draw', { from: 'discard' })).toEqual({ ok: true });
  expect(Game.view(g, 2).took).toBe(tile('n3'));
  expect(Game.view(g, 1).took).toBe(null);
  expect(act('untake')).toEqual({ ok: true });
  expect(g).toMatchObject({ phase: 'play', took: null, hands: { 2: [tile('r9'), next] } });
  expect(g.discards[1]).toEqual(tiles('n2 n3'));
});

test.each([
  ['a7', TABLE, 'a aruncat jokerul'],
  ['g2', TABLE, 'a aruncat o piatră care se putea lipi pe masă'],
  ['r5', TABLE, undefined],
])('discarding %s costs a penalty if it is the joker or fits a meld', (name, table, why) => {
  // The spare n9 keeps the hand from becoming empty, since the discard would otherwise close it.
  // r5 matches the pair on the table, but pairs can't be extended, so it costs nothing.
  const { g, act } = middle(`${name} n9`, { table });
  act('play', { discard: tile(name) });
  expect(g.pen[2]).toBe(why ? 101 : 0);
  const penalty = { t: 'penalty', seat: 2, pts: 101, why };
  expect(Game.drain(g)).toEqual([
    ...(why ? [penalty] : []),
    expect.objectContaining({ t: 'play' }),
  ]);
});

// Seat 0 holds 3 + 8 + 101 = 112. Seat 1 hasn't opened and pays 202 whatever it holds. Seat 3
// opened with pairs, so its 11 points count twice, plus the penalty: 22 + 101 = 123. Closing with
// the joker or with pairs doubles the hand scores but not the penalty: 44 + 101 = 145.
test.each<[string, string, Partial<Remi101>, number[], string]>([
  ['normally', 'n9', { pen: [0, 0, 0, 101] }, [112, 202, -101, 123], 'a închis'],
  ['with the joker', 'a7', { pen: [0, 0, 0, 101] }, [224, 404, -202, 145], 'a închis cu jokerul'],
  [
    'with pairs',
    'n9',
    { opened: ['sets', null, 'pairs', 'pairs'] },
    [224, 404, -202, 44],
    'a închis cu perechi',
  ],
])('scores a hand closed %s', (_, last, more, scores, reason) => {
  const { g, act } = middle(last, more);
  expect(act('play', { discard: tile(last) })).toEqual({ ok: true });
  expect(g.lastRound).toMatchObject({ scores, reason, totals: scores, winner: 2 });
  // The summary stays until the player who began this hand sends `next`.
  expect(g.phase).toBe('summary');
  expect(Game.act(g, g.turn, { type: 'play' }, rnd)).toMatchObject({ error: 'Mâna s-a terminat.' });
  expect(Game.act(g, g.turn, { type: 'next' }, rnd)).toEqual({ ok: true });
  expect(g).toMatchObject({ round: 2, phase: 'play', turn: (g.dealer + 1) % 4, totals: scores });
});

test('opening and closing in the same turn counts double in the first round', () => {
  const close = (turns: number) => {
    const { g, act } = middle('r10 n10 g10 a7', { ...closed, turns, hands: middle('').g.hands });
    g.hands[2] = tiles('r10 n10 g10 a7');
    expect(act('play', { melds: [TENS], discard: tile('a7') })).toEqual({ ok: true });
    return g.lastRound?.scores;
  };
  // Everyone else is unopened and pays 202, doubled for the discarded joker to 404 and doubled
  // again to 808 while `turns` is below the number of players. The tens are worth only 30, yet
  // this opening is accepted, as the play empties the hand.
  expect(close(3)).toEqual([808, 808, -404, 808]);
  expect(close(4)).toEqual([404, 404, -202, 404]);
});

test('a player can open with five pairs; if the tiles run out, only jokers in hand cost points', () => {
  const { g, act } = middle('r9', { ...closed, stacks: [] });
  g.hands[2] = [...PAIRS5.flat(), ...tiles('n1 n5')];
  expect(act('play', { pairs: PAIRS5, discard: tile('n1') })).toEqual({ ok: true });
  expect(g.opened[2]).toBe('pairs');
  expect(Game.act(g, 3, { type: 'draw' }, rnd)).toEqual({ ok: true });
  // Seat 0 pays for its a7+ alone, and the unopened seat 1 pays nothing, unlike when somebody
  // closes.
  expect(g.lastRound).toMatchObject({ winner: null, scores: [101, 0, 0, 0] });
});

test.each([
  [[50, 120, 50, 300], { winner: 0, winners: [0, 2], reason: /^cele mai .* 3 mâini \(50\)$/ }],
  [[7, 7, 7, 7], { draw: true, winners: [0, 1, 2, 3], reason: /^egalitate la puncte$/ }],
])('after the last hand with totals %j, the fewest points win', (totals, { reason, ...end }) => {
  const hands = [[], [], [], []];
  // With empty hands and stacks, the draw ends the third and last hand without adding points, so
  // the given totals decide. In a shared lowest total, `winner` is the lowest seat and `winners`
  // lists all who tie.
  const { g } = middle('', { hands, totals, round: 3, stacks: [], phase: 'draw' });
  expect(Game.view(g, -1).hands).toBe(undefined);
  Game.act(g, 2, { type: 'draw' }, rnd);
  expect(Game.over(g)).toMatchObject({ ...end, reason: expect.stringMatching(reason) });
  expect(Game.view(g, -1).hands).toEqual(hands);
  expect(Game.current(g)).toBe(-1);
});

// ---- the computer player

test('the computer opens as soon as possible and avoids discards that cost a penalty', () => {
  const { g } = middle(HAND, { ...closed, table: TABLE });
  const play = Game.bot(g, 2, rnd);
  // Narrows the action to a play, so that its melds can be read below.
  if (play.type !== 'play') throw new Error(play.type);
  const pts = play.melds.map(group => meld(group, okey)?.pts ?? 0);
  expect(pts.reduce((sum, one) => sum + one)).toBe(30 + 46 + 39);
  expect(play).toMatchObject({ pairs: [], adds: [{ meld: 1, tiles: tiles('g2') }] });
  expect(tiles('n4 n4+ a2')).toContain(play.discard);
});

test('computer players finish whole matches without a refused action', async () => {
  // Here `points` is the number of hands, so each match ends after one.
  const { refused, endings } = await playMatches(Game, 6, { seats: 4, points: 1 });
  expect(refused).toEqual([]);
  expect(endings).toHaveLength(6);
});
