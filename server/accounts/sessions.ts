import { hash } from '../players.ts';
import type { Services } from '../services.ts';

/**
 * Ends all sessions of the player except the one with this token, and stops the notifications on
 * their devices. Also deletes the player's unused sign-in codes. Anybody else who had access to the
 * account loses it.
 */
export function endSessions({ store, live }: Services, player: number, token = ''): void {
  const here = hash(token);
  store.atomic(() => {
    store.run('DELETE FROM sessions WHERE player = ? AND token <> ?', player, here);
    store.run(
      "DELETE FROM push_devices WHERE player = ? AND json_extract(keys, '$.session') IS NOT ?",
      player,
      here,
    );
    store.run(
      "DELETE FROM codes WHERE purpose = 'signin' AND json_extract(detail, '$.player') = ?",
      player,
    );
  });
  live.drop(player, session => session !== here);
}

/** Ends the session with this token, and stops the notifications on its devices. */
export function endSession({ store, live }: Services, player: number, token: string): void {
  const here = hash(token);
  store.atomic(() => {
    store.run('DELETE FROM sessions WHERE token = ?', here);
    store.run(
      "DELETE FROM push_devices WHERE player = ? AND json_extract(keys, '$.session') = ?",
      player,
      here,
    );
  });
  live.drop(player, session => session === here);
}
