import { generateKeyPairSync, type JsonWebKey } from 'node:crypto';
import { record } from '../../logic/base/input.ts';
import { type Api, Refusal } from '../api.ts';
import type { House } from '../house.ts';

/** Devices that take notices while the player is not in the game. */
export function pushCalls(api: Api, house: House): void {
  const { store, facts } = house;

  /** Browsers subscribe for this server's key alone, so it stays the same for good. */
  function serverKey(): JsonWebKey {
    const kept = facts.read('pushKey') as JsonWebKey | undefined;
    if (kept) return kept;
    const { privateKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' });
    const key = privateKey.export({ format: 'jwk' });
    facts.write('pushKey', key);
    return key;
  }

  api.open('GET', '/api/push/key', () => {
    const { x, y } = serverKey();
    const point = [Buffer.of(4), Buffer.from(x!, 'base64url'), Buffer.from(y!, 'base64url')];
    return { web: Buffer.concat(point).toString('base64url') };
  });

  api.on('POST', '/api/push/sub', ({ player, body }) => {
    const { kind } = body;
    const sub = record(body.sub);
    const address = kind === 'web' ? sub.endpoint : kind === 'fcm' ? body.token : undefined;
    if (typeof address !== 'string' || !address || address.length > 2000) {
      throw new Refusal('Abonarea nu poate fi citită.');
    }
    if (kind === 'web' && !address.startsWith('https://')) {
      throw new Refusal('Abonarea nu poate fi citită.');
    }
    store.run(
      `INSERT INTO push_devices VALUES (?, ?, ?, ?)
       ON CONFLICT DO UPDATE SET player = excluded.player, keys = excluded.keys`,
      ...[address, player.id, String(kind), JSON.stringify(record(sub.keys))],
    );
    return {};
  });

  api.on('GET', '/api/push/me', ({ player }) => ({
    devices:
      store.get<{ n: number }>('SELECT count(*) AS n FROM push_devices WHERE player = ?', player.id)
        ?.n ?? 0,
  }));
}
