import { createServer, get } from 'node:http';
import { type AddressInfo, connect } from 'node:net';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { readProxies } from './address.ts';
import { queueRequests } from './request-queue.ts';

let asked: string[];
let server: ReturnType<typeof createServer>;
let port: number;
beforeEach(async () => {
  asked = [];
  server = createServer(({ url, headers }, reply) => {
    asked.push(`${headers['x-forwarded-for']} ${headers['user-agent']}`);
    if (url !== '/never') setTimeout(() => reply.end('x'), 5);
  });
  queueRequests(server, readProxies());
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  port = (server.address() as AddressInfo).port;
});
afterEach(() => {
  vi.useRealTimers();
  server.close();
  server.closeAllConnections();
});

const ask = (from: string, browser: string) =>
  new Promise((resolve, reject) => {
    const headers = { 'x-forwarded-for': from, 'user-agent': browser };
    get({ port, agent: false, headers }, reply => {
      reply.resume().on('end', resolve);
    }).on('error', reject);
  });

test('a flood of requests from one address is answered completely, without delaying other clients', async () => {
  // With fake timers, the queue's turns don't depend on the machine's speed.
  vi.useFakeTimers({ toFake: ['setTimeout', 'performance'] });
  const crowd = Array.from({ length: 400 }, () => ask('203.0.113.5', 'one'));
  while (asked.length < 200) await new Promise(setImmediate);
  const others = [ask('203.0.113.5', 'another'), ask('203.0.113.6', 'one')];
  while (!asked.includes('203.0.113.6 one')) await new Promise(setImmediate);
  expect(asked.length).toBe(201);

  let answered = false;
  void Promise.all([...others, ...crowd]).then(() => {
    answered = true;
  });
  while (!answered) {
    vi.advanceTimersByTime(10);
    await new Promise(setImmediate);
  }
  expect(asked.length).toBe(402);
  // The queue alternates between the browsers at one address, so a second browser needn't wait
  // until all requests of the first are answered.
  expect(asked.indexOf('203.0.113.5 another')).toBeLessThan(300);
});

test.each([
  [
    'both sent together',
    (connection: { write(text: string): unknown }, text: string) => connection.write(text + text),
  ],
  [
    'the second before the first is answered',
    (connection: { write(text: string): unknown }, text: string) => {
      connection.write(text);
      setTimeout(() => connection.write(text), 1);
    },
  ],
])('closes a connection with two requests at a time: %s', async (_, send) => {
  const connection = connect(port, '127.0.0.1');
  let answered = '';
  connection.on('data', data => {
    answered += data;
  });
  send(connection, 'GET /never HTTP/1.1\r\nhost: x\r\n\r\n');
  await new Promise(resolve => connection.on('error', () => {}).on('close', resolve));
  expect(answered).not.toMatch('200 OK');
});
