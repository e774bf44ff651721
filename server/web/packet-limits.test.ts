import { createServer } from 'node:http';
import { type AddressInfo, connect } from 'node:net';
import { Server } from 'socket.io';
import { io as openLine } from 'socket.io-client';
import { expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { soon } from '../../tests/kit/soon.ts';
import { knowProxies } from './address.ts';
import { limitConnections } from './connection-limit.ts';
import { signedIn } from './connections.ts';
import { countPackets, lineRules } from './packet-limits.ts';
import { openLimiter } from './rate-limits.ts';

test('packets that a client sent before it was disconnected for flooding are ignored', async () => {
  const limits = openLimiter({ packet: { seconds: 60, line: 10 } }, knowProxies());
  const server = createServer();
  const io = new Server(server, lineRules(limits));
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));

  let heard = 0;
  const cut = new Promise(resolve => {
    io.engine.on('connection', line => line.on('packet', () => heard++).on('close', resolve));
  });
  const { port } = server.address() as AddressInfo;
  const line = new WebSocket(`ws://127.0.0.1:${port}/socket.io/?EIO=4&transport=websocket`);
  line.on('error', () => {});
  await new Promise(resolve => line.on('open', resolve));
  for (let i = 0; i < 1000; i++) line.send('0');
  await cut;
  expect(heard).toBeGreaterThan(5);
  expect(heard).toBeLessThan(20);
  await io.close();
});

test("idle connections don't displace a player who uses long polling", async () => {
  const limits = openLimiter({}, knowProxies());
  const server = createServer();
  const io = new Server(server, lineRules(limits));
  countPackets(io, limits);
  limitConnections(server, knowProxies(), 50);
  io.on('connection', ({ request }) => signedIn.add(request));
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  const { port } = server.address() as AddressInfo;

  const player = openLine(`http://127.0.0.1:${port}`, { transports: ['polling'] });
  let cuts = 0;
  player.on('disconnect', () => cuts++);
  // Returns whether the client's long-polling request is waiting for the next event.
  const waits = () => [...io.sockets.sockets.values()].some(({ conn }) => conn.transport.writable);
  await soon(() => expect(player.connected && waits()).toBe(true));

  let silent = 0;
  const lines = Array.from({ length: 200 }, () =>
    connect(port, '127.0.0.1')
      .on('error', () => {})
      .on('close', () => silent++),
  );
  await soon(() => expect(silent).toBeGreaterThanOrEqual(150));
  const news = new Promise(resolve => player.on('news', resolve));
  io.emit('news', 'still here');
  expect(await news).toBe('still here');
  expect(cuts).toBe(0);

  player.disconnect();
  for (const line of lines) line.destroy();
  await io.close();
});
