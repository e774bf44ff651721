import { byId } from '../base/dom.ts';
import { block } from './blocker.ts';
import { sendRequest } from './send-request.ts';

/** Shortest and longest interval between two checks whether the maintenance is over. */
const CHECK_MS = [10_000, 25_000];
const REQUEST_TIMEOUT_MS = 4000;

let checking = false;

/** Covers the page with the maintenance message, and reloads the page after the maintenance. */
export function blockForMaintenance(message: string): void {
  block('MENTENANȚĂ', message, () => location.reload());
  if (checking) return;
  checking = true;
  checkLater();
}

function checkLater(): void {
  // The interval is random, so that thousands of pages don't reload at the same moment.
  const [shortest, longest] = CHECK_MS;
  setTimeout(check, shortest + Math.random() * (longest - shortest));
}

async function check(): Promise<void> {
  // During maintenance, the server rejects this request with the status 503, except from admins.
  const reply = await sendRequest('GET', '/api/inbox/unread', undefined, {
    timeout: REQUEST_TIMEOUT_MS,
  }).catch(() => undefined);
  // 401: the session has ended meanwhile. The reloaded page asks the player to sign in again.
  if (!reply?.ok && reply?.status !== 401) {
    checkLater();
    return;
  }
  checking = false;
  // If a game is running in the page, the browser asks before reloading, and the player may stay.
  byId('vqBlocker')?.remove();
  location.reload();
}
