/*
 * Checks the five-reel engine against themes from the real list, so the expected amounts depend on
 * their pay tables. Most tests write a grid as three rows of symbol ids and pass it to `evaluate`;
 * the others call `spin` and `expand` with scripted or seeded random numbers. Amounts are written
 * as products where possible, to show whether the line bet or the total bet is multiplied.
 */
import { expect, test } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { grid, spins } from '../../tests/kit/reels.ts';
import { createEngine } from './engine.ts';
import { SLOT_THEMES } from './themes/index.ts';

const { dacii, ferma, fructe, pirati, sapte } = SLOT_THEMES;

const lineWins = (theme: typeof dacii, middle: string) => {
  const fill = theme === pirati ? 'rum claw cannon swords parrot' : 'sica cupa draco sica cupa';
  const picture = `${fill}\n${middle}\n${fill.split(' ').reverse().join(' ')}`;
  return createEngine(theme).evaluate(grid(theme, picture), 1, 2).wins;
};

// The amounts include the line bet of 2: three `lup` pay 18 x 2 = 36. In the third case the wilds
// take the value of `sica`, so the count is 3 + 1 = 4, and `cupa` ends the line.
test.each([
  ['three equal symbols from the left pay', dacii, 'lup lup lup sica lup', 'lup', 3, 36],
  ['wilds count as the first other symbol', dacii, 'decebal lup decebal lup sica', 'lup', 4, 150],
  ['leading wilds never pay as wilds', dacii, 'decebal decebal decebal sica cupa', 'sica', 4, 40],
  ['five wilds pay as wilds', dacii, 'decebal decebal decebal decebal decebal', 'decebal', 5, 2000],
  ['two equal symbols pay if the pay table says so', pirati, 'rum rum claw rum rum', 'rum', 2, 6],
])('line win: %s', (_, theme, middle, id, count, amount) => {
  const [win, ...more] = lineWins(theme, middle);
  expect(more).toEqual([]);
  expect(theme.symbols[win.symbol].id).toBe(id);
  expect(win).toMatchObject({ line: 0, count, amount });
  expect(win.cells).toEqual(Array.from({ length: count }, (__, reel) => [reel, 1]));
});

// In the second case the scatter is the first symbol that isn't wild, so the line counts as a
// scatter line and pays nothing, in spite of its three wilds.
test.each([
  ["equal symbols that don't begin on the first reel", 'sica lup lup lup lup'],
  ['wilds before a scatter', 'decebal decebal decebal soare lup'],
  ['five scatters on a line', 'soare soare soare soare soare'],
])('no line win: %s', (_, middle) => {
  expect(lineWins(dacii, middle)).toEqual([]);
});

test('each line pays separately, in the order of the lines', () => {
  const engine = createEngine(dacii);
  const all = grid(dacii, 'lup lup lup lup lup\nlup lup lup lup lup\nlup lup lup lup lup');
  const { wins, total } = engine.evaluate(all, 9, 5, 2);
  expect(wins.map(win => win.line)).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8]);
  // Nine lines, each paying 300 times the line bet of 5, doubled by the multiplier: 27,000.
  expect(total).toBe(9 * 300 * 5 * 2);
  expect(wins[3].cells).toEqual([
    [0, 0],
    [1, 1],
    [2, 2],
    [3, 1],
    [4, 0],
  ]);
});

test('three scatters anywhere pay and bring free spins, two bring nothing', () => {
  const engine = createEngine(dacii);
  const three = 'soare cupa lup sica draco\nlup soare sica cupa lup\nsica draco cupa lup soare';
  // Scatters pay on the total bet, 9 x 2 = 18. Three of them pay double that, and the multiplier
  // of 2 makes it 72.
  const { scatter } = engine.evaluate(grid(dacii, three), 9, 2, 2);
  expect(scatter).toEqual({
    count: 3,
    amount: 2 * 18 * 2,
    freeSpins: 10,
    cells: [
      [0, 0],
      [1, 1],
      [4, 2],
    ],
  });
  const two = three.replace('draco cupa lup soare', 'draco cupa lup sica');
  expect(engine.evaluate(grid(dacii, two), 9, 2).scatter).toBeNull();

  // Seven scatters pay like five, 200 times the total bet of 9, but the reported count stays 7.
  const seven = `soare soare soare soare soare\nsoare soare lup sica cupa\nsica draco cupa lup sica`;
  expect(engine.evaluate(grid(dacii, seven), 9, 1).scatter).toMatchObject({
    count: 7,
    amount: 200 * 9,
  });
});

