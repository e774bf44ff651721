import { EventEmitter } from 'node:events';
import type { Server } from 'node:http';
import { expect, test } from 'vitest';
import { knowProxies } from './address.ts';
import { limitConnections } from './connection-limit.ts';

test('one address cannot take all connections; others and a proxy of ours are not touched', () => {
  const server = new EventEmitter();
  limitConnections(server as Server, knowProxies('198.51.100.0/24'));
  const connect = (remoteAddress: string) => {
    const socket = Object.assign(new EventEmitter(), { remoteAddress, open: true, destroy() {} });
    socket.destroy = () => {
      socket.open = false;
    };
    server.emit('connection', socket);
    return socket;
  };
  const crowd = Array.from({ length: 600 }, () => connect('203.0.113.5'));
  expect(crowd.filter(({ open }) => open).length).toBe(500);
  expect(connect('203.0.113.6').open).toBe(true);
  crowd[0].emit('close');
  expect(connect('203.0.113.5').open).toBe(true);
  for (const proxy of ['::1', '198.51.100.7']) {
    const through = Array.from({ length: 600 }, () => connect(proxy));
    expect(through.every(({ open }) => open)).toBe(true);
  }
});
