import { isHostName, urlOf } from '../../base/host.ts';
import offlinePage from './offline.html?raw';

// The service worker, which also runs while no page is open. It shows push notifications, and an
// offline page if there is no connection. It caches no files of games, so a page never mixes old
// scripts with new ones.

interface ExtendableEvent extends Event {
  waitUntil(work: Promise<unknown>): void;
}
interface FetchEvent extends ExtendableEvent {
  request: Request;
  respondWith(reply: Promise<Response>): void;
}
interface PushEvent extends ExtendableEvent {
  data: { text(): string } | null;
}
interface NotificationEvent extends ExtendableEvent {
  notification: Notification;
}
interface OpenWindow {
  url: string;
  focus(): Promise<unknown>;
}
interface Worker {
  addEventListener<E extends ExtendableEvent>(type: string, run: (event: E) => void): void;
  skipWaiting(): Promise<void>;
  registration: ServiceWorkerRegistration;
  clients: {
    claim(): Promise<void>;
    matchAll(which: { type: 'window'; includeUncontrolled: true }): Promise<OpenWindow[]>;
    openWindow(address: string): Promise<unknown>;
  };
}
const worker = self as unknown as Worker;

const PREFIX = 'vq-offline-';
const CACHE = `${PREFIX}v3`;
const ICON = '/assets/icon-192.png';

async function fillCache(): Promise<void> {
  const cache = await caches.open(CACHE);
  // Bypasses the browser's HTTP cache, which may still contain the icon of an older version.
  await cache.add(new Request(ICON, { cache: 'reload' }));
}

worker.addEventListener<ExtendableEvent>('install', event => {
  void worker.skipWaiting();
  event.waitUntil(fillCache().catch(() => {}));
});

async function deleteOldCaches(): Promise<void> {
  // If the new icon couldn't be downloaded, keeps the old one.
  if (!(await caches.match(ICON, { cacheName: CACHE }))) return;
  const old = (await caches.keys()).filter(name => name.startsWith(PREFIX) && name !== CACHE);
  await Promise.all(old.map(name => caches.delete(name)));
}

worker.addEventListener<ExtendableEvent>('activate', event =>
  event.waitUntil(Promise.all([worker.clients.claim(), deleteOldCaches()])),
);

async function cachedIcon(error: Error): Promise<Response> {
  const kept = await caches.match(ICON);
  if (kept) return kept;
  throw error;
}

// The page isn't in the cache, because an earlier user of the computer could replace it there by one
// that sends the next player's session to them.
const showOffline = (): Response =>
  new Response(offlinePage, {
    headers: {
      'content-type': 'text/html; charset=utf-8',
      'cross-origin-opener-policy': 'same-origin-allow-popups', // like the server's pages
    },
  });

worker.addEventListener<FetchEvent>('fetch', event => {
  const { request } = event;
  // Workers can't load addresses with a user name or password. The browser then does it itself.
  const { username, password } = new URL(request.url);
  if (username || password) return;
  // Firefox and Safari don't separate the portal's windows from other sites if the page comes from the
  // worker. So there, it only answers without a connection.
  if (navigator.onLine && !/Chrome/.test(navigator.userAgent)) return;
  if (request.mode === 'navigate') event.respondWith(fetch(request).catch(showOffline));
  else if (request.url === new URL(ICON, location.origin).href)
    event.respondWith(fetch(request).catch(cachedIcon));
});

type Message = Partial<Record<'title' | 'body' | 'kind' | 'url', string>>;

function read(text = '{}'): Message {
  try {
    return Object(JSON.parse(text));
  } catch {
    return { body: text };
  }
}

worker.addEventListener<PushEvent>('push', event => {
  const { title, body, kind, url } = read(event.data?.text() || undefined);
  const options = {
    body: body || '',
    icon: ICON,
    tag: kind || 'veskora',
    renotify: true,
    vibrate: [200, 100, 200],
    data: { url: url || '/' },
  };
  event.waitUntil(worker.registration.showNotification(title || 'Veskora', options));
});

/**
 * Returns the address that a notification opens. Only our own pages and those of the host site are
 * allowed; other addresses are replaced by the home page.
 */
function allowed(address: unknown): string {
  const { origin } = location;
  const url = typeof address === 'string' && urlOf(address, origin);
  if (!url) return '/';
  const hosts = /^https?:$/.test(url.protocol) && isHostName(url.hostname);
  return url.origin === origin || hosts ? url.href : '/';
}

async function open(address: string): Promise<void> {
  const pages = await worker.clients.matchAll({ type: 'window', includeUncontrolled: true });
  const there = pages.find(({ url }) => url === address);
  await (there ? there.focus() : worker.clients.openWindow(address));
}

worker.addEventListener<NotificationEvent>('notificationclick', event => {
  event.notification.close();
  event.waitUntil(open(allowed(event.notification.data?.url || '/')));
});
