import { BaccaratEngine } from '../../logic/casino/baccarat.ts';
import { baccaratRows, rouletteRows } from '../../logic/casino/config.ts';
import { RouletteEngine } from '../../logic/casino/roulette.ts';
import { betNamespace } from './bet-namespace.ts';
import type { GameNamespace, Hub } from './namespace.ts';

/**
 * European and American roulette share this namespace, but each game page lists only its own
 * tables.
 */
export const rouletteNamespace = (hub: Hub): GameNamespace =>
  betNamespace(hub, {
    rows: () => rouletteRows(hub.services.settings.all()),
    open: (row, hooks) => new RouletteEngine.Table(row, hooks),
    pages: ['roulette', 'roulette_us', 'roulettelive'],
    games: ({ variant }) => (variant === 'us' ? ['roulette_us'] : ['roulette', 'roulettelive']),
  });

export const baccaratNamespace = (hub: Hub): GameNamespace =>
  betNamespace(hub, {
    rows: () => baccaratRows(hub.services.settings.all()),
    open: (row, hooks) => new BaccaratEngine.Table(row, hooks),
    games: () => ['baccarat'],
  });
