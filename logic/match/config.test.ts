import { expect, test } from 'vitest';
import { demoTables, tableConfig } from './config.ts';

test.each<[string, object, object, object]>([
  ['whist', {}, { seats: 8, short: '1' }, { seats: 6, short: true }],
  ['whist', {}, { seats: 2, short: 'da' }, { seats: 3, short: false }],
  ['bingo', { drawSec: 20 }, { mode: 'plin' }, { seats: 6, cards: 2, drawSec: 8, mode: 'plin' }],
  ['sah', { botLevel: '3', clockMin: 5 }, { seats: 4 }, { seats: 2, botLevel: 3, clockMin: 5 }],
  ['septicaro', {}, { seats: 3 }, { seats: 4 }],
  ['remi', {}, { seats: '3' }, { seats: 3, points: 0, botLevel: 0, mode: 'linie' }],
  ['table_ro', {}, { points: 4 }, { seats: 2, points: 3 }],
  ['s66', {}, { points: '1' }, { seats: 2, points: 1 }],
  ['snooker', {}, { reds: 10 }, { reds: 10 }],
])('%s: reads the table options from %o and %o', (game, section, row, read) => {
  expect(tableConfig(game, section, { id: 'x', stake: 50, ...row }, 2)).toMatchObject({
    id: 'x',
    name: 'Masă · Masa 2',
    seq: 2,
    stake: 50,
    turnMs: 30_000,
    rake: 0,
    ...read,
  });
});

test('demo tables always have computer players, which join after at most four seconds', () => {
  const tables = [{ id: 'a', name: 'Șah' }, { id: 'b' }];
  const demo = (botWaitSec: number) => demoTables('sah', { bots: false, botWaitSec, tables });
  expect(demo(8)).toMatchObject([
    { id: 'a', name: 'Șah · Masa 1', bots: true, botWaitMs: 4000 },
    {},
  ]);
  expect(demo(2)[1].botWaitMs).toBe(2000);
  expect(demoTables('sah', undefined)).toEqual([]);
});
