import { mkdirSync, mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createTransport } from 'nodemailer';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Mail, openMail } from './mail.ts';

vi.mock(import('nodemailer'), async original => ({
  ...(await original()),
  createTransport: vi.fn(() => ({ sendMail })) as never,
}));
const sendMail = vi.hoisted(() => vi.fn());
const told = vi.spyOn(console, 'error').mockReturnValue();

const HOUR = 3_600_000;
const access = { server: 'smtps://joc:secret@mail.example', from: 'joc@games.example' };
let data: string;
let mail: Mail;
let external: { mail?: typeof access };
beforeEach(() => {
  vi.useFakeTimers();
  sendMail.mockReset();
  told.mockClear();
  data = mkdtempSync(join(tmpdir(), 'mail-'));
  external = { mail: access };
  mail = openMail(data, Date.now, () => external);
});
afterEach(async () => {
  await mail.close();
  vi.useRealTimers();
  rmSync(data, { recursive: true });
});

const waiting = () => readdirSync(join(data, 'mail')).filter(name => name.endsWith('.txt')).length;
const receivers = () => sendMail.mock.calls.map(([{ to }]) => to);
const failure = (message: string, details: object) => Object.assign(new Error(message), details);

test('an e-mail stays until the mail server accepts it, and the log names the reason once', async () => {
  sendMail.mockRejectedValue(failure('connect ECONNREFUSED', { command: 'CONN' }));
  mail.send(1, 'ana@example.org', 'Salut', 'Apasă:\n\nhttps://games.example/x');
  await vi.advanceTimersByTimeAsync(HOUR);
  expect(waiting()).toBe(1);
  expect(told.mock.calls).toEqual([[expect.stringMatching('ECONNREFUSED')]]);
  // The portal doesn't try too often, because mail servers block such clients.
  expect(sendMail.mock.calls.length).toBeLessThan(15);
  sendMail.mockResolvedValue({});
  await vi.advanceTimersByTimeAsync(HOUR);
  expect(waiting()).toBe(0);
  expect(sendMail).toHaveBeenLastCalledWith({
    from: access.from,
    to: 'ana@example.org',
    subject: 'Salut',
    text: 'Apasă:\n\nhttps://games.example/x\n',
    messageId: sendMail.mock.calls[0][0].messageId,
  });
});

test.each([
  ['an unknown address is tried only once', '550 5.1.1 No such user', 'RCPT TO', true, 1],
  ['a busy mailbox is tried again', '450 4.2.1 Try later', 'RCPT TO', false, 2],
  [
    'a server that refuses every address is tried again',
    '554 5.7.1 Relay denied',
    'RCPT TO',
    true,
    2,
  ],
  ['a server that breaks off at one e-mail is tried again', 'Connection closed', 'CONN', false, 2],
])('%s, and other e-mails still arrive', async (_, message, command, permanent, attempts) => {
  const reason = `${message} https://games.example/parola?cod=x`;
  sendMail.mockImplementation(async ({ to }) => {
    if (to === 'bad@example.org') throw failure(reason, { command, permanent });
  });
  mail.send(1, 'bad@example.org', 'Salut', 'Text');
  mail.send(2, 'ana@example.org', 'Salut', 'Text');
  await vi.advanceTimersByTimeAsync(30_000);
  expect(receivers().filter(to => to === 'ana@example.org')).toHaveLength(1);
  expect(receivers().filter(to => to === 'bad@example.org')).toHaveLength(attempts);
  expect(told.mock.lastCall?.[0]).toMatch(message);
  expect(told.mock.lastCall?.[0]).not.toMatch('cod=');
});

test('an e-mail that has failed for hours delays a new one by ten minutes at most', async () => {
  sendMail.mockImplementation(async ({ to }) => {
    if (to === 'bad@example.org') throw failure('Connection closed', { command: 'CONN' });
  });
  mail.send(1, 'bad@example.org', 'Salut', 'Text');
  await vi.advanceTimersByTimeAsync(5 * HOUR);
  mail.send(2, 'ana@example.org', 'Salut', 'Text');
  await vi.advanceTimersByTimeAsync(HOUR / 6 + 2000);
  expect(receivers()).toContain('ana@example.org');
});

test("a file that can't be read is reported once, and later e-mails arrive", async () => {
  mkdirSync(join(data, 'mail', `${Date.now()}-0-1.txt`), { recursive: true });
  mail.send(2, 'ana@example.org', 'Salut', 'Text');
  await vi.advanceTimersByTimeAsync(HOUR);
  expect(receivers()).toEqual(['ana@example.org']);
  expect(told.mock.calls).toEqual([[expect.stringMatching('-0-1.txt')]]);
});

test('a correction of the mail server applies at once, also to e-mails saved before', async () => {
  sendMail.mockRejectedValue(failure('Invalid login', { command: 'AUTH PLAIN' }));
  mail.send(1, 'ana@example.org', 'Salut', 'Text');
  await vi.advanceTimersByTimeAsync(HOUR);
  sendMail.mockResolvedValue({});
  const server = 'smtps://joc:corrected@mail.example';
  external = { mail: { ...access, server } };
  await vi.advanceTimersByTimeAsync(2000);
  expect(waiting()).toBe(0);
  expect(createTransport).toHaveBeenLastCalledWith(server);
});
