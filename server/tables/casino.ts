import { BaccaratEngine } from '../../logic/casino/baccarat.ts';
import { RouletteEngine } from '../../logic/casino/roulette.ts';
import { betSpace } from './bets.ts';
import type { Room, Space } from './space.ts';

/** Both wheels share one namespace; each page shows the tables of its own. */
export const rouletteTables = (room: Room): Space =>
  betSpace(room, {
    rows() {
      const { betSec, lateSec, tables, usTables } = room.services.settings.all().roulette;
      const times = {
        betMs: (betSec || 20) * 1000,
        lateMs: Math.min(Math.max(lateSec, 0), 5) * 1000,
      };
      return [
        ...tables.map(row => ({ ...row, ...times, variant: 'eu' })),
        ...usTables.map(row => ({ ...row, ...times, variant: 'us' })),
      ];
    },
    open: (row, hooks) => new RouletteEngine.Table(row, hooks),
    games: ({ variant }) => (variant === 'us' ? ['roulette_us'] : ['roulette', 'roulettelive']),
  });

export const baccaratTables = (room: Room): Space =>
  betSpace(room, {
    rows() {
      const { betSec, tables } = room.services.settings.all().baccarat;
      return tables.map(row => ({ ...row, betMs: (betSec || 15) * 1000 }));
    },
    open: (row, hooks) => new BaccaratEngine.Table(row, hooks),
    games: () => ['baccarat'],
  });
