import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openStore, type Store } from './store.ts';

let folder: string;
let store: Store;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'store-'));
  store = openStore(folder);
});
afterEach(() => {
  store.close();
  rmSync(folder, { recursive: true });
});

test('`get` uses its own values after `all` ran the same query', () => {
  store.run("INSERT INTO facts VALUES ('a', '1')");
  const sql = 'SELECT value FROM facts WHERE name = ?';
  expect(store.all(sql, 'a')).toHaveLength(1);
  expect(store.get(sql, 'b')).toBeUndefined();
});

test('`get` uses its own values after the same query has failed', () => {
  const first = (text: string) => store.get<{ a: number }>("SELECT ? ->> '$.a' AS a", text)?.a;
  expect(first('{"a":1}')).toBe(1);
  expect(() => first('no JSON')).toThrow();
  expect(first('{"a":2}')).toBe(2);
});

test('events of an undone transaction are not sent, earlier and later ones are', async () => {
  const sent: string[] = [];
  const send = (event: string) => store.whenSafe(() => sent.push(event));
  store.run("INSERT INTO facts VALUES ('a', '1')");
  send('before');
  const failing = () =>
    store.atomic(() => {
      store.atomic(() => send('undone'));
      throw new Error('invalid');
    });
  expect(failing).toThrow('invalid');
  send('after');
  await expect.poll(() => sent).toEqual(['before', 'after']);
});

test('deleted data can no longer be read in a copy of the data', async () => {
  const copy = join(folder, 'copy');
  const copied = async () => {
    await store.copy(copy);
    return readFileSync(copy, 'utf8');
  };
  store.run("INSERT INTO facts VALUES ('message', 'Ne vedem la 8')");
  expect(await copied()).toContain('Ne vedem');
  store.run("DELETE FROM facts WHERE name = 'message'");
  expect(await copied()).not.toContain('Ne vedem');
});
