import { mkdirSync, mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { VeskRules } from '../logic/index.ts';
import { newClient } from '../tests/kit/client.ts';
import { openPortal } from '../tests/kit/portal.ts';
import { startPortal } from './portal.ts';

function smallSite(): string {
  const site = mkdtempSync(join(tmpdir(), 'site-'));
  mkdirSync(join(site, 'games/sah'), { recursive: true });
  writeFileSync(join(site, 'index.html'), 'lobby');
  writeFileSync(join(site, 'cont.html'), 'account');
  writeFileSync(join(site, 'games/sah/index.html'), 'chess');
  return site;
}

test('short addresses open their pages, with a redirect where relative links would break', async () => {
  const portal = await openPortal({ site: smallSite() });
  const open = async (path: string) => {
    const reply = await fetch(portal.url + path);
    return `${reply.status} ${await reply.text()} ${reply.url.slice(portal.url.length)}`;
  };
  expect(await open('/app?pc=1')).toBe('200 lobby /app?pc=1');
  expect(await open('/cont?login=1')).toBe('200 account /cont?login=1');
  expect(await open('/cont/?login=1')).toBe('200 account /cont?login=1');
  expect(await open('/games/sah?table=s1')).toBe('200 chess /games/sah/?table=s1');
  expect(await open('/jocuri/sah?table=s1')).toBe('200 chess /games/sah/index.html?table=s1');
  expect(await open('/joc-responsabil')).toMatch(/^200 .*peste 18 ani/s);
  expect(await open('/../package.json')).toMatch(/^404/);
  expect(await open('/nothing')).toMatch(/^404 .*href="\/index.html"/s);
  expect(await open('/socket.io/socket.io.min.js')).toMatch(/^200/);
  await portal.close();
});

test('a video is served in the requested range, and in its latest version', async () => {
  const site = smallSite();
  const portal = await openPortal({ site });
  const film = join(site, 'film.webm');
  const open = async (headers?: HeadersInit) => {
    const reply = await fetch(`${portal.url}/film.webm`, { headers });
    return `${reply.status} ${reply.headers.get('content-length')} ${await reply.text()}`;
  };
  writeFileSync(film, 'the first film');
  expect([await open(), await open()]).toEqual(['200 14 the first film', '200 14 the first film']);
  expect(await open({ range: 'bytes=4-8' })).toBe('206 5 first');
  writeFileSync(film, 'another');
  expect(await open()).toBe('200 7 another');
  await portal.close();
});

test('the phone app may call the API from its own origin', async () => {
  const portal = await openPortal();
  const asked = await fetch(`${portal.url}/api/friends/3`, { method: 'OPTIONS' });
  expect(asked.status).toBe(204);
  expect(asked.headers.get('access-control-allow-methods')).toContain('DELETE');
  expect(asked.headers.get('access-control-allow-headers')).toContain('authorization');
  const refused = await fetch(`${portal.url}/api/me`);
  expect([refused.status, refused.headers.get('access-control-allow-origin')]).toEqual([401, '*']);
  await portal.close();
});

test('starting a second portal on the same port or data folder fails with a clear message', async () => {
  const portal = await openPortal();
  const port = Number(new URL(portal.url).port);
  const data = mkdtempSync(join(tmpdir(), 'data-'));
  await expect(startPortal({ port, data })).rejects.toThrow(`Port ${port} is already in use.`);
  const running = `already running with the data folder ${portal.data}, at ${portal.url}.`;
  await expect(startPortal({ port: 0, data: portal.data })).rejects.toThrow(running);
  await portal.close();
});

test("test endpoints don't exist unless they are enabled", async () => {
  const portal = await openPortal({ door: false });
  const ana = await newClient(portal.url);
  const gift = await ana.ask('POST', '/door/player', { player: ana.id, credit: 9 });
  expect(gift.status).toBe(404);
  await portal.close();
});

test.each(['x-forwarded-for', 'x-forwarded-proto', 'via'])(
  'test endpoints refuse requests forwarded by a proxy with the header %s',
  async header => {
    const portal = await openPortal();
    const knock = (headers: object) =>
      fetch(`${portal.url}/door/clock`, {
        method: 'POST',
        headers: { 'content-type': 'application/json', ...headers },
        body: '{}',
      });
    expect((await knock({ [header]: '127.0.0.1' })).status).toBe(403);
    expect((await knock({})).status).toBe(200);
    await portal.close();
  },
);

test('the sign-in page opens at the public address of the portal', async () => {
  const start = async (headers: object, address?: string) => {
    const portal = await openPortal({ address });
    await portal.stop();
    const google = { client: 'c', secret: 's' };
    writeFileSync(join(portal.data, 'services.json'), JSON.stringify({ google }));
    await portal.startAgain();
    const reply = await fetch(`${portal.url}/api/auth/oauth/google`, {
      method: 'POST',
      headers: { 'content-type': 'application/json', ...headers },
      body: '{ "ret": "/" }',
    });
    const { url } = await reply.json();
    await portal.close();
    return new URL(url).origin.replace(portal.url, 'itself');
  };
  expect(await start({})).toBe('itself');
  expect(await start({}, 'https://veskora.example')).toBe('https://veskora.example');
  const proxy = { 'x-forwarded-proto': 'https', 'x-forwarded-host': 'joc.example' };
  expect(await start({ ...proxy, 'x-forwarded-for': '203.0.113.5' })).toBe('https://joc.example');
});

test("game results can't be predicted, because they don't use Math.random", async () => {
  vi.spyOn(Math, 'random').mockReturnValue(0);
  const portal = await openPortal();
  const ana = await newClient(portal.url);
  const { grid } = await ana.post('/api/slot/fructe/spin', { lines: 5, bet: 1 });
  vi.restoreAllMocks();
  expect(new Set(grid.flat()).size).toBeGreaterThan(1);
  await portal.close();
});

test('invalid values in the settings stop neither the portal nor a game', async () => {
  const portal = await openPortal();
  const ana = await newClient(portal.url);
  for (const odd of [null, 'x', -1, [], [null], {}]) {
    const sections = Object.entries(VeskRules.DEFAULTS).map(([name, usual]) => {
      const fields = Array.isArray(usual) ? [] : Object.keys(Object(usual));
      const section = Object.fromEntries(fields.map(field => [field, odd]));
      return [name, fields.length > 0 ? section : odd];
    });
    await ana.ask('POST', '/door/settings', { ...Object.fromEntries(sections), maintenance: {} });
    await portal.stop();
    await portal.startAgain();
    await ana.get('/api/account');
    await ana.post('/api/slot/fructe/spin', { lines: 5, bet: 1 });
    const { socket } = await ana.connect('', '/roulette');
    expect(await socket.emitWithAck('lobby', {})).toMatchObject({ ok: true });
    ana.close();
  }
  await portal.close();
});

test('fractions of a credit in the settings prevent neither new accounts nor bonuses', async () => {
  const portal = await openPortal();
  const levels = [1, 2].map(level => ({ level, maxBet: 9, spins: 1, played: 1, bonus: 20.5 }));
  const promo = { regBonus: 7.5 };
  const settings = { startCredit: 1000.5, loginBonus: [100.5], levels, promo };
  await fetch(`${portal.url}/door/settings`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(settings),
  });
  const ana = await newClient(portal.url);
  expect((await ana.post('/api/bonus/welcome')).profile.credit).toBe(1100);
  expect((await ana.post('/api/slot/fructe/spin', { lines: 1, bet: 1 })).credit).toBe(1119);
  await ana.post('/api/auth/register', { email: 'ana@example.org', password: 'secret-1' });
  await ana.post('/door/confirm', { player: ana.id });
  expect((await ana.get('/api/me')).user.credit).toBe(1126);
  await portal.close();
});