/**
 * Builds a grid with the given number of jackpot symbols, filled row by row from the top left. The
 * remaining cells cycle through seven other symbols, so they can't add to the count.
 */
const farm = (eggs: number) => {
  const cells = Array.from({ length: 15 }, (_, i) =>
    i < eggs ? 'cos' : ['porc', 'mar', 'floare', 'porumb', 'tractor', 'cocos', 'potcoava'][i % 7],
  );
  return [cells.slice(0, 5), cells.slice(5, 10), cells.slice(10)]
    .map(row => row.join(' '))
    .join('\n');
};

test.each([
  [4, null],
  [5, { name: 'MINI', amount: 10 * 50 }],
  [7, { name: 'MAJOR', amount: 100 * 50 }],
  [9, { name: 'GRAND', amount: 500 * 50 }],
])('%i jackpot symbols win the listed jackpot, if any, without a multiplier', (eggs, prize) => {
  // The total bet is 25 x 2 = 50. The multiplier of 5 is passed to show that it leaves the prize
  // unchanged: five symbols win 10 x 50 = 500, not 2500.
  const { jackpot } = createEngine(ferma).evaluate(grid(ferma, farm(eggs)), 25, 2, 5);
  if (prize) expect(jackpot).toMatchObject({ ...prize, count: eggs });
  else expect(jackpot).toBeNull();
});

test('five sevens on a line win both the line and the jackpot', () => {
  const picture = 'bar para mar bar para\nsapte sapte sapte sapte sapte\nmar bar para mar bar';
  const { wins, jackpot, total } = createEngine(sapte).evaluate(grid(sapte, picture), 1, 1);
  expect(wins).toHaveLength(1);
  expect(jackpot).toMatchObject({ name: 'MINI', amount: 30 });
  // The line pays on the line bet and the jackpot on the total bet; with a single line at bet 1
  // both are 1.
  expect(total).toBe(2500 + 30);
});

test('a wild on an expanding reel replaces all symbols of that reel', () => {
  const picture = 'porc vaca stea mar porc\nmar vaca vaca porc mar\nporc vaca mar floare porumb';
  const engine = createEngine(ferma, spins(ferma, picture));
  const fallen = engine.spin();
  expect(fallen).toEqual(grid(ferma, picture));
  expect(engine.expand(fallen)).toEqual([2]); // reel 1 was already full of wilds
  expect(fallen[2]).toEqual(fallen[1]);
});

test('held reels keep their symbols and use no random numbers', () => {
  const first = 'lup cupa sica lup draco\nsica lup cupa draco lup\ncupa draco lup sica cupa';
  const engine = createEngine(dacii, seeded(3));
  const before = grid(dacii, first);
  const held = [false, true, false, false, true];
  const next = engine.spin(before, held);
  expect([next[1], next[4]]).toEqual([before[1], before[4]]);
  // The held reel must be a copy, as `expand` writes into the grid it gets and would otherwise
  // change the earlier one too.
  expect(next[1]).not.toBe(before[1]);

  // The same seed without held reels gives the same symbols, but on reels 0, 1 and 2. This shows
  // that the held reels 1 and 4 didn't advance the random numbers.
  const free = createEngine(dacii, seeded(3)).spin();
  expect([next[0], next[2], next[3]]).toEqual([free[0], free[1], free[2]]);
});

test('wilds appear only on the reels that the theme allows', () => {
  const engine = createEngine(fructe, seeded(5));
  const wild = fructe.symbols.findIndex(symbol => symbol.wild);
  const seen = new Set<number>();
  // Enough spins for a wild to turn up on each allowed reel, since the test also fails if one of
  // them never shows any.
  for (let i = 0; i < 2000; i++)
    engine.spin().forEach((column, reel) => {
      if (column.includes(wild)) seen.add(reel);
    });
  expect([...seen].sort()).toEqual([1, 2, 3]);
});
