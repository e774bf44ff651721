import { createHash } from 'node:crypto';
import { cpSync, mkdtempSync, readdirSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import Database from 'libsql';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { hash } from '../players.ts';
import { startPortal } from '../portal.ts';
import { migrations } from './migrations.ts';
import { openStore } from './store.ts';

let data: string;
let file: string;
beforeEach(() => {
  data = mkdtempSync(join(tmpdir(), 'schema-'));
  file = join(data, 'portal.db');
});
afterEach(() => rmSync(data, { recursive: true }));

/** Creates a data file with only the first `known` migrations, as an earlier version left it. */
function leave(known: number, more = ''): void {
  const db = new Database(file);
  db.exec(`${migrations.slice(0, known).join('\n')} ${more}`);
  db.close();
}

/**
 * Checksums of all migrations, without comments and white space. Existing data files never run a
 * migration again, so a released one must stay as it is.
 */
const RECORDED = [
  '9dd4add083fc',
  '2c003e7d3f4f',
  '0326e0e95186',
  'ff145abf110e',
  '0841f3b17cfb',
  'a2f503f6ecb6',
  '44397ffc8cdb',
  'f1a50cd3c9df',
];

test('migrations never change after they are released', () => {
  migrations.forEach((sql, i) => {
    const plain = sql.replace(/--.*/g, '').replace(/\s+/g, ' ').trim();
    const checksum = createHash('sha256').update(plain).digest('hex').slice(0, 12);
    const advice = RECORDED[i]
      ? `Migration ${i + 1} has changed, but existing data files don't run it again. Undo the change and add a new migration at the end of the list.`
      : `Add the checksum of the new migration to RECORDED in this file: '${checksum}'`;
    expect(checksum, advice).toBe(RECORDED[i]);
  });
});

test('the data file of an earlier version is upgraded, and can be opened again afterwards', async () => {
  const token = 'a-token-of-before-the-change';
  leave(
    1,
    `INSERT INTO players (id, name, name_key, created_at, last_seen, credit)
       VALUES (7, 'Ana', 'ana', 1, 1, 500);
     INSERT INTO ledger (player, at, kind, amount) VALUES (7, 1, 'start', 500);
     INSERT INTO sessions VALUES ('${hash(token)}', 7, 1);
     INSERT INTO push_devices VALUES ('phone', 7, 'fcm', '{}');`,
  );
  for (const _ of ['changed', 'opened again']) {
    const portal = await startPortal({ port: 0, data });
    const reply = await fetch(`${portal.url}/api/account`, {
      headers: { authorization: `Bearer ${token}` },
    });
    expect(await reply.json()).toMatchObject({
      user: { name: 'Ana', credit: 500 },
      push: { devices: 1 },
    });
    await portal.close();
  }
});

test('the data file of a newer version is refused', () => {
  leave(migrations.length, `PRAGMA user_version = ${migrations.length + 1}`);
  expect(() => openStore(data)).toThrow('newer version');
});

test('a failed migration is not reported as damaged data, and the previous version can still open it', () => {
  leave(migrations.length, `PRAGMA user_version = ${migrations.length}`);
  migrations.push('DROP TABLE ads;', 'UPDATE players SET missing = 1;');
  try {
    expect(() => openStore(data)).toThrow(
      `Migration ${migrations.length} of the database has failed: no such column: missing. The data is unchanged.`,
    );
  } finally {
    migrations.splice(-2);
  }
  // The failed attempt keeps its files locked until the process ends, so the test opens a copy.
  const copy = `${data}-copy`;
  cpSync(data, copy, { recursive: true });
  rmSync(data, { recursive: true });
  data = copy;
  openStore(data).close();
});

test('a damaged data file gives a clear message, and only the owner can read the files', () => {
  writeFileSync(file, 'no data '.repeat(1000));
  expect(() => openStore(data)).toThrow('Replace it with a backup.');
  rmSync(file);
  const store = openStore(data);
  store.saveUrl('http://127.0.0.1');
  for (const name of readdirSync(data)) {
    expect([name, statSync(join(data, name)).mode & 0o777]).toEqual([name, 0o600]);
  }
  store.close();
});
