import { type ChildProcess, spawn, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, mkdtempSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';

let data: string;
let server: ChildProcess | undefined;
beforeEach(() => {
  data = mkdtempSync(join(tmpdir(), 'veskora-'));
});
afterEach(() => {
  server?.kill('SIGKILL');
  rmSync(data, { recursive: true, force: true });
});

/** Starts the server as `portal.mjs` does, and returns its URL. */
async function start(): Promise<string> {
  server = spawn(process.execPath, ['--import', 'tsx', 'server/main.ts'], {
    env: { ...process.env, PORT: '0', DATA: data },
    stdio: ['ignore', 'pipe', 'pipe', 'ipc'],
  });
  const [greeting] = await once(server.stdout!, 'data');
  return /http\S+/.exec(String(greeting))![0];
}

test('the portal keeps running when its log can no longer be written', async () => {
  const url = await start();
  server!.stdout!.destroy();
  server!.stderr!.destroy();
  for (let i = 0; i < 4; i++) {
    writeFileSync(join(data, 'settings.json'), `{ "unknown${i}": 1 }`);
    await new Promise(resolve => setTimeout(resolve, 700));
  }
  expect((await fetch(`${url}/api/health`)).status).toBe(200);
});

test.each([
  ['its terminal is closed', () => server!.kill('SIGHUP')],
  ['the process that started it ends', () => server!.disconnect()],
])('the server saves everything and stops when %s', async (_, end) => {
  await start();
  end();
  expect(await once(server!, 'exit')).toEqual([0, null]);
  expect(existsSync(join(data, 'portal.db-wal'))).toBe(false);
});

test.each([
  ['APP_SERVER', 'games.example', 'APP_SERVER must be an address such as https://games.example'],
  ['HOST_SITE', 'https://site.example', 'HOST_SITE must be a domain such as dremova.example'],
  ['PARTNER_SITES', 'a.example, b.example', 'PARTNER_SITES must be domains separated by commas'],
])('npm start rejects %s=%s', (name, value, message) => {
  const env = { ...process.env, [name]: value };
  const { status, stderr } = spawnSync(process.execPath, ['portal.mjs', 'start'], { env });
  expect(String(stderr)).toContain(message);
  expect(status).toBe(1);
});

test('a data folder that is a link to a missing folder is refused with a plain message', () => {
  const link = join(data, 'link');
  symlinkSync(join(data, 'missing'), link);
  const env = { ...process.env, PORT: '0', DATA: link };
  const { stderr } = spawnSync(process.execPath, ['--import', 'tsx', 'server/main.ts'], { env });
  expect(String(stderr)).toMatch(/Cannot write to the data folder .*link: ENOENT.*\n$/);
});
