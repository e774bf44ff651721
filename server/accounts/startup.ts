import { Refusal } from '../../logic/base/error.ts';
import type { Announcement } from '../../logic/portal/account.ts';
import { DAY } from '../base/week.ts';
import type { Services } from '../services.ts';
import type { Api } from '../web/api.ts';
import { readName } from './fields.ts';
import { newGuest } from './guests.ts';
import { availableProviders } from './providers.ts';

const NEW_ACCOUNT_MS = DAY;

/**
 * Registers the calls that pages make when they load, and the one that changes the player's name.
 */
export function startupCalls(api: Api, services: Services): void {
  const { store, players, settings, keyValues, now } = services;

  api.onPublic('GET /api/health', () => ({ app: 'veskora', once: true }));

  api.onPublic('POST /api/auth/guest', ({ body: { deviceId, ref } }) => {
    if (typeof deviceId !== 'string' || !deviceId || deviceId.length > 200) {
      throw new Refusal('Dispozitivul nu a putut fi recunoscut.');
    }
    const known = store.get<{ id: number }>('SELECT id FROM players WHERE device = ?', deviceId);
    return { token: players.signIn(known?.id ?? newGuest(services, deviceId, ref)) };
  });

  api.on('GET /api/me', ({ player, isFromHere }) => ({
    settings: settings.all(),
    games: settings.games(),
    announcements: (keyValues.read('announcements') as Announcement[] | undefined) ?? [],
    auth: availableProviders(services, isFromHere),
    now: now(),
    user: players.user(player.id),
  }));

  api.on('POST /api/me/name', ({ player, body }) => {
    players.rename(player.id, readName(body.name));
    return { user: players.user(player.id) };
  });

  // Saves how the player found the portal, such as the advertising campaign. Only the first report
  // of a new account counts.
  api.on('POST /api/me/src', ({ player, body }) => {
    const source = Object.fromEntries(
      (['r', 'us', 'um', 'uc', 'l', 'p'] as const).map(key => [
        key,
        String(body[key] ?? '').slice(0, 300),
      ]),
    );
    store.run(
      'UPDATE players SET source = ? WHERE id = ? AND source IS NULL AND created_at > ?',
      JSON.stringify(source),
      player.id,
      now() - NEW_ACCOUNT_MS,
    );
    return {};
  });
}
