import { existsSync, readFileSync, renameSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { createTransport } from 'nodemailer';
import { openOutbox } from '../base/outbox.ts';
import { DAY } from '../base/week.ts';
import type { ExternalServices, MailAccess } from '../external-services.ts';

/**
 * E-mails older than this are deleted when the next one is saved, because their links have expired.
 */
const KEPT_MS = 7 * DAY;
const CHECK_INTERVAL_MS = 1000;
/** Pause after a failure; it doubles with each further one. */
const PAUSE_MS = 10_000;
const LONGEST_PAUSE_MS = 600_000;
/**
 * When the portal stops, it waits this long for the mail server's reply. Without it, the portal
 * would send the e-mail again after the next start.
 */
const LAST_REPLY_MS = 3000;

export interface Mail {
  send(player: number, to: string, subject: string, text: string): void;
  forget(player: number): void;
  close(): Promise<void>;
}

const FORMAT = /^To: (.*)\nSubject: (.*)\n\n([\s\S]*)$/;

interface MailError extends Error {
  code?: string;
  /**
   * The SMTP command that failed, or `API` if nodemailer refused the e-mail. Undefined if the file
   * can't be read.
   */
  command?: string;
  /** Whether the server said that a further attempt would fail, too. */
  permanent?: boolean;
}

/** Returns whether the failure concerns only this e-mail, not all of them. */
const isAboutMessage = ({ command, code }: MailError): boolean =>
  !command ||
  command === 'RCPT TO' ||
  command === 'DATA' ||
  (command === 'API' && code === 'EENVELOPE');

/**
 * Returns whether the mail server will never accept this e-mail, for example because the address
 * doesn't exist. Codes like 5.7.1 mean that the server doesn't accept anything from this sender.
 */
const isRefused = (error: MailError): boolean =>
  isAboutMessage(error) && error.permanent === true && !/\b5\.7\.\d/.test(error.message);

/**
 * Saves e-mails as files in the data folder, and deletes each file once the mail server has
 * accepted it. Without a mail server, the files stay there.
 */
export function openMail(data: string, now: () => number, external: () => ExternalServices): Mail {
  const folder = join(data, 'mail');
  const outbox = openOutbox(folder, KEPT_MS, now);
  /** The failures after which an e-mail, or all of them, have to wait for the next attempt. */
  const failures = new Map<string, { reason: string; ms: number; until: number }>();
  let lastAccess = '';
  let sending: Promise<void> | undefined;
  let closed = false;

  const isPaused = (key: string): boolean => (failures.get(key)?.until ?? 0) > performance.now();

  /** Returns whether the reason differs from that of the previous failure. */
  function pause(key: string, reason: string): boolean {
    const last = failures.get(key);
    const ms = last ? Math.min(2 * last.ms, LONGEST_PAUSE_MS) : PAUSE_MS;
    failures.set(key, { reason, ms, until: performance.now() + ms });
    return last?.reason !== reason;
  }

  async function sendFile(name: string, { server, from }: MailAccess): Promise<void> {
    const file = join(folder, name);
    // With the same ID in each attempt, receivers recognise an e-mail that arrives twice.
    const messageId = `<${name}@${from.replace(/.*@|>/g, '')}>`;
    try {
      const [, to, subject, text] = FORMAT.exec(readFileSync(file, 'utf8')) ?? [];
      await createTransport(server).sendMail({ from, to, subject, text, messageId });
      rmSync(file, { force: true });
      failures.delete(name);
      failures.delete(server);
    } catch (thrown) {
      const error = thrown as MailError;
      // The server may quote the e-mail, whose link gives access to the account.
      const reason = error.message.replace(/https?:\S+/g, '…');
      const isNew = pause(name, reason);
      if (isRefused(error)) {
        if (existsSync(file)) renameSync(file, `${file}.refused`);
        console.error(`The mail server refused an e-mail, now in ${file}.refused: ${reason}`);
      } else if (isAboutMessage(error)) {
        if (isNew) console.error(`${file} can't be sent yet: ${reason}`);
      } else if (pause(server, reason)) {
        console.error(`E-mails can't be sent. The portal keeps trying. ${reason}`);
      }
    }
  }

  async function sendWaiting(mail: MailAccess): Promise<void> {
    // After a correction in services.json, everything is tried again at once.
    const access = JSON.stringify(mail);
    if (access !== lastAccess) failures.clear();
    lastAccess = access;
    // An e-mail at which the server always fails must not hold up the others, so it comes last.
    const names = outbox.names('txt');
    names.sort((a, b) => Number(failures.has(a)) - Number(failures.has(b)));
    for (const name of names) {
      if (closed || isPaused(mail.server)) return;
      if (!isPaused(name) && existsSync(join(folder, name))) await sendFile(name, mail);
    }
  }

  const checking = setInterval(() => {
    const { mail } = external();
    if (!mail || sending) return;
    sending = sendWaiting(mail).finally(() => {
      sending = undefined;
    });
  }, CHECK_INTERVAL_MS);
  checking.unref();

  return {
    send(player, to, subject, text) {
      const name = outbox.put(player, 'txt', `To: ${to}\nSubject: ${subject}\n\n${text}\n`);
      if (!external().mail)
        console.log(`No mail server is set up, so an e-mail stays in ${join(folder, name)}`);
    },
    forget: outbox.forget,
    async close() {
      closed = true;
      clearInterval(checking);
      await Promise.race([sending, new Promise(done => setTimeout(done, LAST_REPLY_MS).unref())]);
    },
  };
}
