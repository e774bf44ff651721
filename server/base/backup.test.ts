import { spawnSync } from 'node:child_process';
import {
  cpSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setImmediate as turn } from 'node:timers/promises';
import { expect, test, vi } from 'vitest';
import { newClient } from '../../tests/kit/client.ts';
import { eventually } from '../../tests/kit/eventually.ts';
import { openPortal } from '../../tests/kit/portal.ts';
import { startPortal } from '../portal.ts';
import { keepBackup } from './backup.ts';
import { openStore } from './store.ts';

test('a portal can start from the backup made by a running one', async () => {
  const portal = await openPortal();
  const backup = join(portal.data, 'backup');
  const isThere = () => expect(existsSync(join(backup, 'portal.db'))).toBe(true);
  await eventually(isThere);
  const ana = await newClient(portal.url);
  await ana.post('/api/slot/fructe/spin', { lines: 1, bet: 1 });
  writeFileSync(join(portal.data, 'settings.json'), '{ "startCredit": 1234 }');
  rmSync(backup, { recursive: true });
  await eventually(isThere);

  const data = mkdtempSync(join(tmpdir(), 'backup-'));
  cpSync(backup, data, { recursive: true });
  const other = await startPortal({ port: 0, data });
  const authorization = `Bearer ${ana.token}`;
  const reply = await fetch(`${other.url}/api/me`, { headers: { authorization } });
  const { user, settings } = await reply.json();
  expect(user).toEqual((await ana.get('/api/me')).user);
  expect(settings.startCredit).toBe(1234);
  await other.close();
  rmSync(data, { recursive: true });
  await portal.close();
});

test("a file that can't be read doesn't stop the backup", async () => {
  const log = vi.spyOn(console, 'error').mockReturnValue();
  const folder = mkdtempSync(join(tmpdir(), 'backup-'));
  const store = openStore(folder);
  // A folder can't be copied like a file, even by an administrator.
  mkdirSync(join(folder, 'players.json'));
  writeFileSync(join(folder, 'settings.json'), '{}');
  mkdirSync(join(folder, 'backup'));
  for (const name of ['players.json', 'ads.json']) writeFileSync(join(folder, 'backup', name), '');
  const backup = keepBackup(folder, store);
  // The earlier copy is kept, because without the file, the restored portal would lift all bans.
  await eventually(() =>
    expect(readdirSync(join(folder, 'backup'))).toEqual([
      'players.json',
      'portal.db',
      'settings.json',
    ]),
  );
  expect(log.mock.lastCall?.[0]).toMatch("The backup doesn't contain the current players.json");
  log.mockRestore();
  await backup.close();
  store.close();
  rmSync(folder, { recursive: true });
});

test('changes during a backup damage neither the data nor the copy', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'copy-'));
  const store = openStore(folder);
  const write = (size: number) =>
    store.run('INSERT INTO facts VALUES (hex(randomblob(9)), hex(randomblob(?)))', size);
  for (let i = 0; i < 100; i++) write(200_000);

  const copied = join(folder, 'copy');
  let copying = true;
  const copy = store.copy(copied).finally(() => {
    copying = false;
  });
  let later = 0;
  for (; copying; later++) {
    write(5000);
    await turn();
  }
  await copy;
  const count = (from: typeof store) => from.get<{ n: number }>('SELECT count(*) AS n FROM facts');
  expect(count(store)).toMatchObject({ n: 100 + later });
  store.close();

  const restored = mkdtempSync(join(tmpdir(), 'copy-'));
  cpSync(copied, join(restored, 'portal.db'));
  const other = openStore(restored);
  expect(other.get('PRAGMA integrity_check')).toMatchObject({ integrity_check: 'ok' });
  expect(count(other)).toMatchObject({ n: 100 });
  other.close();
  for (const each of [folder, restored]) rmSync(each, { recursive: true });
});

test("other programs can't change the data of a running portal, even after a backup", async () => {
  const folder = mkdtempSync(join(tmpdir(), 'held-'));
  const store = openStore(folder);
  await store.copy(join(folder, 'copy'));
  const tryOut = (program: string) => spawnSync(process.execPath, ['-e', program, folder]).stderr;
  const change = (file: string) =>
    tryOut(`new (require('libsql'))(process.argv[1] + '/${file}').exec('BEGIN IMMEDIATE')`);
  expect(`${change('portal.db')}`).toMatch('locked');
  expect(`${change('portal.lock')}`).toMatch('locked');
  store.close();
  expect(`${change('portal.db')}${change('portal.lock')}`).toBe('');
  rmSync(folder, { recursive: true });
});

test.each([
  ['next to the log of a crashed portal', ['portal.db-wal']],
  ['when the data file is missing', []],
])('a backup can be restored %s', async (_, left) => {
  const folder = mkdtempSync(join(tmpdir(), 'crash-'));
  const store = openStore(folder);
  const write = () =>
    store.run('INSERT INTO facts VALUES (hex(randomblob(9)), hex(randomblob(5000)))');
  for (let i = 0; i < 50; i++) write();
  const crashed = mkdtempSync(join(tmpdir(), 'crash-'));
  mkdirSync(join(crashed, 'backup'));
  await store.copy(join(crashed, 'backup/portal.db'));
  for (let i = 0; i < 50; i++) write();
  await turn();
  for (const name of left) {
    cpSync(join(folder, name), join(crashed, name));
    cpSync(join(crashed, 'backup/portal.db'), join(crashed, 'portal.db'));
  }
  store.close();

  const restored = openStore(crashed);
  expect(restored.get('PRAGMA integrity_check')).toMatchObject({ integrity_check: 'ok' });
  expect(restored.get('SELECT count(*) AS n FROM facts')).toMatchObject({ n: 50 });
  restored.close();
  for (const each of [folder, crashed]) rmSync(each, { recursive: true });
});
