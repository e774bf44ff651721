import type { Rnd } from '../../logic/base/chance.ts';
import type { SlotTheme } from '../../logic/slots/theme.ts';
import { scripted } from './chance.ts';

/** Converts symbols, written in rows as on the screen, to a grid of symbol numbers by reel. */
export function grid(theme: SlotTheme, picture: string): number[][] {
  const rows = picture.trim().split('\n');
  const cells = rows.map(row =>
    row
      .trim()
      .split(/\s+/)
      .map(id => {
        const index = theme.symbols.findIndex(symbol => symbol.id === id);
        if (index < 0) throw new Error(`${theme.id} has no symbol "${id}"`);
        return index;
      }),
  );
  return cells[0].map((_, reel) => cells.map(row => row[reel]));
}

/** Returns the random numbers that make the reels stop at these symbols. */
export function drawsFor(theme: SlotTheme, picture: string): number[] {
  const wild = theme.symbols.findIndex(symbol => symbol.wild);
  return grid(theme, picture).flatMap((column, reel) => {
    const noWild = theme.wildReels && !theme.wildReels.includes(reel);
    const weights = theme.symbols.map(({ weight }, i) => (noWild && i === wild ? 0 : weight));
    return column.map(symbol => drawFor(weights, symbol));
  });
}

/** Returns a random number that selects the entry `index` from a list of weights. */
export function drawFor(weights: number[], index: number): number {
  const sum = (list: number[]) => list.reduce((total, weight) => total + weight, 0);
  return (sum(weights.slice(0, index)) + weights[index] / 2) / sum(weights);
}

/**
 * Returns a random source for several spins with these results. Plain numbers are draws between the
 * spins.
 */
export const spins = (theme: SlotTheme, ...steps: (string | number)[]): Rnd =>
  scripted(...steps.flatMap(step => (typeof step === 'string' ? drawsFor(theme, step) : [step])));

/**
 * Returns a random source whose next numbers the test sets with `next`. After them it continues
 * with `otherwise`.
 */
export function steerable(otherwise: Rnd) {
  const coming: number[] = [];
  const rnd: Rnd = () => coming.shift() ?? otherwise();
  return { rnd, next: (...draws: number[]) => void coming.push(...draws) };
}
