import type { Reply } from '../../../logic/portal/calls.ts';
import { scope } from '../../base/scope.ts';
import { noteSent } from './push-account.ts';

// Push notifications in browsers. Only pages on the game server's own domain can subscribe, because
// the service worker that shows the notifications is registered there.

const IPHONE =
  'Pe iPhone, notificările merg doar după ce adaugi jocurile pe ecranul principal (Safari → Distribuie → Adaugă pe ecranul principal) și le deschizi de acolo.';
const OTHERS = 'Browserul acesta nu primește notificări. Încearcă în Chrome.';
const BLOCKED =
  'Notificările sunt blocate pentru acest site. Deblochează-le din setările browserului (lacătul de lângă adresă → Notificări → Permite).';
const REFUSED = 'N-ai permis notificările. Apasă din nou și alege „Permite”.';
const FAILED =
  'Browserul n-a putut porni notificările. Într-o fereastră incognito nu merg; altfel verifică internetul și încearcă din nou.';

const supported = (): boolean =>
  'serviceWorker' in navigator && 'PushManager' in window && 'Notification' in window;

function whyNot(): string {
  if (supported()) return '';
  const { userAgent, platform, maxTouchPoints } = navigator;
  const apple =
    /iPhone|iPad|iPod/.test(userAgent) || (platform === 'MacIntel' && maxTouchPoints > 1);
  const asApp =
    matchMedia('(display-mode: standalone)').matches ||
    (navigator as { standalone?: boolean }).standalone === true;
  return apple && !asApp ? IPHONE : OTHERS;
}

function bytes(base64url: string): Uint8Array<ArrayBuffer> {
  const text = atob(base64url.replaceAll('-', '+').replaceAll('_', '/'));
  return Uint8Array.from(text, letter => letter.charCodeAt(0));
}

/**
 * Returns whether the subscription was made with this server key. If the browser doesn't reveal the
 * subscription's key, assumes that it is the same.
 */
function usesKey({ options }: PushSubscription, key: Uint8Array): boolean {
  if (!options?.applicationServerKey) return true;
  const kept = new Uint8Array(options.applicationServerKey);
  return kept.length === key.length && kept.every((byte, i) => byte === key[i]);
}

async function subscription(apiBase: string): Promise<PushSubscription> {
  await navigator.serviceWorker.register('/sw.js');
  const { pushManager } = await navigator.serviceWorker.ready;
  const reply = await fetch(`${apiBase}/api/push/key`);
  const { web }: Reply<'GET /api/push/key'> = await reply.json();
  const key = bytes(web);
  const kept = await pushManager.getSubscription();
  if (kept && usesKey(kept, key)) return kept;
  await kept?.unsubscribe();
  return pushManager.subscribe({ userVisibleOnly: true, applicationServerKey: key });
}

async function sendSubscription(apiBase: string, token: string): Promise<Response> {
  const sub = await subscription(apiBase);
  const reply = await fetch(`${apiBase}/api/push/sub`, {
    method: 'POST',
    headers: { 'content-type': 'application/json', authorization: `Bearer ${token}` },
    body: JSON.stringify({ kind: 'web', sub }),
  });
  if (reply.ok) noteSent(sub.endpoint);
  return reply;
}

async function enable(apiBase: string, token: string): Promise<true> {
  const obstacle = whyNot();
  if (obstacle) throw new Error(obstacle);
  if (Notification.permission === 'denied') throw new Error(BLOCKED);
  if ((await Notification.requestPermission()) !== 'granted') throw new Error(REFUSED);
  const reply = await sendSubscription(apiBase, token).catch((error: Error) => {
    // The browser's own error message is technical and in English, so the player gets another one.
    throw new Error(error.name === 'NotAllowedError' ? BLOCKED : FAILED);
  });
  if (reply.ok) return true;
  const { error } = Object(await reply.json().catch(() => null));
  throw new Error(error || `Serverul nu a primit abonarea (${reply.status}).`);
}

async function active(): Promise<boolean> {
  try {
    if (!supported() || Notification.permission !== 'granted') return false;
    const worker = await navigator.serviceWorker.getRegistration('/');
    return Boolean(await worker?.pushManager.getSubscription());
  } catch {
    return false;
  }
}

export const VeskPushWeb = { supported, whyNot, enable, active };

declare module '../../base/scope.ts' {
  interface PageScope {
    VeskPushWeb?: typeof VeskPushWeb;
  }
}
scope.VeskPushWeb = VeskPushWeb;
