import type { Rnd } from '../../logic/base/chance.ts';
import type { SlotTheme } from '../../logic/slots/theme.ts';
import { scripted } from './chance.ts';

/** Reads symbols as they stand on the screen, rows from the top, into a grid by reel. */
export function grid(theme: SlotTheme, picture: string): number[][] {
  const rows = picture.trim().split('\n');
  const cells = rows.map(row =>
    row
      .trim()
      .split(/\s+/)
      .map(id => {
        const place = theme.symbols.findIndex(symbol => symbol.id === id);
        if (place < 0) throw new Error(`${theme.id} has no symbol "${id}"`);
        return place;
      }),
  );
  return cells[0].map((_, reel) => cells.map(row => row[reel]));
}

/** The random numbers with which the reels stop on this picture. */
export function aim(theme: SlotTheme, picture: string): number[] {
  const wild = theme.symbols.findIndex(symbol => symbol.wild);
  return grid(theme, picture).flatMap((column, reel) => {
    const noWild = theme.wildReels && !theme.wildReels.includes(reel);
    const weights = theme.symbols.map(({ weight }, i) => (noWild && i === wild ? 0 : weight));
    return column.map(symbol => drawing(weights, symbol));
  });
}

/** The random number that draws this place from the weights. */
export function drawing(weights: number[], place: number): number {
  const sum = (list: number[]) => list.reduce((total, weight) => total + weight, 0);
  return (sum(weights.slice(0, place)) + weights[place] / 2) / sum(weights);
}

/** One spin after another stops on these pictures; extra numbers may stand between them. */
export const spins = (theme: SlotTheme, ...steps: (string | number)[]): Rnd =>
  scripted(...steps.flatMap(step => (typeof step === 'string' ? aim(theme, step) : [step])));

/** Chance that can be told what comes next; else it goes its own way. */
export function steered(otherwise: Rnd) {
  const coming: number[] = [];
  const rnd: Rnd = () => coming.shift() ?? otherwise();
  return { rnd, next: (...draws: number[]) => void coming.push(...draws) };
}
