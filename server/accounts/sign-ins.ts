import { hash } from '../players.ts';
import type { Services } from '../services.ts';

/**
 * Ends all sign-ins but the one with this token, and the codes that would open new ones: whoever was
 * let in before must not stay in what is the player's alone from now on.
 */
export function endSignIns({ store, live }: Services, player: number, token = ''): void {
  const here = hash(token);
  store.atomic(() => {
    store.run('DELETE FROM sessions WHERE player = ? AND token <> ?', player, here);
    store.run(
      "DELETE FROM codes WHERE purpose = 'signin' AND json_extract(detail, '$.player') = ?",
      player,
    );
  });
  live.drop(player, here);
}
