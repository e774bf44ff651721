import type { Grid } from './engine.ts';
import type { ReelSession } from './session.ts';
import type { SlotTheme } from './theme.ts';

/**
 * The bonus meter: one symbol fills it, and the points remain stored between spins and visits. A
 * full meter brings free spins on all lines, at the average bet of the spins that filled it.
 */
export function createMeter({ meter, symbols }: SlotTheme, allLines: number) {
  if (!meter?.max) return null;
  const { pts, max, freeSpins } = meter;
  const symbol = symbols.findIndex(each => each.id === meter.sym);

  function fill(s: ReelSession, grid: Grid, lines: number, bet: number) {
    let count = 0;
    for (const column of grid) for (const each of column) if (each === symbol) count++;
    const add = (count * pts * lines) / allLines;
    if (add === 0) return { add, freeSpins: 0, bet: 0 };

    const points = (s.meter ?? 0) + add;
    const stake = (s.meterStake ?? 0) + add * bet;
    const full = points >= max;
    s.meter = full ? points - max : points;
    s.meterStake = full ? (s.meter * stake) / points : stake;
    const average = Math.max(1, Math.round(stake / points));
    return { add, freeSpins: full ? freeSpins : 0, bet: average };
  }

  const shown = (s: ReelSession) => Math.floor(s.meter ?? 0);
  return { fill, shown, max };
}
