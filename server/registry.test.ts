import { expect, test } from 'vitest';
import { namespaces } from './registry.ts';
import * as bettingTables from './tables/casino-namespaces.ts';

test('every namespace of betting tables is registered', () => {
  const registered = Object.values(namespaces);
  const forgotten = Object.entries(bettingTables).filter(([, open]) => !registered.includes(open));
  expect(
    forgotten.map(([name]) => name),
    'Add these functions to server/registry.ts',
  ).toEqual([]);
});
