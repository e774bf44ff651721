/*
 * Tests sic bo, barbut and craps, mostly with dice that are fixed in advance. `faces` turns the
 * wanted dice into random numbers for the game under test, so a row can state the exact credit.
 * The tables of refused bets also check that the stakes and the player's profile stay as they
 * were. The last test checks the balance of credit and bets over 1000 seeded rolls.
 */
import { expect, test } from 'vitest';
import { scripted, seeded } from '../../tests/kit/chance.ts';
import { VeskRules } from '../portal/rules.ts';
import { Barbut, type BarbutReply } from './barbut.ts';
import { Craps } from './craps.ts';
import { SicBo } from './sicbo.ts';

const settings = VeskRules.merge({});
const player = (credit = 1000) => ({
  credit,
  level: 1,
  spins: 0,
  played: 0,
  loginClaimed: 0,
  nextBonusAt: 0,
  bestWin: 0,
});
/**
 * Face 4 becomes 0.5 + 0.01 = 0.51, just inside the fourth sixth of the range from 0 to 1. The
 * 0.01 keeps rounding from moving a value into the sixth below.
 */
const faces = (...dice: number[]) => scripted(...dice.map(face => (face - 1) / 6 + 0.01));

const sicbo = (rnd = faces(3, 3, 3), more = {}) =>
  SicBo.make({ settings: { ...settings, ...more }, rnd });

// The amounts are for a stake of 1 and include it. Only spots that pay 0 are filtered out, so a
// spot that pays without being listed fails the test too.
test.each([
  [[3, 3, 3], { any: 31, tr3: 181, d3: 11, s3: 4, t9: 7 }],
  [[1, 1, 1], { any: 31, tr1: 181, d1: 11, s1: 4 }],
  [[2, 2, 5], { small: 2, odd: 2, t9: 7, d2: 11, s2: 3, s5: 2, c25: 7 }],
  [[6, 5, 6], { big: 2, odd: 2, t17: 61, d6: 11, s5: 2, s6: 3, c56: 7 }],
] as const)('sic bo: %j pays %j', (dice, expected) => {
  const throwOf = [...dice] as [number, number, number];
  const paid = SicBo.KEYS.map(key => [key, SicBo.payout(key, 1, throwOf)] as const);
  expect(Object.fromEntries(paid.filter(([, amount]) => amount > 0))).toEqual(expected);
});

// `constructor` is a name that plain objects inherit, so it must not pass for a spot. Six stakes
// of 1000 exceed the player's credit as well, yet `bet_cap` is expected: the limit on the total
// comes before the credit check.
test.each([
  [{ constructor: 5 }, 'bad_bet'],
  [{ small: -1 }, 'bad_bet'],
  [{ small: 1001 }, 'bet_cap'],
  [{ small: 0.9, foo: 0, big: 'x' }, 'no_bet'],
  [null, 'no_bet'],
  [{ small: 600, big: 600 }, 'credit'],
  [Object.fromEntries(SicBo.KEYS.slice(0, 6).map(key => [key, 1000])), 'bet_cap'],
])('sic bo: rejects %j and changes nothing', (bets, code) => {
  const s = SicBo.newSession();
  const prof = player();
  expect(() => sicbo().roll(s, prof, { bets })).toThrow(expect.objectContaining({ code }));
  expect([s, prof]).toEqual([SicBo.newSession(), player()]);
});

test('sic bo: charges the stakes, pays the winning spots and stores the roll', () => {
  const s = SicBo.newSession();
  const prof = player(130);
  // The stakes count as 10, 100 and 20. `d2` returns 110 and `small` 200, so the credit goes from
  // 130 to 310, and the best win is 310 - 130 = 180.
  const reply = sicbo(faces(2, 2, 5)).roll(s, prof, { bets: { d2: '10', small: 100.7, big: 20 } });
  expect(reply).toMatchObject({ total: 130, win: 310, wins: { d2: 110, small: 200 }, credit: 310 });
  expect(prof.bestWin).toBe(180);
  expect(s.hist).toEqual([[2, 2, 5]]);
});

const barbut = (rnd: () => number, section = {}) =>
  Barbut.make({
    settings: { ...settings, barbut: { ...(settings.barbut as object), ...section } },
    rnd,
  });

