import { device } from '../base/storage.ts';
import { blockForMaintenance } from './maintenance.ts';
import { link, type Prof, prof } from './player.ts';
import { raise } from './player-events.ts';
import { ApiError, noConnection, rest } from './rest.ts';

/** Reads the player's account, the settings and the list of games from the server. */
export async function readAccount(): Promise<void> {
  const reply = await rest('GET /api/me');
  // The reply may come from something other than the game server, such as a hotel's sign-in page.
  if (!reply?.settings || !reply.games || !link.user) throw noConnection();
  link.settings = reply.settings;
  link.games = reply.games;
  link.announcements = reply.announcements ?? [];
  link.auth = reply.auth ?? {};
  link.clockOffset = reply.now === undefined ? 0 : reply.now - Date.now();

  const { on, message } = reply.settings.maintenance;
  if (on && link.user.role !== 'admin') {
    blockForMaintenance(message);
    throw new ApiError('maintenance', message);
  }
}

let refreshing: Promise<Prof> | undefined;
let refreshedAt = Number.NEGATIVE_INFINITY;

/** Reads the profile again, after the queued game actions have finished. Never rejects. */
export function refresh(force = false): Promise<Prof> {
  if (link.mode === 'local' || !link.token) return Promise.resolve(prof);
  if (refreshing) return refreshing;
  if (!force && Date.now() - refreshedAt < 3000) return Promise.resolve(prof);

  const values = () => {
    const { credit, level, bestWin, name } = prof;
    return [credit, level, bestWin, name, link.user?.emailVerified].join();
  };
  const before = values();
  refreshing = rest('GET /api/me', {}, { queue: true })
    .then(() => {
      refreshedAt = Date.now();
      const { credit, level, bestWin } = prof;
      if (values() !== before) raise('profile', { credit, level, bestWin });
    })
    .catch(() => {})
    .then(() => {
      refreshing = undefined;
      return prof;
    });
  return refreshing;
}

// Another tab, game or device may have changed the credit while this page was in the background.
document.addEventListener('visibilitychange', () => {
  if (document.visibilityState === 'visible') void refresh();
});
addEventListener('pageshow', event => {
  if (!event.persisted) return;
  // The browser shows the page as it was before. If the player has signed out meanwhile, or on this
  // page, the next user of the device must not see the account.
  const isSignedIn = link.token !== null && device.read('veskora_token') === link.token;
  if (isSignedIn || link.mode === 'local') void refresh();
  else location.reload();
});
