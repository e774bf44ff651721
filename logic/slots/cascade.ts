/*
 * Plays a cascade spin from the bet to the payout. `spin` validates the stake, deducts it, draws a
 * start grid and then alternates between `find`, which looks for runs, and `step`, which prices
 * and removes them and refills the columns. The grid of one step is the input of the next, until
 * no run is left or the step limit is reached. The sum of all steps is paid once at the end, and
 * the session keeps just the final grid, with no pending win.
 */
import { deny, GameError } from '../base/error.ts';
import { record } from '../base/input.ts';
import type { ProfileSnapshot } from '../base/records.ts';
import { maxBet, recordSpin } from '../portal/levels.ts';
import type { Grid } from './engine.ts';
import { lineBets, pay, type ReelSession, type SlotContext } from './session.ts';
import { weightedDraw } from './weighted-draw.ts';

// The cascade game: runs of equal symbols pay and disappear, the symbols above them fall down, and
// new ones from the top may form further runs. One request decides the whole spin and pays it at
// once.

const LINES = 5;
/**
 * Bounds the loop in `spin`, as random refills could go on forming runs. If the limit is reached,
 * the final grid may still contain runs that haven't been paid.
 */
const MOST_STEPS = 61;

type Cell = [column: number, row: number];

interface Run {
  symbol: number;
  cells: Cell[];
}

/**
 * One round of the cascade: the runs found in the previous grid, what they pay and the grid after
 * the refill. `removed` refers to positions before the symbols fall.
 */
export interface CascadeStep {
  mult: number;
  wins: (Run & { count: number; amount: number })[];
  total: number;
  removed: Cell[];
  /** New symbols that fall into each column, from top to bottom. */
  add: number[][];
  grid: Grid;
}

export function cascadeGame({ theme, settings, rnd = Math.random }: SlotContext) {
  const { cols = 5, rows = 5, mults = [1] } = theme.crash ?? {};
  const draw = weightedDraw(
    theme.symbols.map(symbol => symbol.weight),
    rnd,
  );
  const drawMany = (count: number) => {
    const symbols = new Array<number>(count);
    for (let i = 0; i < count; i++) symbols[i] = draw();
    return symbols;
  };
  // One shared tuple per position. `lanes`, the runs and the `removed` set all use these same
  // objects, so a `Set` can recognise a cell by identity; copies of the tuples would break the
  // removal in `step`.
  const cells = Array.from({ length: cols }, (_, column) =>
    Array.from({ length: rows }, (_, row): Cell => [column, row]),
  );
  // Rows come first, then columns, which fixes the order of the runs that `find` returns.
  const lanes = [...cells[0].map((_, row) => cells.map(column => column[row])), ...cells];

  /**
   * Returns all runs of three or more equal symbols, first those in rows, then those in columns.
   */
  function find(grid: Grid): Run[] {
    const runs: Run[] = [];
    for (const lane of lanes) {
      let start = 0;
      let symbol = grid[lane[0][0]][lane[0][1]];
      // Goes one past the end, where -1 differs from any symbol index and so closes a run that
      // reaches the edge. With A A A B B, the change at i = 3 yields a run of 3 - 0 = 3, and the
      // end at i = 5 gives 5 - 3 = 2, which is too short.
      for (let i = 1; i <= lane.length; i++) {
        const next = i < lane.length ? grid[lane[i][0]][lane[i][1]] : -1;
        if (next === symbol) continue;
        if (i - start >= 3) runs.push({ symbol, cells: lane.slice(start, i) });
        start = i;
        symbol = next;
      }
    }
    return runs;
  }

  function step(grid: Grid, runs: Run[], stake: number, mult: number): CascadeStep {
    const wins = runs.map(run => {
      const count = run.cells.length;
      // Runs longer than five pay like five. A length missing from the pay table pays 0, but its
      // cells are still removed.
      const times = theme.symbols[run.symbol].pays[Math.min(count, 5)] ?? 0;
      // Rounded for each run, so that fractional pay factors still give whole credits: 1.4 times a
      // stake of 10 at multiplier 2 is 28.
      const amount = Math.round(times * stake * mult);
      return { symbol: run.symbol, count, cells: run.cells, amount };
    });
    // A cell where two runs cross counts for both but is removed only once.
    const removed = new Set(runs.flatMap(run => run.cells));
    const left = grid.map((column, c) => column.filter((_, row) => !removed.has(cells[c][row])));
    // Refills each column to its full height. The new symbols go on top of those left, which keep
    // their order and thereby fall down.
    const add = left.map(column => drawMany(rows - column.length));
    return {
      mult,
      wins,
      total: wins.reduce((sum, win) => sum + win.amount, 0),
      removed: [...removed],
      add,
      grid: left.map((column, c) => [...add[c], ...column]),
    };
  }

  // Throws before anything is changed, so a refused request leaves the session and profile as they
  // were. A missing bet becomes NaN, which isn't among the allowed bets; a fractional one is
  // rounded down first.
  function readStake(p: ProfileSnapshot, request: unknown) {
    const bet = Math.floor(Number(record(request).bet));
    const totalBet = LINES * bet;
    if (!lineBets(settings).includes(bet)) throw new GameError('bad_bet', 'Miză invalidă.');
    if (totalBet > maxBet(settings, p.level))
      throw new GameError('bet_cap', 'Miza depășește maximul nivelului.');
    if (totalBet > p.credit) throw new GameError('credit', 'Credit insuficient.');
    return { bet, totalBet };
  }

  function spin(s: ReelSession, p: ProfileSnapshot, request?: unknown) {
    const { bet, totalBet } = readStake(p, request);
    p.credit -= totalBet;
    const levelUp = recordSpin(settings, p, totalBet);

    const start = cells.map(column => drawMany(column.length));
    const steps: CascadeStep[] = [];
    let final = start;
    for (let runs = find(start); runs.length > 0 && steps.length < MOST_STEPS; runs = find(final)) {
      // The multiplier rises with the number of earlier steps and stays at the last entry: with
      // [1, 2, 3, 5], the fifth step again uses 5.
      const mult = mults[Math.min(steps.length, mults.length - 1)];
      steps.push(step(final, runs, totalBet, mult));
      final = steps.at(-1)!.grid;
    }

    const total = steps.reduce((sum, each) => sum + each.total, 0);
    pay(p, total);
    s.grid = final;
    s.win = 0;
    s.inFS = false;
    return {
      grid: start,
      start,
      steps,
      final,
      res: { total, wins: [], scatter: null, mult: 1 },
      lines: LINES,
      bet,
      totalBet,
      credited: total,
      win: 0,
      levelUp,
      credit: p.credit,
      hint: null,
    };
  }

  const collect = (_: ReelSession, p: ProfileSnapshot) => ({ credited: 0, credit: p.credit });

  const noGamble = () => deny('no_win', 'Jocul nu are dublaj.');

  // The grid is null until the session has had a spin.
  const view = ({ grid }: ReelSession) => ({ grid: grid ?? null, win: 0, inFS: false, hint: null });

  const limits = { ML: LINES, maxHold: 0, fsMult: 1 };
  return { spin, collect, gamble: noGamble, half: noGamble, view, find, ...limits };
}
