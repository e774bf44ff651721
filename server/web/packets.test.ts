import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Server } from 'socket.io';
import { expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { knowProxies } from './address.ts';
import { openLimiter } from './limits.ts';
import { lineRules } from './packets.ts';

test('what a flood sent before its line was cut is heard no more', async () => {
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
