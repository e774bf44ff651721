import { markOf } from '../base/mark.ts';
import { device } from '../base/storage.ts';
import { link } from './player.ts';

// The lists contain only hashes, because the next user of the browser can read them.

const TOKEN = 'veskora_token';
/** Sessions that another sign-in in this browser has replaced. Open pages may still use them. */
const REPLACED = 'vq_replaced_sessions';
/** Codes of links for a new password that the player has opened in this browser. */
const PASSWORD_LINKS = 'vq_password_links';
/** What the player has ended by signing out, until the server has confirmed it. */
export const ENDED = 'vq_ended_sessions';

// Earlier versions stored the tokens and codes themselves, which have 32 characters.
const read = (list: string): string[] =>
  ((device.readJson(list) as string[] | undefined) ?? []).map(each =>
    each.length === 32 ? markOf(each) : each,
  );
const addToEnded = (...marks: string[]): void =>
  device.writeJson(ENDED, [...new Set([...read(ENDED), ...marks])]);

/** Loads the session token that is stored on this device. */
export function recallToken(): void {
  link.token = device.read(TOKEN);
}

/**
 * Returns whether the player has signed in on another page, which this one doesn't show. A guest's page
 * then needs a button to sign out, too.
 */
export const isSignedInElsewhere = (): boolean => ![null, link.token].includes(device.read(TOKEN));

export function keepToken(token: string): void {
  link.token = token;
  const replaced = device.read(TOKEN);
  if (replaced === token) return;
  if (replaced) device.writeJson(REPLACED, [...read(REPLACED), markOf(replaced)]);
  device.write(TOKEN, token);
}

/** A session that the player has opened but may not want to use. Only this page knows it. */
let undecided: string | null = null;
addEventListener('pagehide', () => undecided && void endSome([markOf(undecided)]));

/** Returns to the browser's previous session until the player has decided about the new one. */
export function setAside(token: string, previous: string): void {
  undecided = token;
  device.write(TOKEN, previous);
}

/** Uses the session that was set aside, or ends it. */
export function settle(isWanted: boolean): void {
  const token = undecided;
  undecided = null;
  if (token && isWanted) keepToken(token);
  else if (token) endUnused(token);
}

/** Forgets this page's session. The browser may already have another one. */
export function forgetToken(): void {
  if (device.read(TOKEN) === link.token) device.remove(TOKEN);
  link.token = null;
}

/**
 * Signs out of all sessions in this browser. The server ends them, too, because the browser's files
 * may still contain their tokens. The same goes for links for a new password.
 */
export function signOut(): Promise<unknown> {
  const { token } = link;
  const present = [device.read(TOKEN), token].filter(each => each !== null).map(markOf);
  addToEnded(...read(REPLACED), ...read(PASSWORD_LINKS), ...present);
  device.remove(REPLACED);
  device.remove(PASSWORD_LINKS);
  device.remove(TOKEN);
  link.token = null;
  return endSessions(token);
}

/** Ends a session that was opened but isn't used, because the player stays in another account. */
export function endUnused(token: string): void {
  addToEnded(markOf(token));
  void endSessions();
}

/**
 * Signs out of the accounts that this browser has left. After a link has opened a guest's account,
 * the player has no button for it.
 */
export function endReplaced(): void {
  addToEnded(...read(REPLACED));
  device.remove(REPLACED);
  void endSessions();
}

/**
 * Lets the server end what the player has ended by signing out. Without a reply, the next page tries
 * again. The request continues after this page has closed.
 */
export async function endSessions(current?: string | null): Promise<void> {
  const ended = read(ENDED);
  if (link.mode !== 'remote' || !(current || ended.length > 0)) return;
  void closeNotifications().catch(() => {});
  const requests = [];
  // The server refuses long requests.
  for (let first = 0; first === 0 || first < ended.length; first += 100)
    requests.push(endSome(ended.slice(first, first + 100), current));
  await Promise.all(requests);
}

async function endSome(ended: string[], current?: string | null): Promise<void> {
  const ask = (keepalive: boolean) =>
    fetch(`${link.base}/api/auth/logout`, {
      method: 'POST',
      keepalive,
      headers: {
        'content-type': 'application/json',
        ...(current && { authorization: `Bearer ${current}` }),
      },
      body: JSON.stringify({ ended }),
    });
  // Browsers allow few requests that continue after their page, and other sites can use them up.
  const reply = await ask(true)
    .catch(() => ask(false))
    .catch(() => {});
  const waiting = read(ENDED).filter(each => !ended.includes(each));
  if (reply?.ok) device.writeJson(ENDED, waiting);
}

/** Removes the player's messages from the device's list of notifications. */
async function closeNotifications(): Promise<void> {
  const worker = await navigator.serviceWorker?.getRegistration('/');
  for (const notification of (await worker?.getNotifications()) ?? []) notification.close();
}
