import { expect, test } from 'vitest';
import { VeskRules } from '../portal/rules.ts';
import type { PortalSettings } from '../portal/settings.ts';
import { BJEngine } from './blackjack.ts';
import { baccaratRows, blackjackRows, rouletteRows } from './config.ts';

test.each([
  ['only an id', {}, { minBet: 10, maxBet: 1000, seats: 5 }],
  ['fractions', { minBet: 2.5, maxBet: 99.9, seats: 5.5 }, { minBet: 2, maxBet: 99, seats: 5 }],
  ['a minimum bet of 0', { minBet: 0 }, { minBet: 0, maxBet: 1000 }],
  ['only a maximum bet', { maxBet: 5 }, { minBet: 5, maxBet: 5 }],
  ['a minimum above the maximum', { minBet: 50, maxBet: 5 }, { minBet: 50, maxBet: 50 }],
])('a table configured with %s gets valid limits', (_, typed, limits) => {
  const tables = [{ id: 'x', ...typed }];
  const settings = VeskRules.merge({
    blackjack: { tables },
    roulette: { tables, usTables: tables },
    baccarat: { tables },
  }) as PortalSettings;
  const { seats, ...bets } = { seats: 5, ...limits };
  const [row] = blackjackRows(settings);
  expect(new BJEngine.Table(row).summary()).toMatchObject({ ...bets, seats });
  for (const row of [...rouletteRows(settings), ...baccaratRows(settings)]) {
    expect(row).toMatchObject({ name: 'Masă', ...bets });
  }
});
