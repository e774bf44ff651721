import type { IncomingMessage } from 'node:http';
import { expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { befriend, type Client, newClient } from '../../tests/kit/client.ts';
import { eventually } from '../../tests/kit/eventually.ts';
import { openPortal } from '../../tests/kit/portal.ts';
import { readProxies } from './address.ts';
import { openLimiter } from './rate-limits.ts';

test("a client that exceeds a limit has to wait; other clients and other requests aren't affected", () => {
  let now = 0;
  const limits = {
    message: { seconds: 60, player: 6, address: 8 },
    chat: { seconds: 60, player: 1 },
  };
  const limiter = openLimiter(limits, readProxies(), () => now);
  const asks = (player: number, kind = 'message', address = 'school') => {
    try {
      limiter.count(kind, { player, address });
      return true;
    } catch (error) {
      expect((error as Error).message).toMatch(/secunde|minute/);
      return false;
    }
  };
  const served = (...asked: boolean[]) => asked.filter(Boolean).length;
  const seven = () => served(...Array.from({ length: 7 }, () => asks(1)));
  expect(seven()).toBe(6);
  expect([asks(1, 'chat'), asks(1, 'chat'), asks(1, 'move')]).toEqual([true, false, true]);
  expect([asks(2), asks(2), asks(3), asks(3, 'message', 'home')]).toEqual([
    true,
    true,
    false,
    true,
  ]);
  now += 20_001;
  expect(seven()).toBe(2);
  expect(seven()).toBe(0);
  now += 60_000;
  expect(seven()).toBe(6);
});

test.each([
  ['a player', '203.0.113.5', undefined, '203.0.113.5'],
  ['a player with a forged header', '203.0.113.5', '198.51.100.1', '203.0.113.5'],
  ['a player behind a local proxy', '127.0.0.1', '203.0.113.5', '203.0.113.5'],
  ['a forged header via a local proxy', '127.0.0.1', '198.51.100.1, 203.0.113.5', '203.0.113.5'],
  ['a player behind two proxies', '::1', '203.0.113.5, 10.2.0.9', '203.0.113.5'],
  ['an IPv4 address in IPv6 form', '::ffff:203.0.113.5', undefined, '203.0.113.5'],
  ['an address in an IPv6 network', '2001:db8:1:2:3:4:5:6', undefined, '2001:db8:1:2'],
])('finds the address to which the limits apply: %s', (_, remoteAddress, forwarded, address) => {
  const request = { socket: { remoteAddress }, headers: { 'x-forwarded-for': forwarded } };
  const proxies = readProxies('10.2.0.0/16');
  expect(proxies.origin(request as unknown as IncomingMessage)).toBe(address);
});

test('an invalid PROXY setting gives a clear message', () => {
  expect(() => readProxies('my-proxy')).toThrow('PROXY must be');
});

test('floods of calls, chat messages and realtime requests are refused', async () => {
  const portal = await openPortal();
  const [ana, dan] = [await newClient(portal.url), await newClient(portal.url)];
  await befriend(ana, dan);
  const many = Array.from({ length: 50 }, (_, i) => i);

  const messages = many.map(() => ana.ask('POST', `/api/messages/${dan.id}`, { text: 'Hei' }));
  const refused = (await Promise.all(messages)).filter(({ status }) => status === 429);
  expect(refused.length).toBeGreaterThan(10);
  expect(refused[0].data.error).toMatch('Prea multe cereri');
  await dan.post(`/api/messages/${ana.id}`, { text: 'Hei' });

  const { socket } = await ana.connect('', '/sah');
  const { tables } = await socket.emitWithAck('lobby', {});
  await socket.emitWithAck('watch', { id: tables[0].id });
  const lines = await Promise.all(many.map(i => socket.emitWithAck('chat', { text: `Hei ${i}` })));
  expect(lines.filter(({ ok }) => ok).length).toBeLessThan(10);
  expect(lines.at(-1)).toEqual({ ok: false, error: expect.stringMatching('Prea multe cereri') });

  for (let i = 0; i < 1000; i++) socket.emit('lobby', {});
  await eventually(() => expect(socket.connected).toBe(false));
  ana.close();
  await portal.close();
});

test('if all players have the same address, the log mentions the PROXY setting once', async () => {
  const log = vi.spyOn(console, 'log').mockReturnValue();
  const portal = await openPortal();
  const players: Client[] = [];
  for (let i = 0; i < 20; i++) players.push(await newClient(portal.url));
  const come = () => Promise.all(players.map(player => player.connect('sah')));
  await come();
  for (const player of players) player.close();
  await eventually(async () => expect(await players[0].get('/api/online')).toEqual({ games: {} }));
  await come();
  const told = log.mock.calls.filter(([said]) => /127\.0\.0\.1\. .* PROXY/.test(said));
  expect(told).toHaveLength(1);
  for (const player of players) player.close();
  log.mockRestore();
  await portal.close();
});

test.each([
  ['refused sign-ins', '0{"token":"nobody-knows-this-token"}'],
  ['heartbeat packets', '3'],
])('a connection is closed after too many %s', async (_, packet) => {
  const portal = await openPortal();
  const connection = new WebSocket(`${portal.url}/socket.io/?EIO=4&transport=websocket`);
  const closed = new Promise(resolve => connection.on('close', resolve).on('error', resolve));
  await new Promise(resolve => connection.on('open', resolve));
  for (let i = 0; i < 100; i++) connection.send(packet);
  await closed;
  await portal.close();
});

test('the number of new long-polling connections per address is limited', async () => {
  const portal = await openPortal({ limits: { line: { seconds: 60, address: 3 } } });
  const open = (transport: string) =>
    fetch(`${portal.url}/socket.io/?EIO=4&transport=${transport}`).then(({ ok }) => ok);
  const opened = [await open('polling'), await open('polling'), await open('polling')];
  expect([...opened, await open('polling')]).toEqual([true, true, true, false]);
  await portal.close();
});
