import { record } from '../../../logic/base/input.ts';
import { scope } from '../../base/scope.ts';
import { device } from '../../base/storage.ts';

// A browser has one push subscription, for which the server knows one session. After another
// sign-in, the page sends the subscription again, and the server moves it to the new session.

/** Stores the URL of the subscription, and the session for which it was last sent. */
const SENT = 'vq_push';

const lastSent = () => record(device.readJson(SENT));

/** Returns the beginning of the session token, which identifies the session but doesn't open it. */
const session = (): string | undefined => scope.VeskProfile?.authToken()?.slice(0, 6);

/**
 * Notes that the subscription was sent for this page's session. The page /notificari doesn't know
 * the session, so the page that opened it adds the session.
 */
export const noteSent = (endpoint = lastSent().endpoint): void =>
  device.writeJson(SENT, { endpoint, session: session() });

/** Returns whether this page's account gets notifications in this browser. */
export async function followAccount(): Promise<boolean> {
  const { VeskProfile } = scope;
  if (VeskProfile?.mode !== 'remote') return false;
  if (lastSent().session === session()) return true;
  // In frames, `Notification.permission` may be "denied" although there is a subscription.
  const worker = await navigator.serviceWorker?.getRegistration('/');
  const sub = await worker?.pushManager?.getSubscription();
  if (!sub) return false;
  const { endpoint } = sub;
  // If the page closes before the reply, it is unknown whether the server has changed the session.
  device.writeJson(SENT, { endpoint });
  await VeskProfile.pushSub({ kind: 'web', sub });
  noteSent(endpoint);
  return true;
}

async function start(): Promise<void> {
  const { VeskProfile } = scope;
  if (!VeskProfile) return;
  await VeskProfile.ready();
  await followAccount();
}

// Errors aren't shown; the next page tries again.
void start().catch(() => {});
