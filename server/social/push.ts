/// <reference path="./web-push.d.ts" />
import { join } from 'node:path';
import { generateVAPIDKeys, sendNotification } from 'web-push';
import { Refusal } from '../../logic/base/error.ts';
import { record } from '../../logic/base/input.ts';
import type { KeyValues } from '../base/key-values.ts';
import { openOutbox } from '../base/outbox.ts';
import type { Store } from '../base/store.ts';
import type { ExternalServices } from '../external-services.ts';
import type { Live } from '../live.ts';
import { hash } from '../players.ts';
import type { Services } from '../services.ts';
import type { Api } from '../web/api.ts';
import { HOST_SITE } from '../web/host-site.ts';
import { sendToPhone } from './firebase.ts';
import { isPushAddress, outsideAgent } from './push-address.ts';
import { type PushText, pushText } from './push-texts.ts';

export interface PushNotice {
  /** On the device, a newer notification replaces an older one of the same kind. */
  kind: string;
  title: string;
  body: string;
  game?: string;
  table?: string | null;
}

/**
 * Sends push notifications to browsers and phones. Browsers get them only while the player has no
 * page open.
 */
export interface Push {
  /** The server's public key, which browsers need to subscribe. */
  key: string;
  /** Returns whether the notification was sent to at least one browser; phones don't count. */
  send(player: number, notice: PushNotice): boolean;
  /** Like `send`, but with a predefined text in the player's language. */
  notify(
    player: number,
    text: PushText,
    values: string[],
    location: Pick<PushNotice, 'game' | 'table'>,
  ): boolean;
  /** Deletes the notifications that are still waiting for the player's phones. */
  forget(player: number): void;
}

interface Device {
  address: string;
  kind: 'web' | 'fcm';
  keys: string;
}

/** Maximum number of devices per player. Every notification is sent to all of them. */
const MAX_DEVICES = 5;
const KEPT_SECONDS = 3600;
const REQUEST_TIMEOUT_MS = 10_000;

export function openPush(
  folder: string,
  store: Store,
  keyValues: KeyValues,
  live: Live,
  external: () => ExternalServices,
): Push {
  const outbox = openOutbox(join(folder, 'push'), KEPT_SECONDS * 1000, Date.now);
  const vapidDetails = { subject: HOST_SITE, ...serverKeys(keyValues) };

  async function sendToBrowser({ address, keys }: Device, notice: PushNotice): Promise<void> {
    const { title, body, kind } = notice;
    const { auth, p256dh } = JSON.parse(keys);
    const sub = { endpoint: address, keys: { auth, p256dh } };
    const payload = JSON.stringify({ title, body, kind, url: pageOf(notice) });
    try {
      await sendNotification(sub, payload, {
        vapidDetails,
        agent: outsideAgent,
        timeout: REQUEST_TIMEOUT_MS,
        TTL: KEPT_SECONDS,
        urgency: 'high',
      });
    } catch (error) {
      // These status codes mean that the browser has cancelled the subscription.
      const gone = [404, 410].includes((error as { statusCode?: number }).statusCode ?? 0);
      if (gone) forgetDevice(address);
    }
  }

  function forgetDevice(address: string): void {
    if (!store.closed) store.run('DELETE FROM push_devices WHERE address = ?', address);
  }

  /** Without access to Firebase, saves the notification as a file. */
  async function sendToApp(player: number, device: Device, notice: PushNotice): Promise<void> {
    const message = phoneMessage(device.address, notice);
    const { firebase } = external();
    if (!firebase) outbox.put(player, 'json', JSON.stringify(message));
    else if (!(await sendToPhone(firebase, message))) forgetDevice(device.address);
  }

  function send(player: number, notice: PushNotice): boolean {
    const wanted = store.get('SELECT id FROM players WHERE id = ? AND notify = 1', player);
    if (!wanted) return false;
    const devices = store
      .all<Device>('SELECT address, kind, keys FROM push_devices WHERE player = ?', player)
      // Phones always get the notification; the app hides it while the game is open.
      .filter(({ kind }) => kind === 'fcm' || !live.online(player));
    store.whenSafe(() => {
      for (const device of devices) {
        if (device.kind === 'fcm') void sendToApp(player, device, notice);
        else void sendToBrowser(device, notice);
      }
    });
    return devices.some(({ kind }) => kind === 'web');
  }

  return {
    key: vapidDetails.publicKey,
    send,
    forget: outbox.forget,
    notify(player, text, values, location) {
      const row = store.get<{ lang: string }>('SELECT lang FROM players WHERE id = ?', player);
      return send(player, {
        kind: text,
        ...pushText(text, row?.lang ?? 'ro', values),
        ...location,
      });
    },
  };
}

