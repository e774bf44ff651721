import { createServer } from 'node:http';
import { type AddressInfo, connect, type Socket } from 'node:net';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { eventually } from '../../tests/kit/eventually.ts';
import { readProxies } from './address.ts';
import { limitConnections } from './connection-limit.ts';
import { signedInRequests } from './connections.ts';

const MOST = 100;
let server: ReturnType<typeof createServer>;
let port: number;
let players: number;
let opened: Socket[];
beforeEach(async () => {
  players = 0;
  opened = [];
  server = createServer(({ url }, reply) => {
    if (url !== '/never') reply.end('x');
  });
  server.on('upgrade', (request, connection) => {
    signedInRequests.add(request);
    players++;
    connection.resume().on('close', () => players--);
  });
  limitConnections(server, readProxies(), MOST, 3 * MOST);
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  port = (server.address() as AddressInfo).port;
});
afterEach(() => {
  for (const connection of opened) connection.destroy();
  server.close();
});

/**
 * Opens connections that send this text and stay open. Returns a function that counts those closed
 * by the server.
 */
function open(count: number, text: string): () => number {
  let cut = 0;
  for (let i = 0; i < count; i++) {
    const connection = connect(port, '127.0.0.1');
    connection.on('error', () => {}).on('close', () => cut++);
    connection.resume().write(text);
    opened.push(connection);
  }
  return () => cut;
}

const GET = 'GET / HTTP/1.1\r\nhost: x\r\n\r\n';
const UPGRADE = GET.replace('host', 'connection: upgrade\r\nupgrade: websocket\r\nhost');

async function answer(): Promise<string> {
  const connection = connect(port, '127.0.0.1');
  connection.write(GET);
  opened.push(connection);
  return String(await new Promise(resolve => connection.on('data', resolve).on('close', resolve)));
}

test.each([
  ['idle connections', ''],
  ['incomplete requests', GET.slice(0, -4)],
  ['requests that are never answered', GET.replace('/', '/never')],
])('new requests are still answered when an address reaches its limit with %s', async (_, text) => {
  const cut = open(MOST + 50, text);
  await eventually(() => expect(cut()).toBe(50));
  expect(await answer()).toMatch('200 OK');
});

test('when many addresses open too many connections, the oldest are closed, but not those of players', async () => {
  open(MOST / 2, UPGRADE);
  await eventually(() => expect(players).toBe(MOST / 2));
  const cuts = Array.from({ length: 8 }, (_, i) => {
    const from = `/never HTTP/1.1\r\nx-forwarded-for: 203.0.113.${i}`;
    return open(MOST / 2, GET.replace('/ HTTP/1.1', from));
  });
  await eventually(() => expect(cuts.reduce((sum, cut) => sum + cut(), 0)).toBe(1.5 * MOST));
  expect(await answer()).toMatch('200 OK');
  expect(players).toBe(MOST / 2);
});

test('when players hold all connections, new ones are still accepted, and displace fewer than half of the players', async () => {
  open(MOST, UPGRADE);
  await eventually(() => expect(players).toBe(MOST));
  expect(await answer()).toMatch('200 OK');
  const cut = open(MOST, '');
  await eventually(() => expect(cut()).toBeGreaterThan(MOST / 2));
  expect(players).toBeGreaterThan(MOST / 2);
});
