import { readdirSync } from 'node:fs';
import { expect, test } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { createEngine, type Grid } from './engine.ts';
import { winningCounts } from './theme.ts';
import { SLOT_THEMES } from './themes/index.ts';

/** Returns all combinations of these symbols on the five reels of a line. */
const lines = (symbols: number[]): number[][] =>
  [0, 1, 2, 3, 4].reduce<number[][]>(
    done => done.flatMap(line => symbols.map(symbol => [...line, symbol])),
    [[]],
  );

test('SLOT_THEMES contains every theme of the folder', () => {
  const shared = ['index.ts', 'look.ts', 'symbols.ts'];
  const files = readdirSync('logic/slots/themes').filter(file => !shared.includes(file));
  const forgotten = files.filter(file => !SLOT_THEMES[file.replace('.ts', '')]);
  expect(forgotten, 'Add these themes to logic/slots/themes/index.ts').toEqual([]);
});

const reelGames = Object.values(SLOT_THEMES).filter(({ crash }) => !crash);

test.each(reelGames)('$id lists exactly the counts that its reels pay', theme => {
  const { symbols, wildReels = [0, 1, 2, 3, 4] } = theme;
  const engine = createEngine(theme, seeded(1));
  const wild = symbols.findIndex(each => each.wild);
  const listed = symbols.map(winningCounts);
  const won = symbols.map(() => new Set<number>());

  symbols.forEach((symbol, at) => {
    // The other rows don't contain the tested symbol, so that only the middle line and its scatters
    // can win.
    const other = symbols.findIndex((each, i) => i !== at && !each.wild && !each.scatter);
    for (const line of lines([...new Set([at, other, Math.max(0, wild)])])) {
      if (line.some((each, reel) => each === wild && !wildReels.includes(reel))) continue;
      const grid: Grid = line.map(each => [other, each, other]);
      const { wins, scatter } = engine.evaluate(grid, 1, 1);
      for (const { symbol: paid, count } of wins) won[paid].add(count);
      if (symbol.scatter && scatter?.amount) won[at].add(scatter.count);
    }
  });
  expect(listed).toEqual(won.map(counts => [...counts].sort((a, b) => b - a)));
});

test('the cascade game lists runs of three to five symbols as winning', () => {
  const listed = SLOT_THEMES.fruitcrash.symbols.map(winningCounts);
  expect(new Set(listed.map(String))).toEqual(new Set(['5,4,3']));
});
