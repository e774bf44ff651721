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
  ['{ “startCredit”: 9 }', 'line 1, column 3. Names and texts need straight double quotes'],
  ['{ "unlockAll": True }', 'true and false need lower-case letters'],
  ['{ "tourneyTable": { "dailyAt": 20:00 } }', 'The time in line 1, column 34 needs quotes'],
  ['{ "tourneyTable": { "dailyAt": 08:30 } }', 'The time in line 1, column 33 needs quotes'],
  ['{ 17: 9 }', 'Names and texts need straight double quotes'],
  ['{\n  "startCredit": 9\n  "unlockAll": true\n}', 'A "," is missing before line 3, column 3'],
  ['{ "startCredit: 9 }', 'The closing quote is missing after line 1, column 3'],
  ['{ "bets": [1, 2,\n "startCredit": 9 }', 'A "]" or "{" is missing before the name in line 2'],
  ['{ "bets": [1, 2 }', 'A "]" is missing before line 1, column 17'],
  ['{ "levels": [{ "maxBet": 5 ] }', 'A "}" is missing before line 1, column 28'],
  ['{ "levels": [{ "maxBet": 5, { "maxBet": 6 }] }', 'A "}" is missing before line 1, column 29'],
  ['{ "sah": { "rake": 0 ] }', 'Unexpected text in line 1, column 22'],
  ['{ "sah": "rake": 0 }, "bets": [5] }', 'A "{" is missing before the name in line 1'],
  ['{ "sah": { "rake": 0,\n "bets": [5] }', 'A "}" is missing, at the latest before line 2'],
  ['{ "bets": 5, 10 }', 'lists need [ ]'],
  ['{ "bets": [5] /* 10 }', 'A "*/" is missing after line 1, column 15'],
  ['null', 'must contain { }'],
  ['// { "startCredit": 9 }', 'must contain { }'],
  ['', 'The file is empty'],
  ['{ "startCredit": 9 }}', 'inside one { } or [ ], which ends before line 1, column 21'],
  ['{ "startCredit": 2,000 }', 'without a separator for thousands'],
  ['{ "startCredit": 10 000 }', 'without a separator for thousands'],
  ['{ "startCredit": 05 }', 'without 0 at the start'],
  ['{ "bets": [1,000, 2,000] }', 'without a separator for thousands'],
  ['{ "sah": { "rake": 0,05 } }', 'Write numbers like 10000 or 0.5'],
  ['{ "sah": { "rake": 5% } }', 'Write numbers like 10000 or 0.5'],
  ['{ "startCredit": 9, "roulette": { "betSec": "long" } }', '"roulette.betSec"'],
  ['{ "startCredit": 9, "rulette": { "betSec": 9 } }', '"rulette"'],
  ['{ "startCredit": 9, "levels": [] }', '"levels"'],
  ['{ "startCredit": 9, "bets": [5],\n "bets": [6] }', 'Duplicate key "bets" in line 2'],
  ['{ "startCredit": 9, "__proto__": { "bets": [6] } }', '"__proto__" in line 1'],
  ['[{ "startCredit": 9 }]', 'begin with {'],
  ['{ "maintenance": { "message": "2.000" },\n "startCredit": 2.000 }', '2.000 in line 2 means 2,'],
  ['{ "startCredit": 9, "roulette": { "betSec": 7.500 } }', 'Write 7500, or 7.5 if'],
])('settings.json with an error changes nothing: %s', async (text, position) => {
  write('settings.json', '{ "startCredit": 1234 }');
  await eventually(async () => expect((await settings()).startCredit).toBe(1234));
  write('settings.json', text);
  await eventually(() => expect(told).toHaveBeenCalled());
  expect(told.mock.lastCall?.[0]).toMatch('settings.json: ');
  expect(told.mock.lastCall?.[0]).toMatch(position);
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

test('values accepted only by an earlier version keep their effect, and allow other changes', async () => {
  const before = {
    startCredit: 1234,
    sah: { rake: 0.25, turnSec: 40 },
    chat: { banned: ['la naiba', 'prost'] },
    barbut: { minBet: 50, maxBet: 9 },
    remi: { tables: [{ id: 'm1' }, { id: 'm2', seats: 9 }] },
    pokerTourney: { maxPlayers: 20, fillBots: false },
  };
  await portal.stop();
  const store = openStore(portal.data);
  openKeyValues(store).write('settings.json', before);
  store.close();
  write('settings.json', JSON.stringify(before));
  await portal.startAgain();
  const used = {
    startCredit: 1234,
    sah: { rake: 0.2, turnSec: 40 },
    chat: { banned: ['prost'] },
    barbut: { minBet: 50, maxBet: 50 },
  };
  expect(await settings()).toMatchObject(used);
  const log = String(told.mock.lastCall?.[0]);
  expect(log).toContain('"sah.rake" can\'t be 0.25: it takes a number from 0 to 0.2.');
  const [, inUse] = log.split('these values apply:\n');
  expect(inUse).toContain('"sah.rake": 0.2\n');
  expect(inUse).toContain('"chat.banned": ["prost"]\n');
  expect(inUse).toContain('"barbut.maxBet": 50\n');
  expect(inUse).toContain('"pokerTourney.minEntrants": 18');

  write('settings.json', JSON.stringify({ ...before, maintenance: { on: true } }));
  await eventually(async () => expect((await settings()).maintenance.on).toBe(true));
  expect(await settings()).toMatchObject(used);
  const remi = { tables: before.remi.tables.slice(1) };
  write('settings.json', JSON.stringify({ ...before, maintenance: { on: true }, remi }));
  await eventually(async () => expect((await settings()).remi.tables).toHaveLength(1));
  told.mockClear();
  write('settings.json', JSON.stringify({ ...before, sah: { rake: 0.3 } }));
  await eventually(() => expect(told.mock.lastCall?.[0]).toMatch('"sah.rake" can\'t be 0.3'));
  expect((await settings()).maintenance.on).toBe(true);
  rmSync(join(portal.data, 'settings.json'));
  await eventually(async () => expect((await settings()).maintenance.on).toBe(false));
});

test('players.json and announcements.json take effect while the portal is running', async () => {
  const page = await ana.connect();
  write('announcements.json', '[{ "title": "Turneu", "body": "Diseară la 20." }]');
  expect(await page.next('announcement')).toMatchObject({ title: 'Turneu' });
  write('players.json', `{ "${ana.id}": { "banned": "insulte" } }`);
  expect(await page.next('banned')).toEqual({ reason: 'insulte' });
  expect((await ana.ask('GET', '/api/me')).data.code).toBe('banned');
  // If any entry contains an error, the whole file is ignored, and the ban stays in force. This
  // also applies to errors in the entries of unknown players.
  const wrong = [
    `"${ana.id}": { "ban": "insulte" }`,
    `"${ana.id}": { "banned": "" }`,
    '"999": { "banned": true }',
  ];
  for (const entry of wrong) {
    told.mockClear();
    write('players.json', `{ ${entry} }`);
    await eventually(() => expect(told.mock.lastCall?.[0]).toMatch('"banned": "the reason"'));
  }
  expect((await ana.ask('GET', '/api/me')).data.code).toBe('banned');
  const dan = await newClient(portal.url);
  write('players.json', `{ "999": {}, "${ana.id}": {}, "${dan.id}": { "role": "admin" } }`);
  await eventually(async () => expect((await dan.get('/api/me')).user.role).toBe('admin'));
  expect((await ana.ask('GET', '/api/me')).status).toBe(200);
  expect(told.mock.lastCall?.[0]).toMatch('no player with the friend code 999');
  rmSync(join(portal.data, 'players.json'));
  await eventually(async () => expect((await ana.ask('GET', '/api/me')).status).toBe(200));
  expect((await ana.get('/api/me')).announcements).toMatchObject([{ title: 'Turneu' }]);
});

test("players.json: an entry doesn't apply to a player who receives the friend code later", async () => {
  const next = (await newClient(portal.url)).id + 1;
  const entry = `{ "${next}": { "role": "admin" } }`;
  write('players.json', entry);
  await eventually(() => expect(told.mock.lastCall?.[0]).toMatch(`no player with the friend code`));
  const newcomer = await newClient(portal.url);
  expect(newcomer.id).toBe(next);
  const role = async () => (await newcomer.get('/api/me')).user.role;
  await portal.stop();
  await portal.startAgain();
  expect(await role()).toBe('player');
  // The log says how to apply the entry if it is meant for this player.
  expect(told.mock.lastCall?.[0]).toMatch('remove it, save the file, and add it again');
  const applied = vi.mocked(console.log).mockClear();
  write('players.json', '{}');
  await eventually(() => expect(applied).toHaveBeenCalledWith('players.json was applied.'));
  write('players.json', entry);
  await eventually(async () => expect(await role()).toBe('admin'));
});

test('players.json: after correcting "2.000", which earlier versions read as 2, player 2 has the role in the file', async () => {
  const dan = await newClient(portal.url);
  write('players.json', `{ "${dan.id}.000": { "banned": "insulte" } }`);
  await eventually(() => expect(told.mock.lastCall?.[0]).toMatch('.000" is no friend code'));
  const role = { role: 'admin' };
  await portal.stop();
  const store = openStore(portal.data);
  openKeyValues(store).write('players.json', {
    [dan.id]: role,
    [`${dan.id}.000`]: { banned: 'x' },
  });
  store.run("UPDATE players SET banned = 'x' WHERE id = ?", dan.id);
  store.close();
  write('players.json', JSON.stringify({ [dan.id]: role, [`${dan.id}000`]: { banned: 'x' } }));
  await portal.startAgain();
  expect((await dan.get('/api/me')).user.role).toBe('admin');
});

test('a configuration file in another character encoding is rejected', async () => {
  writeFileSync(join(portal.data, 'announcements.json'), '[{"title":"Când","body":"a"}]', 'latin1');
  await eventually(() => expect(told.mock.lastCall?.[0]).toMatch('UTF-8'));
});

test.each([
  ['"<a href="x">"', 'write a quote as \\"'],
  ['"<p></p>, "weight": "2"', 'A text must end with a quote'],
  ['"<a href="">"', 'write a quote as \\"'],
  ['"<p>\n</p>"', 'a line break as \\n'],
  ['"<p>\t</p>"', 'a tab as \\t'],
  ['"C:\\ad"', 'a backslash as \\\\'],
])(
  'ads.json with unescaped characters in the code %j: the log says how to write them',
  async (code, hint) => {
    write('ads.json', `[{ "placement": "lobby", "kind": "google", "code": ${code} }]`);
    await eventually(() => expect(told.mock.lastCall?.[0]).toContain(hint));
    expect(told.mock.lastCall?.[0]).not.toContain('straight');
  },
);

test.each([
  '{ "title": "Turneu" }',
  '{ "title": "Turneu", "body": " " }',
  '{ "title": "Turneu", "body": "La 20.", "until": "luni" }',
])('announcements.json with %s is rejected', async entry => {
  write('announcements.json', `[${entry}]`);
  await eventually(() =>
    expect(told.mock.lastCall?.[0]).toContain('Announcement 1 must contain a "title" and a "body"'),
  );
});

test('an ad keeps its id and its counts when other ads change, and when it is removed and returns', async () => {
  const ad = { placement: 'lobby', kind: 'banner', img: '/a.png', url: 'https://shop.example/' };
  const place = async (...ads: object[]) => {
    write('ads.json', JSON.stringify(ads));
    const read = () => ana.get('/api/ads?placement=lobby');
    await eventually(async () => expect((await read()).ads).toHaveLength(ads.length));
    return (await read()).ads;
  };
  // Without `kind`, an ad is a banner.
  const [{ id: first }, { id }] = await place({ ...ad, kind: undefined, img: '/first.png' }, ad);
  const click = () => fetch(`${portal.url}/api/ads/${id}/go`, { redirect: 'manual' });
  await ana.post(`/api/ads/${id}/view`);
  await click();
  expect(await place()).toEqual([]);
  expect((await click()).headers.get('location')).toBeNull();
  expect(await place({ ...ad, weight: 5 })).toMatchObject([{ id, weight: 5 }]);
  await portal.stop();
  const store = openStore(portal.data);
  expect(store.all('SELECT id, weight, views, clicks FROM ads')).toMatchObject([
    { id: first, weight: 0, views: 0, clicks: 0 },
    { id, weight: 5, views: 1, clicks: 1 },
  ]);
  store.close();
  await portal.startAgain();
});

test.each([
  [{ image: 'a.png' }, 'Ad 1 can\'t have "image"'],
  [{ img: '' }, 'Ad 1 needs "img"'],
  [{ img: 'a.png' }, 'Ad 1 needs an "img" that begins with https://'],
  [{ url: 'shop.example' }, 'Ad 1 needs a "url" that begins with https://'],
  [{ kind: 'google' }, 'Ad 1 needs "code"'],
  [{ weight: 'high' }, 'Ad 1 needs a whole number from 1 as "weight"'],
  [{ weight: 0 }, 'to hide the ad, remove it'],
  [{ placement: 'top' }, 'Ad 1 needs "placement": "interstitial" or'],
  [{ kind: 'picture' }, 'Ad 1 needs "kind": "banner" or'],
])('ads.json with %j is rejected', async (mistake, fault) => {
  const ad = { placement: 'lobby', kind: 'banner', img: '/a.png', url: 'https://shop.example/' };
  write('ads.json', JSON.stringify([{ ...ad, ...mistake }]));
  await eventually(() => expect(told.mock.lastCall?.[0]).toContain(fault));
});

const google = { client: 'c', secret: 'hidden' };
test.each([
  ['{ "googel": {} }', '"googel" is unknown'],
  ['{ "google": "hidden" }', '"google" must be { }'],
  ['{ "google": { "client": "c", "secrt": "hidden" } }', '"google.secret" is missing'],
  ['{ "google": { "client": "c", "secret": "" } }', '"google.secret" must not be empty'],
  [
    '{ "google": { "client": "c", "secret": "hidden", "issuer": "http://id.example" } }',
    'https://',
  ],
  ['{ "mail": { "server": "smtp://joc:hid#den@mail.example", "from": "a@b.ro" } }', '# as %23'],
  [
    '{ "mail": { "server": "smtp://mail.example", "from": "Veskora" } }',
    '"mail.from" must be like',
  ],
  ['{ "apple": { "client": "c", "team": "t", "key": "k", "privateKey": "hidden" } }', '….p8'],
])(
  'services.json with an error changes nothing, and no secret is logged: %s',
  async (text, hint) => {
    const offered = async () => {
      const headers = { authorization: `Bearer ${ana.token}`, 'x-forwarded-for': '203.0.113.5' };
      return (await (await fetch(`${portal.url}/api/me`, { headers })).json()).auth.google;
    };
    write('services.json', JSON.stringify({ google }));
    await eventually(async () => expect(await offered()).toBe(true));
    write('services.json', text);
    await eventually(() => expect(told).toHaveBeenCalled());
    expect(told.mock.lastCall?.[0]).toMatch(hint);
    expect(told.mock.lastCall?.[0]).not.toMatch(/hid#?den/);
    expect(await offered()).toBe(true);
  },
);