// Dice are read in pairs, first the player's, then the house's. In the last two rows, 4 and 1
// decide nothing, so the house throws. A win on 5 credits 9: at a commission of 5 percent, 9.75 is
// cut to whole credits.
test.each([
  ['a winning pair of the player wins', [6, 5], 'win', 9],
  ['a losing pair of the player loses', [1, 2], 'lose', 0],
  ['a losing pair of the house wins', [4, 1, 2, 1], 'win', 9],
  ['a winning pair of the house loses', [4, 1, 5, 5], 'lose', 0],
])('barbut: %s', (_, dice, result, credited) => {
  const s = Barbut.newSession();
  const reply: BarbutReply = barbut(faces(...dice)).play(s, player(), { bet: 5 });
  expect(reply).toMatchObject({ result, credited, seq: { length: dice.length / 2 } });
});

test('barbut: invalid settings are corrected, and a round without a result returns the stake', () => {
  const read = (section: object) => Barbut.cfgOf({ ...settings, barbut: section });
  expect(read({ win: ['6-5', '56', 'x'], lose: ['5 6', 11] })).toMatchObject({
    win: ['65'],
    lose: ['11'],
  });
  expect(read({ win: ['65'], lose: ['56'] })).toMatchObject({ win: Barbut.DEF_WIN });
  expect([50, -5, 'x', {}].map(commission => read({ commission }).commission)).toEqual([
    30, 0, 5, 5,
  ]);
  expect(Barbut.odds(read({}))).toMatchObject({
    pWin: expect.closeTo(0.5),
    rtp: expect.closeTo(0.975),
  });

  const s = Barbut.newSession();
  const prof = player();
  // A constant 0.6 makes each die a 4, and a pair of fours is in neither list. After 400 throws
  // the round ends undecided, and neither a win nor a loss is counted.
  const reply = barbut(() => 0.6, { win: ['66'], lose: ['11'] }).play(s, prof, { bet: 50 });
  expect([reply.result, reply.seq.length, prof.credit, s.wins + s.losses]).toEqual([
    'push',
    400,
    1000,
    0,
  ]);
});

type Table = Record<string, number>;
const craps = (dice: number[], bets: Table, point: number | null, add: Table = {}) => {
  const s = { ...Craps.newSession(), bets: { ...bets }, point };
  const prof = player();
  const game = Craps.make({ settings, rnd: faces(...dice) });
  return { s, prof, reply: () => game.roll(s, prof, { add }), game };
};

// A row gives the dice, the point, the bets, the expected credit and the bets left. In the third
// row, `dont` pays 10, `dontOdds` 5 plus its stake of 6, and `dcome8` 5 plus 5, which makes 31. In
// the row on rounding, 6 on `place5` at 7 to 5 gives 8.4, credited as 8.
test.each([
  [
    'a natural pays the pass line, and place bets are inactive',
    [3, 4],
    null,
    { pass: 10, place6: 12 },
    10,
    { pass: 10, place6: 12 },
  ],
  [
    'rolling the point pays the pass line and its odds bet',
    [3, 3],
    6,
    { pass: 10, passOdds: 30 },
    76,
    { pass: 10 },
  ],
  [
    'a seven after the point loses bets on a number and pays bets against it',
    [3, 4],
    6,
    { pass: 10, place5: 5, come4: 5, dont: 10, dontOdds: 6, dcome8: 5 },
    31,
    { dont: 10 },
  ],
  [
    "a don't pass bet stays on the table after a twelve",
    [6, 6],
    null,
    { dont: 10 },
    0,
    { dont: 10 },
  ],
  ["a don't come bet is returned after a twelve", [6, 6], 5, { dcome: 10 }, 10, {}],
  [
    'a come bet moves to a number whose previous bet was just paid',
    [2, 4],
    8,
    { come: 5, come6: 10 },
    20,
    { come6: 5 },
  ],
  [
    'a hardway bet loses if its sum is rolled without a pair',
    [2, 4],
    8,
    { hard6: 5, hard8: 5 },
    0,
    { hard8: 5 },
  ],
  ['a hardway bet stays on the table after a win', [3, 3], 8, { hard6: 5 }, 45, { hard6: 5 }],
  ['payouts are rounded down', [4, 1], 9, { place5: 6, field: 5, any7: 5 }, 8, { place5: 6 }],
  [
    'one roll settles all proposition bets',
    [1, 1],
    9,
    { c2: 5, anyc: 5, field: 5, c12: 5 },
    155 + 40 + 15,
    {},
  ],
] as [string, number[], number | null, Table, number, Table][])(
  'craps: %s',
  (_, dice, point, bets, credited, left) => {
    const { reply, prof } = craps(dice, bets, point);
    expect(reply()).toMatchObject({ credited, totalBet: 0 });
    expect(prof.credit).toBe(1000 + credited);
    expect(craps(dice, bets, point).reply().bets).toEqual(left);
  },
);

