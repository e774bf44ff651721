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
const log = vi.spyOn(console, 'error').mockReturnValue();
const notes = vi.spyOn(console, 'log').mockReturnValue();

const SECOND = 1000;
const HOUR = 3600 * SECOND;
const LINK = 'https://games.example/parola?cod=w0IS2ZqvTc-8mHW-YlZGc3219Ka_OwQt';
const access = { server: 'smtps://joc:secret@mail.example', from: 'joc@games.example' };
let data: string;
let mail: Mail;
let external: { mail?: typeof access };
beforeEach(() => {
  vi.useFakeTimers();
  sendMail.mockReset();
  log.mockClear();
  data = mkdtempSync(join(tmpdir(), 'mail-'));
  external = { mail: access };
  mail = openMail(data, Date.now, () => external);
});
afterEach(async () => {
  await Promise.all([mail.close(), vi.runAllTimersAsync()]);
  vi.useRealTimers();
  rmSync(data, { recursive: true });
});

const send = (...names: string[]): void => {
  for (const name of names) mail.send(1, `${name}@example.org`, 'Salut', LINK);
};
const files = () => readdirSync(join(data, 'mail'));
/** Returns how often the portal tried to send an e-mail to this address. */
const attempts = (name: string) =>
  sendMail.mock.calls.filter(([{ to }]) => to === `${name}@example.org`).length;

const failure = (message: string, details: object) => Object.assign(new Error(message), details);
const refused = failure('connect ECONNREFUSED', { command: 'CONN' });
/** The mail server accepts all e-mails, except those to "bad". */
const failAtBad = (work: () => unknown) =>
  sendMail.mockImplementation(async ({ to }) => to === 'bad@example.org' && work());

test('an e-mail stays until the mail server accepts it, and the log names the reason once', async () => {
  sendMail.mockRejectedValue(refused);
  send('ana');
  await vi.advanceTimersByTimeAsync(HOUR / 2);
  expect(files()).toHaveLength(1);
  expect(log.mock.calls).toEqual([[expect.stringMatching('ECONNREFUSED')]]);
  sendMail.mockResolvedValue({});
  await vi.advanceTimersByTimeAsync(HOUR / 4);
  expect(files()).toEqual([]);
  expect(sendMail).toHaveBeenLastCalledWith({
    from: access.from,
    to: 'ana@example.org',
    subject: 'Salut',
    text: `${LINK}\n`,
    messageId: sendMail.mock.calls[0][0].messageId,
  });
});

test.each([
  ['unknown addresses are tried only once', 'refused', '550 5.1.1 No such user', 'RCPT TO', true],
  ['busy mailboxes are tried again', 'txt', '450 4.2.1 Try later', 'RCPT TO', false],
  ['a server that refuses every address is tried again', 'txt', '554 5.7.1 No', 'RCPT TO', true],
  ['a server that breaks off is tried again', 'txt', 'Closed', 'CONN', undefined],
])('%s, and an older e-mail still arrives', async (_, ending, response, command, permanent) => {
  failAtBad(() => {
    throw failure(`Failed: ${response} ${LINK}`, { response, command, permanent });
  });
  external = {};
  send('ana', 'bad', 'bad', 'bad');
  external = { mail: access };
  await vi.advanceTimersByTimeAsync(30 * SECOND);
  expect(attempts('ana')).toBe(1);
  expect(attempts('bad') > 3).toBe(ending === 'txt');
  expect(files().map(file => file.split('.').pop())).toEqual([ending, ending, ending]);
  expect(log.mock.lastCall?.[0]).toMatch(response);
  expect(log.mock.calls.join()).not.toMatch('w0IS2ZqvTc');
});

test.each([
  ['breaks off', () => Promise.reject(refused)],
  ['stalls', () => new Promise(done => setTimeout(done, HOUR))],
])("a mail server that always %s at one e-mail doesn't delay a new one", async (_, work) => {
  failAtBad(work);
  send('bad');
  await vi.advanceTimersByTimeAsync(HOUR / 2);
  sendMail.mockRejectedValueOnce(failure('450 Greylisted', { command: 'RCPT TO' }));
  send('ana');
  await vi.advanceTimersByTimeAsync(2 * SECOND);
  expect(attempts('ana')).toBe(1);
  await vi.advanceTimersByTimeAsync(10 * SECOND);
  expect(attempts('ana')).toBe(2);
});

