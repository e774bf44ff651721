/*
 * Draws and prices the spins of a five-reel, three-row slot. `createEngine` prepares the draws and
 * prize tiers of a theme; the functions it returns keep no grid, so the caller passes it from one
 * to the next. `spin` makes a grid, `expand` may change it in place, and `evaluate` adds up line
 * wins, scatters and the jackpot. `expand` has to run before `evaluate` if the added wilds are to
 * count.
 */
import type { Rnd } from '../base/chance.ts';
import { LINE_COLORS, LINES } from './lines.ts';
import type { SlotTheme } from './theme.ts';
import { weightedDraw } from './weighted-draw.ts';

/**
 * The visible symbols by reel (left to right) and row (top to bottom), as indexes into the theme's
 * `symbols`.
 */
export type Grid = number[][];
export type Cell = [reel: number, row: number];

interface LineWin {
  /** Index of the winning line in `LINES`. */
  line: number;
  /**
   * Number of reels covered from the left, including wilds.
   */
  count: number;
  symbol: number;
  amount: number;
  cells: Cell[];
}

export interface Evaluation {
  total: number;
  wins: LineWin[];
  scatter: { count: number; amount: number; cells: Cell[]; freeSpins: number } | null;
  /**
   * The best tier reached, or null if there is none. Its amount never includes the multiplier.
   */
  jackpot: { name: string; count: number; amount: number; cells: Cell[] } | null;
  mult: number;
}

const REELS = [0, 1, 2, 3, 4];

export function createEngine(theme: SlotTheme, rnd: Rnd = Math.random) {
  const { symbols } = theme;
  // The index is -1 if the theme has no such symbol; the functions below rely on that value
  // matching no cell.
  const wild = symbols.findIndex(symbol => symbol.wild);
  const scatter = symbols.findIndex(symbol => symbol.scatter);
  const jackpot = symbols.findIndex(symbol => symbol.jackpot);
  // Highest threshold first, because `jackpotWin` takes the first tier that is reached. With tiers
  // from 5 and 7, eight symbols satisfy both and must get the one from 7.
  const prizes = Object.entries(theme.jackpots ?? {})
    .map(([from, [name, times]]) => ({ from: Number(from), name, times }))
    .sort((a, b) => b.from - a.from);
  const wildReels = Array.isArray(theme.wildReels) ? theme.wildReels : REELS;
  const expanding = Array.isArray(theme.expandWild) && wild >= 0 ? theme.expandWild : [];

  const any = weightedDraw(
    symbols.map(symbol => symbol.weight),
    rnd,
  );
  // The wild gets weight 0 instead of being left out, so that the drawn positions still match the
  // indexes in `symbols`.
  const noWild = weightedDraw(
    symbols.map((symbol, i) => (i === wild ? 0 : symbol.weight)),
    rnd,
  );

  // Reels are drawn from left to right and each from top to bottom. A held reel is copied without
  // using the random source, and needs `before`; without it, all reels are drawn.
  function spin(before?: Grid | null, held?: readonly boolean[] | null): Grid {
    return REELS.map(reel => {
      if (before && held?.[reel]) return [...before[reel]];
      const draw = wildReels.includes(reel) ? any : noWild;
      return [draw(), draw(), draw()];
    });
  }

  /**
   * Fills each expanding reel that contains a wild completely with wilds. Returns the reels that
   * changed.
   */
  function expand(grid: Grid): number[] {
    // A reel already full of wilds is skipped, as the result lists just the reels that change.
    const grown = expanding.filter(
      reel => grid[reel].includes(wild) && grid[reel].some(symbol => symbol !== wild),
    );
    for (const reel of grown) grid[reel].fill(wild);
    return grown;
  }

  function lineWin(grid: Grid, line: number, stake: number): LineWin | null {
    const rows = LINES[line];
    // A line pays for its first symbol that isn't wild. Only if all five are wild, it pays for the
    // wild itself.
    let symbol = wild;
    let count = 0;
    for (; count < 5; count++) {
      const next = grid[count][rows[count]];
      // Example: wild, wild, wild, A, B. The wilds pass, A becomes the symbol at count 3, and B
      // ends the loop at count 4, so this pays as four A. Without a wild in the theme, `symbol`
      // starts at -1 and the first reel replaces it.
      if (next === wild || next === symbol) continue;
      if (symbol !== wild) break;
      symbol = next;
    }
    // Scatters are paid by `scatterWin` wherever they lie, so they never pay on a line. Jackpot
    // symbols do so only if the theme sets `linePays`.
    if (symbol === scatter || (symbol === jackpot && !symbols[symbol].linePays)) return null;
    const pay = symbols[symbol].pays[count];
    // Written this way to reject a missing entry as well as 0, since comparing undefined with 0
    // gives false.
    if (!(pay > 0)) return null;
    const cells = rows.slice(0, count).map((row, reel): Cell => [reel, row]);
    return { line, count, symbol, amount: pay * stake, cells };
  }

  function find(grid: Grid, symbol: number): Cell[] {
    const cells: Cell[] = [];
    for (const reel of REELS)
      for (let row = 0; row < 3; row++) if (grid[reel][row] === symbol) cells.push([reel, row]);
    return cells;
  }

  function scatterWin(grid: Grid, stake: number): Evaluation['scatter'] {
    if (scatter < 0) return null;
    const cells = find(grid, scatter);
    if (cells.length < 3) return null;
    // Pay and free spins are looked up for at most five scatters, while `count` reports the real
    // number.
    const most = Math.min(cells.length, 5);
    return {
      count: cells.length,
      amount: (symbols[scatter].pays[most] ?? 0) * stake,
      cells,
      freeSpins: theme.freeSpins?.[most] ?? 0,
    };
  }

  function jackpotWin(grid: Grid, stake: number): Evaluation['jackpot'] {
    if (jackpot < 0 || prizes.length === 0) return null;
    const cells = find(grid, jackpot);
    const reached = prizes.find(prize => prize.from <= cells.length);
    if (!reached) return null;
    return { name: reached.name, count: cells.length, amount: reached.times * stake, cells };
  }

  function evaluate(grid: Grid, lines: number, lineBet: number, mult?: number): Evaluation {
    // A multiplier that is omitted or 0 counts as 1.
    const times = mult || 1;
    const wins: LineWin[] = [];
    for (let line = 0; line < lines; line++) {
      const win = lineWin(grid, line, lineBet * times);
      if (win) wins.push(win);
    }
    // Lines pay on the line bet, but scatters and the jackpot on the bet of all lines together: 25
    // lines at 2 make 50.
    const bet = lineBet * lines;
    const scattered = scatterWin(grid, bet * times);
    const prize = jackpotWin(grid, bet); // free-spin multipliers don't apply to jackpots
    const total =
      wins.reduce((sum, win) => sum + win.amount, 0) +
      (scattered?.amount ?? 0) +
      (prize?.amount ?? 0);
    return { total, wins, scatter: scattered, jackpot: prize, mult: times };
  }

  return { spin, expand, evaluate, symbols, LINES, LINE_COLORS };
}

export const VeskEngine = { createEngine, LINES, LINE_COLORS };
