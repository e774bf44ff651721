import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { houseGames } from '../../logic/games.ts';
import { SLOT_GAME } from '../../logic/portal/operations.ts';
import { type Client, newClient } from '../../tests/kit/client.ts';
import { eventually } from '../../tests/kit/eventually.ts';
import { openPortal } from '../../tests/kit/portal.ts';
import { namespaces } from '../registry.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;
let ana: Client;
const faults = vi.spyOn(console, 'error');
beforeAll(async () => {
  // This test sends more requests than the rate limits allow.
  portal = await openPortal({ limits: {} });
  ana = await newClient(portal.url);
});
afterAll(async () => {
  ana.close();
  await portal.close();
});

beforeEach(() => void faults.mockClear());

const ODD = [
  'null',
  'true',
  '-1',
  '0.5',
  '1e308',
  '""',
  '"x"',
  '"\\u0000"',
  '[]',
  '["a1"]',
  '[[{}]]',
  '{}',
  '{"toString":1}',
  '{"__proto__":{"length":-1}}',
  '{"type":{"valueOf":2}}',
];

const ENDLESS = '['.repeat(7500) + ']'.repeat(7500);

const PLAY = ['bet', 'bets', 'lines', 'held', 'red', 'stake', 'swap', 'seq'];
const CALLS: Record<string, string[]> = {
  'auth/guest': ['deviceId', 'ref'],
  'auth/login': ['email', 'password'],
  'auth/register': ['email', 'name', 'password', 'ref', 'back'],
  'auth/password': ['newPassword', 'oldPassword'],
  'auth/forgot': ['email'],
  'auth/delete': ['confirm'],
  'auth/oauth/google': ['app', 'ret', 'ref'],
  'auth/oauth/exchange': ['code'],
  'account/email': ['email', 'password'],
  'account/settings': ['avatar', 'lang', 'notify', 'hideProfile'],
  'me/name': ['name'],
  'me/src': ['r', 'us'],
  newsletter: ['consent'],
  favorites: ['game', 'on'],
  'friends/9e9': ['x'],
  'friends/-1/invite': ['url'],
  'invites/x/reply': ['accept'],
  'messages/1e400': ['text'],
  'push/sub': ['kind', 'sub', 'token'],
  'pinball/start': ['stake'],
  'pinball/end': ['gid', 'score'],
  'ads/%00/view': ['x'],
  'slot/x/spin': ['bet'],
};
for (const operation in SLOT_GAME.operations) CALLS[`slot/fructe/${operation}`] = PLAY;
for (const [id, { operations }] of Object.entries(houseGames)) {
  for (const operation in operations) CALLS[`${id}/${operation}`] = PLAY;
}
/** Valid values for the other fields, so that the server gets as far as reading the invalid one. */
const USUAL = { kind: 'fcm', email: 'ana@example.org', password: 'secret-1', score: 5, ret: '/' };

async function post(path: string, body: string): Promise<number> {
  const headers = { authorization: `Bearer ${ana.token}`, 'content-type': 'application/json' };
  const reply = await fetch(`${portal.url}/api/${path}`, { method: 'POST', headers, body });
  const { token } = await reply.json().catch(() => ({}));
  // Registering ends the session and opens a new one.
  if (token) ana.token = token;
  return reply.status;
}

test.each(Object.entries(CALLS))('%s: invalid fields cause no crash', async (path, fields) => {
  for (const field of fields) {
    const others = JSON.stringify({ ...USUAL, [field]: undefined }).slice(1);
    const replies = ODD.map(async value => ({
      [`${field}: ${value}`]: await post(path, `{"${field}":${value},${others}`),
    }));
    for (const reply of await Promise.all(replies)) {
      expect(Object.values(reply)[0], JSON.stringify(reply)).toBeLessThan(500);
    }
  }
  expect(faults.mock.calls).toEqual([]);
});

test('an extremely nested request body is refused', async () => {
  expect(await post('me/name', `{"name":${ENDLESS}}`)).toBe(400);
});

test('an extremely nested realtime request is refused', async () => {
  const { socket } = await ana.connect('', '/sah');
  const answers: unknown[] = [];
  socket.io.engine.on('data', data => answers.push(data));
  // Written as raw text, because the Socket.IO client can't serialize such deep nesting.
  socket.io.engine.write(`2/sah,7["sit",{"id":${ENDLESS}}]`);
  await eventually(() => expect(answers.join()).toContain('"ok":false'));
  expect(faults.mock.calls).toEqual([]);
});

const REQUESTS = ['lobby', 'watch', 'chat', 'sit', 'bet', 'bets', 'spin', 'ready', 'act', 'leave'];

test.each(Object.keys(namespaces))('/%s: invalid realtime requests cause no crash', async name => {
  for (const value of ODD.map(each => JSON.parse(each))) {
    const { socket } = await ana.connect('', `/${name}`);
    const { tables } = await socket.emitWithAck('lobby', {});
    for (const id of ['nowhere', tables[0]?.id]) {
      for (const request of REQUESTS) {
        socket.emit(request, { id, seat: value, bets: value, text: value, action: value });
        socket.emit(request, { id: value });
        socket.emit(request, value);
      }
    }
    expect(await socket.emitWithAck('lobby', {})).toMatchObject({ ok: true });
    socket.disconnect();
  }
  expect(faults.mock.calls).toEqual([]);
});
