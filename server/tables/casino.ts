import { BaccaratEngine } from '../../logic/casino/baccarat.ts';
import { baccaratRows, rouletteRows } from '../../logic/casino/config.ts';
import { RouletteEngine } from '../../logic/casino/roulette.ts';
import { betSpace } from './bets.ts';
import type { Room, Space } from './space.ts';

/**
 * European and American roulette share this namespace, but each game page lists only its own
 * tables.
 */
export const rouletteTables = (room: Room): Space =>
  betSpace(room, {
    rows: () => rouletteRows(room.services.settings.all()),
    open: (row, hooks) => new RouletteEngine.Table(row, hooks),
    pages: ['roulette', 'roulette_us', 'roulettelive'],
    games: ({ variant }) => (variant === 'us' ? ['roulette_us'] : ['roulette', 'roulettelive']),
  });

export const baccaratTables = (room: Room): Space =>
  betSpace(room, {
    rows: () => baccaratRows(room.services.settings.all()),
    open: (row, hooks) => new BaccaratEngine.Table(row, hooks),
    games: () => ['baccarat'],
  });
