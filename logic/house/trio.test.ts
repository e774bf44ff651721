/*
 * Checks the three-card rules from rating a hand to paying it out. Hands written as text become
 * card indexes, and `opened` puts them straight into a session that awaits a decision, so those
 * outcomes don't depend on a shuffle. Tests that really deal start from an idle session with a
 * seeded generator. Actions change the session and the profile in place, so the tests look at both
 * the reply and the objects passed in.
 */
import { expect, test } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { cardIndex, deck } from '../base/cards.ts';
import { VeskRules } from '../portal/rules.ts';
import { TrioPoker, type TrioSession } from './trio.ts';

const settings = VeskRules.merge({});
const hand = (cards: string): number[] => cards.split(' ').map(cardIndex);
const player = (credit = 1000, level = 20) => ({
  credit,
  level,
  spins: 0,
  played: 0,
  loginClaimed: 0,
  nextBonusAt: 0,
  bestWin: 0,
});
/**
 * Skips `deal`, so the ante and the Pair Plus bet count as already paid and are not taken from the
 * profile's credit.
 */
const opened = (mine: string, his: string, pp = 10): TrioSession => ({
  ...TrioPoker.newSession(),
  phase: 'decide',
  ante: 10,
  pp,
  player: hand(mine),
  dealer: hand(his),
});

test('all hands have the right order and name', () => {
  // Runs from the weakest hand to the strongest. Ace, two, three is the lowest straight because it
  // is scored as three high, and the two pairs of kings differ only in their third card.
  const ladder = [
    ['Js Th 8d', 'Valet mare'],
    ['Ks Ah 2d', 'As mare'],
    ['2s 2h Ad', 'Pereche de 2'],
    ['Ks Kh Qd', 'Pereche de Popă'],
    ['Kd Kc Ad', 'Pereche de Popă'],
    ['2s 3s 5s', 'Culoare'],
    ['As 2h 3d', 'Chintă'],
    ['2s 3h 4d', 'Chintă'],
    ['Qs Kh Ad', 'Chintă'],
    ['2s 2h 2d', 'Trei de un fel'],
    ['As 2s 3s', 'Chintă de culoare'],
    ['Qs Ks As', 'Chintă de culoare cu As'],
  ];
  const rated = ladder.map(([cards]) => TrioPoker.evaluate(hand(cards)));
  expect(rated.map(({ name }) => name)).toEqual(ladder.map(([, name]) => name));
  const scores = rated.map(({ score }) => score);
  // Removing duplicates and sorting changes nothing only if each score is higher than the one
  // before, so a tie between two hands fails too.
  expect(scores).toEqual([...new Set(scores)].sort((a, b) => a - b));
});

test('all hands are as frequent as in a real deck, so Pair Plus returns 97.7 percent', () => {
  const counts = [0, 0, 0, 0, 0, 0];
  for (const a of deck())
    for (let b = a + 1; b < 52; b++)
      for (let c = b + 1; c < 52; c++) counts[TrioPoker.evaluate([a, b, c]).cat]++;
  expect(counts).toEqual([16_440, 3_744, 1_096, 720, 52, 48]);
  const { pp } = TrioPoker.DEF;
  // A hand that pays 0 loses the stake; the others return it on top of the pay: 3,744 × 2 + 1,096
  // × 5 + 720 × 7 + 52 × 31 + 48 × 41 = 21,588 for 22,100 bets.
  const returned = counts.reduce((sum, n, cat) => sum + (pp[cat] && n * (1 + pp[cat])), 0);
  expect(returned / 22_100).toBeCloseTo(0.9768, 4);
});

test.each([
  ['Qs 6h 4d', true],
  ['Qs 6h 3d', false],
  ['Qs 7h 2d', true],
  ['Ks 3h 2d', true],
  ['Js Th 8d', false],
  ['2s 2h 3d', true],
])('%s is worth playing: %s', (cards, worth) => {
  expect(TrioPoker.shouldPlay(TrioPoker.evaluate(hand(cards)))).toBe(worth);
});

