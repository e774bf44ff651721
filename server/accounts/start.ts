import type { Api } from '../api.ts';
import { Refusal } from '../api.ts';
import type { House } from '../house.ts';
import { newGuest } from './guests.ts';

/** What a page asks when it starts. */
export function startCalls(api: Api, house: House): void {
  api.open('GET', '/api/health', () => ({ app: 'veskora' }));

  api.open('POST', '/api/auth/guest', ({ body }) => {
    const { deviceId, ref } = body;
    if (typeof deviceId !== 'string' || !/^[\w.-]{8,100}$/.test(deviceId)) {
      throw new Refusal('Dispozitiv necunoscut.');
    }
    const known = house.store.get<{ id: number }>(
      'SELECT id FROM players WHERE device = ?',
      deviceId,
    );
    const id = known?.id ?? newGuest(house, { device: deviceId, ref });
    return { token: house.players.signIn(id) };
  });

  api.on('GET', '/api/me', ({ player }) => ({
    settings: house.settings.all(),
    games: house.settings.games(),
    announcements: house.facts.read('announcements') ?? [],
    auth: { google: true, facebook: true, apple: true },
    now: house.now(),
    user: house.players.user(player.id),
  }));
}