test("addresses that can't be read don't delay an older e-mail", async () => {
  failAtBad(() => {
    throw failure('No valid address', { code: 'EENVELOPE', command: 'API' });
  });
  external = {};
  send('ana', 'bad', 'bad', 'bad');
  external = { mail: access };
  await vi.advanceTimersByTimeAsync(3 * SECOND);
  expect(attempts('ana')).toBe(1);
});

test('without a mail server, e-mails stay, and the log names their files', async () => {
  external = {};
  send('ana');
  await vi.advanceTimersByTimeAsync(2 * SECOND);
  expect(notes.mock.lastCall?.[0]).toContain(join(data, 'mail', files()[0]));
});

test('a mail server that is down gets few requests, however many e-mails are waiting', async () => {
  external = {};
  send(...Array.from({ length: 300 }, (_, i) => `player-${i}`));
  external = { mail: access };
  sendMail.mockRejectedValue(refused);
  await vi.advanceTimersByTimeAsync(HOUR / 2);
  expect(sendMail.mock.calls.length).toBeLessThan(30);
  sendMail.mockResolvedValue({});
  await vi.advanceTimersByTimeAsync(HOUR / 4);
  expect(files()).toEqual([]);
});

test('a correction of the mail server applies at once, also to e-mails saved before', async () => {
  sendMail.mockRejectedValueOnce(refused);
  send('ana');
  await vi.advanceTimersByTimeAsync(2 * SECOND);
  // The wrong server doesn't reply.
  const timeout = failure('Greeting never received', { command: 'CONN' });
  sendMail.mockReturnValue(new Promise((_, fail) => setTimeout(fail, 30 * SECOND, timeout)));
  send('ion', 'eva', 'dan');
  await vi.advanceTimersByTimeAsync(2 * SECOND);
  sendMail.mockResolvedValue({});
  const server = 'smtps://joc:corrected@mail.example';
  external = { mail: { ...access, server } };
  await vi.advanceTimersByTimeAsync(2 * SECOND);
  expect(attempts('ana')).toBe(2);
  expect(createTransport).toHaveBeenLastCalledWith(server);
  await vi.advanceTimersByTimeAsync(60 * SECOND);
  expect(files()).toEqual([]);
  expect(log.mock.calls.join()).not.toMatch(timeout.message);
});

test('when the portal stops, it waits for the reply to an e-mail and sends no others', async () => {
  sendMail.mockReturnValue(new Promise(done => setTimeout(done, 2 * SECOND)));
  send('ana', 'ion', 'eva', 'dan');
  await vi.advanceTimersByTimeAsync(SECOND);
  const filesAtTheEnd = mail.close().then(files);
  await vi.advanceTimersByTimeAsync(2 * SECOND);
  expect(await filesAtTheEnd).toHaveLength(1);
});

test("an e-mail isn't tried again after its account was deleted during the delivery", async () => {
  sendMail.mockImplementation(async () => {
    mail.forget(1);
    throw failure('Try later', { command: 'RCPT TO' });
  });
  send('ana');
  await vi.advanceTimersByTimeAsync(HOUR / 4);
  expect([attempts('ana'), files(), log.mock.calls]).toEqual([1, [], []]);
});

test('an e-mail whose links have expired is deleted instead of sent', async () => {
  external = {};
  send('ana');
  vi.setSystemTime(Date.now() + 8 * 24 * HOUR);
  external = { mail: access };
  await vi.advanceTimersByTimeAsync(2 * SECOND);
  expect([attempts('ana'), files()]).toEqual([0, []]);
});

test("a file that can't be read is reported once, and later e-mails arrive", async () => {
  mkdirSync(join(data, 'mail', `${Date.now()}-0-1.txt`), { recursive: true });
  send('ana');
  await vi.advanceTimersByTimeAsync(HOUR / 4);
  expect(attempts('ana')).toBe(1);
  expect(log.mock.calls).toEqual([[expect.stringMatching('-0-1.txt')]]);
});