function pageOf({ game, table }: Pick<PushNotice, 'game' | 'table'>): string {
  const query = table ? `?table=${encodeURIComponent(table)}` : '';
  return game ? `/games/${game}/index.html${query}` : '/';
}

/** Returns the notification as Firebase's HTTP interface expects it. */
function phoneMessage(token: string, { title, body, kind, game, table }: PushNotice) {
  const expires = Math.floor(Date.now() / 1000) + KEPT_SECONDS;
  return {
    token,
    notification: { title, body },
    // Firebase accepts only texts here.
    data: {
      path: pageOf({ game, table }).slice(1),
      ...(game && { game }),
      ...(table && { table }),
    },
    android: { priority: 'high', ttl: `${KEPT_SECONDS}s`, notification: { tag: kind } },
    // iPhones play a sound only if the notification names one.
    apns: {
      headers: { 'apns-collapse-id': kind, 'apns-expiration': String(expires) },
      payload: { aps: { sound: 'default' } },
    },
  };
}

/**
 * Returns the key pair for push notifications. It is created once and never changes, because the
 * browsers' subscriptions are valid only for this key.
 */
function serverKeys(keyValues: KeyValues) {
  // The fields of a JSON Web Key: the public key's point (x, y) and the private key.
  let key = keyValues.read('pushKey') as Record<'x' | 'y' | 'd', string> | undefined;
  if (!key) {
    // Don't export a key pair from `generateKeyPairSync`: if Node 20 collects garbage during the
    // export, the process hangs forever.
    const { publicKey, privateKey } = generateVAPIDKeys();
    const bytes = Buffer.from(publicKey, 'base64url');
    key = {
      x: bytes.subarray(1, 33).toString('base64url'),
      y: bytes.subarray(33).toString('base64url'),
      d: privateKey,
    };
    keyValues.write('pushKey', key);
  }
  const point = [Buffer.of(4), Buffer.from(key.x, 'base64url'), Buffer.from(key.y, 'base64url')];
  return { publicKey: Buffer.concat(point).toString('base64url'), privateKey: key.d };
}

export function pushCalls(api: Api, { store, push, now }: Services): void {
  api.onPublic('GET /api/push/key', () => ({ web: push.key }));

  api.on('POST /api/push/sub', ({ player, body, token }) => {
    const { kind } = body;
    const sub = record(body.sub);
    const address = kind === 'web' ? sub.endpoint : kind === 'fcm' ? body.token : undefined;
    const readable = typeof address === 'string' && address && address.length <= 2000;
    const { auth, p256dh } = record(sub.keys);
    const hasKeys = typeof auth === 'string' && typeof p256dh === 'string';
    if (!readable || (kind === 'web' && !(isPushAddress(address) && hasKeys))) {
      throw new Refusal('Abonarea nu poate fi citită.');
    }
    store.run(
      `INSERT INTO push_devices (address, player, kind, keys, seen_at) VALUES (?, ?, ?, ?, ?)
       ON CONFLICT DO UPDATE
       SET player = excluded.player, keys = excluded.keys, seen_at = excluded.seen_at`,
      address,
      player.id,
      String(kind),
      // When the session ends, `endSessions` also deletes the device.
      JSON.stringify({ ...(hasKeys && { auth, p256dh }), session: hash(token) }),
      now(),
    );
    store.run(
      `DELETE FROM push_devices WHERE player = ? AND address NOT IN
       (SELECT address FROM push_devices WHERE player = ? ORDER BY seen_at DESC LIMIT ?)`,
      player.id,
      player.id,
      MAX_DEVICES,
    );
    return {};
  });

  api.on('GET /api/push/me', ({ player }) => ({
    devices:
      store.get<{ n: number }>('SELECT count(*) AS n FROM push_devices WHERE player = ?', player.id)
        ?.n ?? 0,
  }));
}