// No dice are scripted, as a refusal must come before the throw. 1001 on the field is within the
// limit of 2000 for one spot, so the credit check is what refuses it.
test.each([
  ['a roll without any bet', null, {}, {}, 'no_bet'],
  ['a bet on a spot that takes no chips', null, {}, { come6: 5 }, 'bad_bet'],
  ['a bet below the minimum', null, {}, { field: 3 }, 'bad_bet'],
  ['a pass line bet after the point is set', 6, {}, { pass: 5 }, 'bad_bet'],
  ['a come bet before the point is set', null, {}, { come: 5 }, 'bad_bet'],
  ['an odds bet without a line bet', 6, {}, { passOdds: 5 }, 'bad_bet'],
  ['an odds bet above the limit', 6, { pass: 10 }, { passOdds: 31 }, 'bet_cap'],
  ['a bet larger than the credit', null, {}, { field: 1001 }, 'credit'],
] as [string, number | null, Table, Table, string][])(
  'craps: rejects %s',
  (_, point, bets, add, code) => {
    const { s, prof, reply } = craps([], bets, point, add);
    expect(reply).toThrow(expect.objectContaining({ code }));
    expect([s.bets, prof]).toEqual([bets, player()]);
  },
);

test('craps: bets above a lowered limit stay in play, but no chips can be added', () => {
  const bets = { pass: 300, place6: 12 };
  const s = { ...Craps.newSession(), bets: { ...bets }, point: 5 };
  const prof = player();
  const lowered = { ...settings, craps: { maxSpot: 100, maxTotal: 200 } };
  const game = Craps.make({ settings: lowered, rnd: faces(4, 4, 3, 2) });
  const refused = expect.objectContaining({ code: 'bet_cap' });
  // The refused roll throws no dice, so 4 and 4 are still next. They leave both bets alone; then 3
  // and 2 hit the point 5 and pay 300 on the pass line.
  expect(() => game.roll(s, prof, { add: { field: 5 } })).toThrow(refused);
  expect(game.roll(s, prof, {})).toMatchObject({ sum: 8, bets, credit: 1000 });
  expect(game.roll(s, prof, {})).toMatchObject({ sum: 5, bets, credit: 1300 });
});

test('craps: returns all bets that may be taken back, and odds bets with their line bet', () => {
  const bets = { pass: 10, passOdds: 20, dont: 5, dontOdds: 4, come6: 5, place8: 6 };
  const { s, prof, game } = craps([], bets, 5);
  // With the point set, `pass` must stay, and so must `come6`. `dont` goes and takes `dontOdds`
  // with it: 5 + 4 = 9.
  expect(game.takedown(s, prof, { keys: ['dont', 'pass', 'come6', '__proto__'] })).toMatchObject({
    taken: { dont: 5, dontOdds: 4 },
    back: 9,
  });
  expect(game.takedown(s, prof, {}).back).toBe(26);
  expect([s.bets, prof.credit]).toEqual([{ pass: 10, come6: 5 }, 1035]);
});

test('craps: in 1000 random rolls, credit and bets change exactly by the results', () => {
  const rnd = seeded(3);
  const game = Craps.make({ settings, rnd });
  const s = Craps.newSession();
  const prof = { ...player(1e6), level: 9 };
  for (let i = 0; i < 1000; i++) {
    const before = prof.credit + Object.values(s.bets).reduce((sum, each) => sum + each, 0);
    const key = Craps.ADDABLE[Math.floor(rnd() * Craps.ADDABLE.length)];
    try {
      const { results } = game.roll(s, prof, { add: { [key]: 5 + Math.floor(rnd() * 20) } });
      // A lost bet costs its stake and a won one adds its winnings; pushes and moves count 0,
      // since their money only changes place.
      const net = results.reduce(
        (all, { res, amt, win = 0 }) => all + (res === 'lose' ? -amt : win),
        0,
      );
      const after = prof.credit + Object.values(s.bets).reduce((sum, each) => sum + each, 0);
      expect(after - before).toBe(net);
    } catch (error) {
      // This also catches a failed `expect` from the block above: its error isn't a `GameError`,
      // so the test still fails.
      expect(error).toBeInstanceOf(Craps.GameError);
    }
  }
});
