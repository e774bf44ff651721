import { rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { type Client, newClient } from '../tests/kit/client.ts';
import { eventually } from '../tests/kit/eventually.ts';
import { openPortal } from '../tests/kit/portal.ts';
import { openKeyValues } from './base/key-values.ts';
import { openStore } from './base/store.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;
let ana: Client;
const told = vi.spyOn(console, 'error').mockReturnValue();
vi.spyOn(console, 'log').mockReturnValue();
beforeAll(async () => {
  portal = await openPortal({ door: false });
  ana = await newClient(portal.url);
});
afterAll(async () => {
  ana.close();
  await portal.close();
});
beforeEach(() => void told.mockClear());

const write = (name: string, text: string) => writeFileSync(join(portal.data, name), text);
const settings = async () => (await ana.get('/api/me')).settings;

test('settings.json takes effect as soon as it is saved, and removed settings return to their defaults', async () => {
  write('settings.json', '{\n  // Today only.\n  "maintenance": { "on": true, },\n}');
  await eventually(async () => expect((await settings()).maintenance.on).toBe(true));
  expect((await settings()).maintenance.message).toBe('Revenim în câteva minute.');
  write('settings.json', '{ "roulette": { "betSec": 33 } }');
  await eventually(async () => expect((await settings()).maintenance.on).toBe(false));
  expect((await settings()).roulette).toMatchObject({ betSec: 33, lateSec: 4 });
  expect(told).not.toHaveBeenCalled();
});

test.each([
  ['{\n  "startCredit": 9,\n  "unlockAll" true\n}', 'line 3, column 15'],
  ['{ "startCredit": 9, "roulette": { "betSec": "long" } }', '"roulette.betSec"'],
  ['{ "startCredit": 9, "rulette": { "betSec": 9 } }', '"rulette"'],
  ['{ "startCredit": 9, "levels": [] }', '"levels"'],
  ['{ "startCredit": 9, "bets": [5],\n "bets": [6] }', 'Duplicate key "bets" in line 2'],
  ['{ "startCredit": 9, "__proto__": { "bets": [6] } }', '"__proto__" in line 1'],
  ['[{ "startCredit": 9 }]', 'begin with {'],
])('settings.json with an error changes nothing: %s', async (text, place) => {
  write('settings.json', '{ "startCredit": 1234 }');
  await eventually(async () => expect((await settings()).startCredit).toBe(1234));
  write('settings.json', text);
  await eventually(() => expect(told).toHaveBeenCalled());
  expect(told.mock.lastCall?.[0]).toMatch('settings.json: ');
  expect(told.mock.lastCall?.[0]).toMatch(place);
  expect((await settings()).startCredit).toBe(1234);
  await portal.stop();
  await portal.startAgain();
  expect((await settings()).startCredit).toBe(1234);
});

test('every error in settings.json is logged, and so is its correction', async () => {
  const applied = vi.mocked(console.log);
  write('settings.json', '{ "startCredit": 1234 }');
  await eventually(async () => expect((await settings()).startCredit).toBe(1234));
  write('settings.json', '{ "startCredit": 9, "turnSec": 30, "roulette": { "betSec": 1e11 } }');
  await eventually(() => expect(told).toHaveBeenCalled());
  expect(told.mock.lastCall?.[0]).toMatch(/"turnSec" is no setting.*\n"roulette.betSec" can't be/);
  applied.mockClear();
  write('settings.json', '{ "startCredit": 1234 }');
  await eventually(() => expect(applied).toHaveBeenCalledWith('settings.json was applied.'));
  rmSync(join(portal.data, 'settings.json'));
  await eventually(async () => expect((await settings()).startCredit).toBe(2000));
});

test('settings accepted only by an earlier version are ignored and logged', async () => {
  const said = { startCredit: 1234, bets: [0] };
  await portal.stop();
  const store = openStore(portal.data);
  openKeyValues(store).write('settings.json', said);
  store.close();
  write('settings.json', JSON.stringify(said));
  await portal.startAgain();
  expect(told.mock.lastCall?.[0]).toMatch('"bets[0]" can\'t be 0');
  expect(await settings()).toMatchObject({ startCredit: 1234, bets: [1, 2, 3, 4, 5, 10, 20] });
});

test('players.json and announcements.json take effect while the portal is running', async () => {
  const page = await ana.connect();
  write('announcements.json', '[{ "title": "Turneu", "body": "Diseară la 20." }]');
  expect(await page.next('announcement')).toMatchObject({ title: 'Turneu' });
  write('players.json', `{ "${ana.id}": { "banned": "insulte" } }`);
  expect(await page.next('banned')).toEqual({ reason: 'insulte' });
  expect((await ana.ask('GET', '/api/me')).data.code).toBe('banned');
  // A misspelt field doesn't lift the ban, and an unknown player doesn't prevent the other changes.
  write('players.json', `{ "${ana.id}": { "ban": "insulte" } }`);
  await eventually(() => expect(told.mock.lastCall?.[0]).toMatch('"banned": "the reason"'));
  expect((await ana.ask('GET', '/api/me')).data.code).toBe('banned');
  const dan = await newClient(portal.url);
  write(
    'players.json',
    `{ "999": {}, "${ana.id}": { "banned": "" }, "${dan.id}": { "role": "admin" } }`,
  );
  await eventually(async () => expect((await dan.get('/api/me')).user.role).toBe('admin'));
  expect(told.mock.lastCall?.[0]).toMatch('no player with the friend code 999');
  rmSync(join(portal.data, 'players.json'));
  await eventually(async () => expect((await ana.ask('GET', '/api/me')).status).toBe(200));
  expect((await ana.get('/api/me')).announcements).toMatchObject([{ title: 'Turneu' }]);
});

test('an ad keeps its id and its counts when other ads change', async () => {
  const ad = { placement: 'lobby', kind: 'banner', img: 'a.png', url: 'https://shop.example/' };
  const place = async (...ads: object[]) => {
    write('ads.json', JSON.stringify(ads));
    const read = () => ana.get('/api/ads?placement=lobby');
    await eventually(async () => expect((await read()).ads).toHaveLength(ads.length));
    return (await read()).ads;
  };
  const [, { id }] = await place({ ...ad, img: 'first.png' }, ad);
  await ana.post(`/api/ads/${id}/view`);
  await fetch(`${portal.url}/api/ads/${id}/go`, { redirect: 'manual' });
  expect(await place({ ...ad, weight: 5 })).toMatchObject([{ id, weight: 5 }]);
  await portal.stop();
  const store = openStore(portal.data);
  expect(store.all('SELECT id, views, clicks FROM ads')).toMatchObject([
    { id, views: 1, clicks: 1 },
  ]);
  store.close();
  await portal.startAgain();
});
