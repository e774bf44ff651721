import { Refusal } from '../../logic/base/error.ts';
import { hash } from '../players.ts';
import type { Services } from '../services.ts';

/**
 * Ends all sessions of the player, stops the notifications on all devices, and deletes the unused
 * sign-in codes and the unfinished sign-ins. Anybody else who had access to the account loses it.
 */
export function endSessions({ store, live }: Services, player: number): void {
  store.atomic(() => {
    store.run('DELETE FROM sessions WHERE player = ?', player);
    store.run('DELETE FROM push_devices WHERE player = ?', player);
    store.run(
      `DELETE FROM codes WHERE purpose IN ('consent', 'provider', 'app', 'signin')
       AND json_extract(detail, '$.player') = ?`,
      player,
    );
  });
  live.drop(player);
}

/**
 * Ends the session whose token has this hash, and stops the notifications on its devices. Also ends
 * the sessions to which it was handed over, for example on the host site's domain, and deletes the
 * unused codes for such sessions. They have the same time of sign-in.
 */
export function endSession(services: Services, player: number, hashed: string): void {
  const { store, live } = services;
  const since = signedInAt(services, hashed);
  const ended = store
    .all<{ token: string }>(
      'SELECT token FROM sessions WHERE player = ? AND created_at = ?',
      player,
      since,
    )
    .map(session => session.token);
  store.atomic(() => {
    store.run(
      `DELETE FROM codes WHERE purpose = 'signin' AND json_extract(detail, '$.player') = ?
       AND json_extract(detail, '$.since') = ?`,
      player,
      since,
    );
    for (const session of ended) {
      store.run('DELETE FROM sessions WHERE token = ?', session);
      store.run(
        "DELETE FROM push_devices WHERE player = ? AND json_extract(keys, '$.session') = ?",
        player,
        session,
      );
    }
  });
  for (const session of ended) live.drop(player, session);
}

export const RECENT_MS = 15 * 60_000;

/** Returns when the player signed in to the session whose token has this hash. */
export const signedInAt = ({ store }: Services, hashed: string): number =>
  store.get<{ at: number }>('SELECT created_at AS at FROM sessions WHERE token = ?', hashed)?.at ??
  0;

export const needsNewSignIn = (): Refusal =>
  new Refusal('Pentru siguranță, ieși din cont, intră din nou și încearcă iar.');

/**
 * Throws unless the player has signed in a short time ago. In accounts without a password, this
 * replaces the question for it. Otherwise, somebody with a copied session could set an e-mail address
 * and a password of their own, and so take the account from its owner for good.
 */
export function checkRecentSignIn(services: Services, token: string): void {
  if (services.now() - signedInAt(services, hash(token)) > RECENT_MS) throw needsNewSignIn();
}
