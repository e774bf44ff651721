import { list, positiveWhole, record } from '../base/input.ts';
import type { TableConfig } from './records.ts';
import { LEAST_SEATS, USUAL } from './rooms.ts';

// Reads the poker tables from a section of the settings. The demo mode doesn't check its settings
// with `readSettings`, so values may be missing, outside their limits or given as text.

/** Returns the tables of a section. None gets more seats than the client can display. */
export function pokerTables(section: string, settings: unknown, mostSeats: number): TableConfig[] {
  const { tables, turnSec } = record(settings);
  return list(tables)
    .map(record)
    .map(row => {
      const sb = positiveWhole(row.sb, Math.min(5, Math.ceil(positiveWhole(row.bb, 10) / 2)));
      const bb = Math.max(sb, positiveWhole(row.bb, 2 * sb));
      const usualBuy = Math.min(20 * bb, positiveWhole(row.maxBuy, 20 * bb));
      const minBuy = Math.max(bb, positiveWhole(row.minBuy, usualBuy));
      return {
        id: String(row.id),
        name: String(row.name || 'Masă'),
        sb,
        bb,
        minBuy,
        maxBuy: Math.max(minBuy, positiveWhole(row.maxBuy, 100 * bb)),
        seats: Math.max(LEAST_SEATS, Math.min(mostSeats, positiveWhole(row.seats, mostSeats))),
        ...tableRules(section, turnSec),
      };
    });
}

/** Returns the configuration that all tables of a section share. */
export const tableRules = (section: string, turnSec: unknown) => ({
  turnMs: positiveWhole(turnSec, USUAL.turnSec) * 1000,
  variant: section === 'draw' ? 'draw' : 'holdem',
});

/** Returns the maximum number of computer players at a table. */
export const botsPerTable = (settings: unknown): number =>
  Math.max(0, Math.floor(Number(record(settings).botsPerTable ?? USUAL.botsPerTable)) || 0);
