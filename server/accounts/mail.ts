import { existsSync, readFileSync, renameSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { isDeepStrictEqual } from 'node:util';
import { createTransport } from 'nodemailer';
import { openOutbox } from '../base/outbox.ts';
import { openRetries, type Retries } from '../base/retries.ts';
import { DAY } from '../base/week.ts';
import type { ExternalServices, MailAccess } from '../external-services.ts';
import { isAboutMessage, type MailError, reasonOf } from './mail-errors.ts';

/** Older e-mails are deleted, because their links have expired. */
const KEPT_MS = 7 * DAY;
const CHECK_INTERVAL_MS = 200;
/**
 * Maximum number of e-mails sent at the same time. The others don't wait for one at which the mail
 * server stalls. Some providers accept only three connections.
 */
const MAX_PARALLEL = 3;
/**
 * When the portal stops, it waits this long for the mail server's replies. E-mails without a reply
 * are sent again after the next start.
 */
const LAST_REPLY_MS = 10_000;

export interface Mail {
  send(player: number, to: string, subject: string, text: string): void;
  forget(player: number): void;
  close(): Promise<void>;
}

const FORMAT = /^To: (.*)\nSubject: (.*)\n\n([\s\S]*)$/;

/** Key of failures that concern all e-mails. The other keys in `retries` are file names. */
const SERVER = '';

/** Starts counting deliveries and failures anew, for another access to a mail server. */
const openAttempts = (access?: MailAccess) => ({ access, running: 0, retries: openRetries() });

/**
 * Saves e-mails as files in the data folder, and deletes each file once the mail server has
 * accepted it. Without a mail server, the files stay there.
 */
export function openMail(data: string, now: () => number, external: () => ExternalServices): Mail {
  const folder = join(data, 'mail');
  const outbox = openOutbox(folder, KEPT_MS, now);
  const deliveries = new Map<string, Promise<void>>();
  /** New e-mails. They are tried at once, even if the mail server has failed at another one. */
  const untried = new Set<string>();
  let attempts = openAttempts();

  async function deliver(name: string, access: MailAccess, retries: Retries): Promise<void> {
    const file = join(folder, name);
    const { server, from } = access;
    // With the same ID in each attempt, receivers recognise an e-mail that arrives twice.
    const messageId = `<${name}@${from.replace(/.*@|>/g, '')}>`;
    try {
      const [, to, subject, text] = FORMAT.exec(readFileSync(file, 'utf8')) ?? [];
      await createTransport(server).sendMail({ from, to, subject, text, messageId });
      rmSync(file, { force: true });
      retries.clear(name);
      retries.clear(SERVER);
    } catch (thrown) {
      // The e-mail may have been deleted meanwhile, together with the account.
      if (!existsSync(file)) return;
      // After a correction in services.json, the failures of the previous access would mislead.
      if (retries !== attempts.retries) return;
      const error = thrown as MailError;
      const reason = reasonOf(error);
      const isNewReason = retries.pause(name, reason);
      if (!isAboutMessage(error)) {
        if (retries.pause(SERVER, reason) && isNewReason)
          console.error(`E-mails can't be sent yet, for example ${file}: ${reason}`);
        return;
      }
      retries.clear(SERVER);
      if (error.permanent) {
        renameSync(file, `${file}.refused`);
        console.error(`The mail server refused an e-mail, now in ${file}.refused: ${reason}`);
      } else if (isNewReason) console.error(`${file} can't be sent yet: ${reason}`);
    }
  }

  function sendWaiting(): void {
    const { mail } = external();
    if (!mail) return;
    // After a correction in services.json, neither earlier failures nor stalled deliveries count.
    if (!isDeepStrictEqual(mail, attempts.access)) attempts = openAttempts(mail);
    const current = attempts;
    const { retries } = current;
    // E-mails that have failed come last, so that they don't hold up the others.
    const names = outbox.names('txt');
    names.sort((a, b) => Number(retries.hasFailed(a)) - Number(retries.hasFailed(b)));
    for (const name of names) {
      if (current.running === MAX_PARALLEL) return;
      if (deliveries.has(name) || retries.isPaused(name)) continue;
      if (retries.isPaused(SERVER) && !untried.has(name)) continue;
      untried.delete(name);
      current.running++;
      const delivery = deliver(name, mail, retries).finally(() => {
        current.running--;
        deliveries.delete(name);
      });
      deliveries.set(name, delivery);
    }
  }

  const checking = setInterval(sendWaiting, CHECK_INTERVAL_MS).unref();

  return {
    send(player, to, subject, text) {
      const name = outbox.put(player, 'txt', `To: ${to}\nSubject: ${subject}\n\n${text}\n`);
      if (external().mail) untried.add(name);
      else console.log(`No mail server is set up, so an e-mail stays in ${join(folder, name)}`);
    },
    forget: outbox.forget,
    async close() {
      clearInterval(checking);
      const replies = Promise.all(deliveries.values());
      await Promise.race([replies, new Promise(done => setTimeout(done, LAST_REPLY_MS).unref())]);
    },
  };
}
