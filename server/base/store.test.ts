import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openStore } from './store.ts';

test('`get` uses its own values after `all` ran the same query', () => {
  const folder = mkdtempSync(join(tmpdir(), 'store-'));
  const store = openStore(folder);
  store.run("INSERT INTO facts VALUES ('a', '1')");
  const sql = 'SELECT value FROM facts WHERE name = ?';
  expect(store.all(sql, 'a')).toHaveLength(1);
  expect(store.get(sql, 'b')).toBeUndefined();
  store.close();
  rmSync(folder, { recursive: true });
});