// With 10 on each bet, the winning straight returns 2 × 10 + 2 × 10 = 40, a bonus of 10 × 1, and
// 10 + 10 × 6 = 70 from Pair Plus. Bonus and Pair Plus are paid even if the dealer's hand is
// better.
test.each([
  [
    'a straight beats a high card',
    '4s 5h 6d',
    'Qs 3h 2d',
    { outcome: 'win', main: 40, bonus: 10, ppWin: 70 },
  ],
  [
    'a straight loses to a higher one',
    '4s 5h 6d',
    '7s 8h 9d',
    { outcome: 'lose', main: 0, bonus: 10, ppWin: 70 },
  ],
  [
    'the dealer does not qualify with a jack',
    'Qs 6h 4d',
    'Js Th 8d',
    { outcome: 'noqual', main: 30, ppWin: 0 },
  ],
  [
    'equal hands return the stakes',
    'Qs 6h 4d',
    'Qh 6d 4s',
    { outcome: 'push', main: 20, bonus: 0, ppWin: 0 },
  ],
])('the player plays on: %s', (_, mine, his, result) => {
  const { play } = TrioPoker.make({ settings });
  const prof = player();
  const reply = play(opened(mine, his), prof);
  expect(reply).toMatchObject({ ...result, paid: 30, totalBet: 10 });
  expect(reply.win).toBe(reply.main + reply.bonus + reply.ppWin);
  expect(prof.credit).toBe(990 + reply.win);
});

test.each([
  ['a pair', '9s 9h 2d', 10, 20],
  ['a high card', 'Qs 6h 3d', 10, 0],
  ['a pair without Pair Plus', '9s 9h 2d', 0, 0],
])('folding %s returns only the Pair Plus winnings', (_, mine, pp, win) => {
  const { fold } = TrioPoker.make({ settings });
  expect(fold(opened(mine, 'Ks 3h 2d', pp), player())).toMatchObject({ win, paid: 10 + pp });
});

const idle = TrioPoker.newSession();
const open = opened('Qs 6h 4d', 'Ks 3h 2d');
// Dealing requires credit for a later play as well: ante 10 and Pair Plus 5 need 2 × 10 + 5 = 25,
// so 24 is refused although only 15 would be charged. The level's cap applies to the larger of the
// two bets.
test.each([
  ['dealt', 'deal', open, { ante: 10 }, 1000, 20],
  ['bad_bet', 'deal', idle, { ante: 3 }, 1000, 20],
  ['bad_bet', 'deal', idle, { ante: 10, pp: 3 }, 1000, 20],
  ['bad_bet', 'deal', idle, { ante: 10, pp: -10 }, 1000, 20],
  ['bad_bet', 'deal', idle, { ante: { toString: 1 } }, 1000, 20],
  ['bet_cap', 'deal', idle, { ante: 1, pp: 100 }, 1000, 1],
  ['credit', 'deal', idle, { ante: 10, pp: 5 }, 24, 20],
  ['not_dealt', 'fold', idle, {}, 1000, 20],
  ['not_dealt', 'play', idle, {}, 1000, 20],
  ['credit', 'play', open, {}, 9, 20],
] as const)(
  'error "%s" at "%s": rejects the action and changes nothing',
  (code, run, s, request, credit, level) => {
    const rules = TrioPoker.make({ settings, rnd: seeded(1) });
    // The rows share `idle` and `open`, so each case works on a copy; otherwise a change would
    // leak into later cases.
    const [session, prof] = [structuredClone(s), player(credit, level)];
    expect(() => rules[run](session, prof, request)).toThrow(expect.objectContaining({ code }));
    expect([session, prof]).toEqual([s, player(credit, level)]);
  },
);

test("before the decision, the client gets none of the dealer's cards", () => {
  const { deal, view } = TrioPoker.make({ settings, rnd: seeded(4) });
  const s = TrioPoker.newSession();
  // A credit of 20 just covers the ante and a later play, since the unreadable Pair Plus bet
  // counts as 0.
  const shown = [deal(s, player(20), { ante: 10, pp: 'x' }), view(s)];
  for (const reply of shown) expect(Object.keys(reply)).not.toContain('dealer');
  expect(shown[0]).toMatchObject({ pp: 0, credit: 10 });
});

test('payouts are rounded down to whole credits', () => {
  const trio = { ante: [0, 0, 0, 0.25, 4, 5], pp: [0, 1, 4, 1.75, 30, 40] };
  const { play } = TrioPoker.make({ settings: VeskRules.merge({ trio }) });
  // The straight uses the fourth entries: 10 × 0.25 = 2.5 becomes 2, and 10 × 1.75 = 17.5 becomes
  // 17 plus the stake of 10.
  expect(play(opened('4s 5h 6d', 'Qs 3h 2d'), player())).toMatchObject({ bonus: 2, ppWin: 27 });
});
