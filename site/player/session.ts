import { device } from '../base/storage.ts';
import { link } from './player.ts';

const TOKEN = 'veskora_token';
/** Sessions that the browser no longer uses. Other open pages may still do so. */
const EARLIER = 'vq_earlier_sessions';

/** Loads the session token that is stored on this device. */
export function recallToken(): void {
  link.token = device.read(TOKEN);
}

export function keepToken(token: string): void {
  link.token = token;
  if (device.read(TOKEN) === token) return;
  rememberEarlier();
  device.write(TOKEN, token);
}

export function forgetToken(): void {
  rememberEarlier();
  link.token = null;
  device.remove(TOKEN);
}

const earlierSessions = (): string[] => (device.readJson(EARLIER) as string[] | undefined) ?? [];

function rememberEarlier(): void {
  const token = device.read(TOKEN);
  if (token) device.writeJson(EARLIER, [...new Set([...earlierSessions(), token])].slice(-100));
}

/** Removes the player's messages from the device's list of notifications. */
async function closeNotifications(): Promise<void> {
  const worker = await navigator.serviceWorker?.getRegistration('/');
  for (const notification of (await worker?.getNotifications()) ?? []) notification.close();
}

/**
 * Ends this browser's earlier sessions on the server, and `current`, because the browser's files may
 * still contain their tokens. Also closes the player's notifications. The request continues after the
 * page has closed.
 */
export async function endSessions(current?: string | null): Promise<void> {
  void closeNotifications().catch(() => {});
  const sessions = earlierSessions();
  if (link.mode !== 'remote' || !(current || sessions.length > 0)) return;
  const reply = await fetch(`${link.base}/api/auth/logout`, {
    method: 'POST',
    keepalive: true,
    headers: {
      'content-type': 'application/json',
      ...(current && { authorization: `Bearer ${current}` }),
    },
    body: JSON.stringify({
      sessions,
      ...(current && { passwordLink: device.read('vq_password_link') }),
    }),
  }).catch(() => {});
  // Otherwise, the next page without a session tries again.
  if (reply?.ok)
    device.writeJson(
      EARLIER,
      earlierSessions().filter(token => !sessions.includes(token)),
    );
}
