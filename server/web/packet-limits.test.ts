import { createServer } from 'node:http';
import { type AddressInfo, connect } from 'node:net';
import { Server } from 'socket.io';
import { io as openLine } from 'socket.io-client';
import { expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { eventually } from '../../tests/kit/eventually.ts';
import { readProxies } from './address.ts';
import { limitConnections } from './connection-limit.ts';
import { signedInRequests } from './connections.ts';
import { connectionOptions, countPackets } from './packet-limits.ts';
import { openLimiter } from './rate-limits.ts';

test('packets that a client sent before it was disconnected for flooding are ignored', async () => {
  const limits = openLimiter({ packet: { seconds: 60, line: 10 } }, readProxies());
  const server = createServer();
  const io = new Server(server, connectionOptions(limits));
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));

  let heard = 0;
  const cut = new Promise(resolve => {
    io.engine.on('connection', connection =>
      connection.on('packet', () => heard++).on('close', resolve),
    );
  });
  const { port } = server.address() as AddressInfo;
  const connection = new WebSocket(`ws://127.0.0.1:${port}/socket.io/?EIO=4&transport=websocket`);
  connection.on('error', () => {});
  await new Promise(resolve => connection.on('open', resolve));
  for (let i = 0; i < 1000; i++) connection.send('0');
  await cut;
  expect(heard).toBeGreaterThan(5);
  expect(heard).toBeLessThan(20);
  await io.close();
});

test("idle connections don't displace a player who uses long polling", async () => {
  const limits = openLimiter({}, readProxies());
  const server = createServer();
  const io = new Server(server, connectionOptions(limits));
  countPackets(io, limits);
  limitConnections(server, readProxies(), 50);
  io.on('connection', ({ request }) => signedInRequests.add(request));
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  const { port } = server.address() as AddressInfo;

  const player = openLine(`http://127.0.0.1:${port}`, { transports: ['polling'] });
  let cuts = 0;
  player.on('disconnect', () => cuts++);
  // Returns whether the client's long-polling request is waiting for the next event.
  const waits = () => [...io.sockets.sockets.values()].some(({ conn }) => conn.transport.writable);
  await eventually(() => expect(player.connected && waits()).toBe(true));

  let silent = 0;
  const connections = Array.from({ length: 200 }, () =>
    connect(port, '127.0.0.1')
      .on('error', () => {})
      .on('close', () => silent++),
  );
  await eventually(() => expect(silent).toBeGreaterThanOrEqual(150));
  const news = new Promise(resolve => player.on('news', resolve));
  io.emit('news', 'still here');
  expect(await news).toBe('still here');
  expect(cuts).toBe(0);

  player.disconnect();
  for (const connection of connections) connection.destroy();
  await io.close();
});
