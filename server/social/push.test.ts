import { readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { sendNotification } from 'web-push';
import { befriend, type Client, newClient } from '../../tests/kit/client.ts';
import { eventually } from '../../tests/kit/eventually.ts';
import { RSA_KEY } from '../../tests/kit/keys.ts';
import { openPortal } from '../../tests/kit/portal.ts';

vi.mock(import('web-push'), async original => ({
  ...(await original()),
  sendNotification: vi.fn(async () => {}),
}));
const sent = vi.mocked(sendNotification);

let portal: Awaited<ReturnType<typeof openPortal>>;
beforeAll(async () => {
  portal = await openPortal();
});
afterAll(() => portal.close());
beforeEach(() => sent.mockClear());

const ENDPOINT = 'https://push.example/1';
const sub = { endpoint: ENDPOINT, keys: { p256dh: 'k', auth: 'a' } };

async function friends() {
  const [ana, dan] = [await newClient(portal.url), await newClient(portal.url)];
  await ana.post('/api/me/name', { name: 'Ana' });
  await befriend(ana, dan);
  return { ana, dan };
}

/** Returns the notifications sent to phones since the last call. */
const takePhoneNotices = () => {
  const outbox = join(portal.data, 'push');
  const files = readdirSync(outbox).map(file => join(outbox, file));
  const sent = files.map(file => JSON.parse(readFileSync(file, 'utf8')));
  rmSync(outbox, { recursive: true });
  return sent;
};

const invitedLocation = { url: '/games/sah/index.html?table=sh1' };

test('notifies an offline friend by browser push, in the language of the account', async () => {
  const { ana, dan } = await friends();
  const invite = async () => {
    const reply = await ana.post(`/api/friends/${dan.id}/invite`, invitedLocation);
    // Replies to the invitation, because only one may be open at a time.
    const [{ id }] = (await dan.get('/api/inbox')).notices;
    await dan.post(`/api/invites/${id}/reply`);
    return reply;
  };
  expect(await invite()).toEqual({ push: false, offline: true });
  expect(sent).not.toHaveBeenCalled();

  await dan.post('/api/push/sub', { kind: 'web', sub });
  expect(await invite()).toEqual({ push: true, offline: true });
  const [to, payload, options] = sent.mock.lastCall!;
  expect(to).toEqual(sub);
  expect(JSON.parse(String(payload))).toEqual({
    title: '✉ Invitație la joc',
    body: 'Ana te cheamă la Șah Online',
    kind: 'call',
    url: '/games/sah/index.html?table=sh1',
  });
  const { web } = await dan.get('/api/push/key');
  expect(options?.vapidDetails?.publicKey).toBe(web);
  expect(Buffer.from(web, 'base64url')).toHaveLength(65);

  await dan.post('/api/account/settings', { lang: 'en' });
  await invite();
  expect(sent.mock.lastCall?.[1]).toContain('Ana invites you to Online Chess');

  await ana.post(`/api/messages/${dan.id}`, { text: 'Vii?' });
  expect(JSON.parse(String(sent.mock.lastCall?.[1]))).toMatchObject({
    title: '✉ Ana',
    body: 'Vii?',
    url: '/',
  });

  sent.mockClear();
  await dan.post('/api/account/settings', { notify: false });
  expect(await invite()).toMatchObject({ push: false });
  await dan.post('/api/account/settings', { notify: true });
  await dan.connect('menu');
  expect(await invite()).toEqual({ push: false, offline: false });
  expect(sent).not.toHaveBeenCalled();
  dan.close();
});

test('deletes a push subscription that the browser has cancelled, but not after other errors', async () => {
  const { ana, dan } = await friends();
  await dan.post('/api/push/sub', { kind: 'web', sub });
  for (const [statusCode, devices] of [
    [500, 1],
    [410, 0],
  ]) {
    sent.mockRejectedValueOnce(Object.assign(new Error('no'), { statusCode }));
    await ana.post(`/api/messages/${dan.id}`, { text: 'Vii?' });
    expect(await dan.get('/api/push/me')).toEqual({ devices });
  }
});

test('signing out ends the session with its connections and notifications, but no other sign-in', async () => {
  const phone = await newClient(portal.url, 'same');
  await phone.post('/door/clock', { by: 1000 });
  const laptop = await newClient(portal.url, 'same');
  const [here, there] = [await phone.connect('', '/poker'), await laptop.connect('', '/poker')];
  for (const client of [phone, laptop])
    await client.post('/api/push/sub', { kind: 'fcm', token: `phone of ${client.token}` });
  // The host site opens pages with a sign-in code, here and on its own domain.
  const handOver = async (to: Client) => {
    const { code } = await phone.post('/api/auth/handoff');
    to.token = (await to.post('/api/auth/oauth/exchange', { code })).token;
  };
  const hostPage = await newClient(portal.url);
  await handOver(phone);
  await handOver(hostPage);
  const unused = await phone.post('/api/auth/handoff');
  await phone.post('/api/auth/logout');
  await hostPage.refused('/api/auth/oauth/exchange', unused);
  for (const client of [phone, hostPage])
    expect((await client.ask('GET', '/api/me')).status).toBe(401);
  await eventually(() => expect(here.socket.connected).toBe(false));
  expect(await laptop.get('/api/push/me')).toEqual({ devices: 1 });
  expect(there.socket.connected).toBe(true);
  laptop.close();
});

test('keeps only the five devices that a player used last', async () => {
  const dan = await newClient(portal.url);
  const subscribe = async (number: number) => {
    await dan.post('/api/push/sub', { kind: 'fcm', token: `${dan.id} ${number}` });
    await new Promise(resolve => setTimeout(resolve, 2));
  };
  for (const number of [1, 2, 3, 4, 5, 1, 6, 7]) await subscribe(number);
  expect(await dan.get('/api/push/me')).toEqual({ devices: 5 });
  const eva = await newClient(portal.url);
  await befriend(eva, dan);
  await eva.post(`/api/messages/${dan.id}`, { text: 'Vii?' });
  const told = takePhoneNotices().map(({ token }) => token);
  expect(told.sort()).toEqual([1, 4, 5, 6, 7].map(number => `${dan.id} ${number}`));
});

test('a notification on the phone opens the table at which the inviter sits', async () => {
  const { ana, dan } = await friends();
  await dan.post('/api/push/sub', { kind: 'fcm', token: 'phone-1' });
  await (await ana.connect('sah', '/sah')).socket.emitWithAck('sit', { id: 'sh1' });
  await ana.post(`/api/friends/${dan.id}/invite`, { url: '/games/sah/index.html?table=sh2' });
  ana.close();
  expect(takePhoneNotices()).toMatchObject([
    {
      token: 'phone-1',
      data: { path: 'games/sah/index.html?table=sh1', game: 'sah', table: 'sh1' },
    },
  ]);
});

test('phones get notifications through Firebase, until the app is removed', async () => {
  const firebase = { type: 'x', project_id: 'p', client_email: 'a@b.ro', private_key: RSA_KEY };
  const file = join(portal.data, 'services.json');
  writeFileSync(file, JSON.stringify({ firebase }));
  await portal.stop();
  await portal.startAgain();
  const { ana, dan } = await friends();
  await dan.post('/api/push/sub', { kind: 'fcm', token: 'phone-2' });

  const { fetch } = globalThis;
  const signIns = vi.fn(() => Response.json({ access_token: 'pass' }));
  const deliver = vi.fn((_to: string, _options: RequestInit) => Response.json({ name: '1' }));
  vi.stubGlobal('fetch', async (to: string, options: RequestInit) => {
    if (to.startsWith('https://oauth2.googleapis.com/')) return signIns();
    return to.includes('googleapis.com') ? deliver(to, options) : fetch(to, options);
  });
  const logged = vi.spyOn(console, 'error').mockReturnValue();
  /** Sends messages to the phone at the same time. */
  const write = async (count: number) => {
    deliver.mockClear();
    signIns.mockClear();
    const text = { text: 'Vii?' };
    await Promise.all(
      Array.from({ length: count }, () => ana.post(`/api/messages/${dan.id}`, text)),
    );
    await eventually(() => expect(deliver).toHaveBeenCalledTimes(count));
  };
  const refuse = (status: number, message: string, errorCode?: string) =>
    deliver.mockImplementation(() =>
      Response.json({ error: { message, details: [{ errorCode }] } }, { status }),
    );

  await write(3);
  expect(signIns).toHaveBeenCalledOnce();
  const [to, options] = deliver.mock.lastCall!;
  expect(to).toBe('https://fcm.googleapis.com/v1/projects/p/messages:send');
  expect(new Headers(options.headers).get('authorization')).toBe('Bearer pass');
  expect(JSON.parse(String(options.body)).message).toMatchObject({
    token: 'phone-2',
    notification: { title: '✉ Ana', body: 'Vii?' },
    data: { path: '' },
  });

  refuse(404, 'No such project');
  await write(2);
  refuse(401, 'Token expired');
  await write(1);
  await eventually(() => expect(logged).toHaveBeenCalledTimes(2));
  expect(logged.mock.calls.map(([line]) => line)).toEqual([
    expect.stringMatching(/404 No such project$/),
    expect.stringMatching(/401 Token expired$/),
  ]);
  expect(await dan.get('/api/push/me')).toEqual({ devices: 1 });

  refuse(404, 'Not found', 'UNREGISTERED');
  await write(1);
  expect(signIns).toHaveBeenCalledOnce();
  await eventually(async () => expect(await dan.get('/api/push/me')).toEqual({ devices: 0 }));
  vi.unstubAllGlobals();
  logged.mockRestore();
  rmSync(file);
});

test.each([
  { endpoint: 'http://push.example/1' },
  { endpoint: 'https://127.0.0.1/1' },
  { endpoint: 'https://[::1]/1' },
  { endpoint: 'nothing' },
  { keys: undefined },
  { keys: { ...sub.keys, auth: ['a'] } },
])('rejects a push subscription with %o', async wrong => {
  const dan = await newClient(portal.url);
  const asked = { kind: 'web', sub: { ...sub, ...wrong } };
  expect((await dan.ask('POST', '/api/push/sub', asked)).status).toBe(400);
});
