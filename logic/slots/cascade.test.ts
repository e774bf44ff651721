/*
 * Checks the cascade game with controlled random numbers. Grids are written as rows of symbol ids,
 * and `spins` supplies the draws that produce such a picture. One test calls `find` on a fixed
 * grid; others run a whole `spin` and compare its steps, the session and the profile. As `spin`
 * changes the session and profile it is given, the tests create fresh ones.
 */
import { expect, test } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { drawFor, grid, spins } from '../../tests/kit/reels.ts';
import type { ProfileSnapshot } from '../base/records.ts';
import { VeskRules } from '../portal/rules.ts';
import { cascadeGame } from './cascade.ts';
import { newSession } from './session.ts';
import { SLOT_THEMES } from './themes/index.ts';

const theme = SLOT_THEMES.fruitcrash;

const player = (credit = 1000): ProfileSnapshot => ({
  credit,
  level: 6,
  spins: 0,
  played: 0,
  loginClaimed: 0,
  nextBonusAt: 0,
  bestWin: 0,
});

const game = (rnd = seeded(1)) => cascadeGame({ theme, settings: VeskRules.merge({}), rnd });

/**
 * Each row is the one before it shifted left by one symbol, so no neighbours are equal in a row or
 * a column. Tests replace the first row and can rely on the other four adding no runs.
 */
const calm = [
  'sapte bar clopot pruna lamaie',
  'bar clopot pruna lamaie sapte',
  'clopot pruna lamaie sapte bar',
  'pruna lamaie sapte bar clopot',
  'lamaie sapte bar clopot pruna',
];

test.each([
  ['four equal symbols and another', 'cirese cirese cirese cirese bar', [4]],
  ['three and two equal symbols', 'cirese cirese cirese pepene pepene', [3]],
  ['equal symbols with a gap', 'cirese cirese pepene cirese cirese', []],
  ['five equal symbols', 'cirese cirese cirese cirese cirese', [5]],
])('finds runs of at least three neighbouring equal symbols: %s', (_, row, lengths) => {
  const runs = game().find(grid(theme, [row, ...calm.slice(1)].join('\n')));
  expect(runs.map(run => run.cells.length)).toEqual(lengths);
});

test('a symbol where two runs cross pays in both and is removed once', () => {
  const picture = [
    'cirese bar clopot pruna lamaie',
    'cirese clopot pruna lamaie sapte',
    'cirese cirese cirese cirese cirese',
    'cirese lamaie sapte bar clopot',
    'cirese sapte bar clopot pruna',
  ].join('\n');
  // The first 25 numbers fill the 5 by 5 start grid. Whatever falls afterwards doesn't matter
  // here, so a seeded source supplies it.
  const rest = seeded(4);
  const aimed = spins(theme, picture);
  let drawn = 0;
  const { steps } = game(() => (drawn++ < 25 ? aimed() : rest())).spin(newSession(), player(), {
    bet: 1,
  });
  // Bet 1 on 5 lines is a stake of 5, and five of these symbols pay 5 times that: 25 for the
  // column and 25 for the row.
  expect(steps[0].wins.map(win => [win.count, win.amount])).toEqual([
    [5, 25],
    [5, 25],
  ]);
  // The runs share one cell, hence 5 + 5 - 1 = 9. The first column is emptied and needs five new
  // symbols, the others one each.
  expect(steps[0].removed).toHaveLength(9);
  expect(steps[0].add.map(column => column.length)).toEqual([5, 1, 1, 1, 1]);
});

test('symbols fall down, new ones follow, and each further step pays a higher multiple', () => {
  const drawsOf = (...ids: string[]) =>
    ids.map(id =>
      drawFor(
        theme.symbols.map(symbol => symbol.weight),
        theme.symbols.findIndex(symbol => symbol.id === id),
      ),
    );
  const start = ['cirese cirese cirese pruna lamaie', ...calm.slice(1)].join('\n');
  const three = (id: string) => drawsOf(id, id, id);
  // The runs all lie in the top row, so nothing above them can fall, and each step takes three
  // draws, one for each of the first three columns. The last three symbols differ and end the
  // cascade.
  const draws = [
    ...three('pepene'),
    ...three('pepene'),
    ...three('pepene'),
    ...three('pepene'),
    ...drawsOf('sapte', 'bar', 'diamant'),
  ];
  const [s, p] = [newSession(), player()];
  const reply = game(spins(theme, start, ...draws)).spin(s, p, { bet: 2 });
  expect(reply.steps.map(step => step.mult)).toEqual([1, 2, 3, 5, 5]);
  // Each step pays 0.6 or 1.4 times the bet of 10, times its multiplier.
  expect(reply.steps.map(step => step.total)).toEqual([6, 28, 42, 70, 70]);
  // 6 + 28 + 42 + 70 + 70 = 216 is credited at once, so no win stays pending.
  expect(reply).toMatchObject({ totalBet: 10, credited: 216, win: 0, credit: 1000 - 10 + 216 });
  expect(reply.final).toEqual(
    grid(theme, ['sapte bar diamant pruna lamaie', ...calm.slice(1)].join('\n')),
  );
  expect(game().view(s).grid).toEqual(reply.final);
  expect(p.bestWin).toBe(216);
});

// In the last case, bet 20 on 5 lines makes 100. The level's cap is checked before the credit, so
// 100 must be within it for this message to appear.
test.each([
  [{ bet: 6 }, 1000, 'Miză invalidă.'],
  [{}, 1000, 'Miză invalidă.'],
  [{ bet: 20 }, 4, 'Credit insuficient.'],
])('refuses %o with %i credits and changes nothing', (request, credit, message) => {
  const [s, p] = [newSession(), player(credit)];
  expect(() => game().spin(s, p, request)).toThrow(message);
  expect([s, p]).toEqual([newSession(), player(credit)]);
});

test('a cascade game has no gamble and no pending win', () => {
  const { gamble, half, collect } = game();
  expect(gamble).toThrow('Jocul nu are dublaj.');
  expect(half).toThrow('Jocul nu are dublaj.');
  expect(collect(newSession(), player())).toEqual({ credited: 0, credit: 1000 });
});
