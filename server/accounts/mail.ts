import { join } from 'node:path';
import { openOutbox } from '../base/outbox.ts';
import { DAY } from '../base/week.ts';

/**
 * E-mails older than this are deleted when the next one is saved, because their links have expired.
 */
const KEPT_MS = 7 * DAY;

export interface Mail {
  send(player: number, to: string, subject: string, text: string): void;
  forget(player: number): void;
}

/** Saves e-mails as files in the data folder; this server doesn't send them. */
export function openMail(data: string, now: () => number): Mail {
  const { put, forget } = openOutbox(join(data, 'mail'), KEPT_MS, now);
  return {
    send: (player, to, subject, text) =>
      put(player, 'txt', `To: ${to}\nSubject: ${subject}\n\n${text}\n`),
    forget,
  };
}
