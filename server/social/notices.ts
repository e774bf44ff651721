import type { Notice } from '../../logic/portal/account.ts';
import type { Store } from '../base/store.ts';
import type { Live } from '../live.ts';
import type { Players } from '../players.ts';

/** The notices in a player's inbox: invitations and replies to them, new friends, and bonuses. */
export interface Notices {
  /** Saves the notice and sends it to the player's open pages; returns its id. */
  add(player: number, kind: Notice['kind'], from: number, data: Notice['data']): number;
  unread(player: number): number;
}

/** The inbox shows this many notices; older ones are deleted. */
const SHOWN_NOTICES = 50;

export function openNotices(
  store: Store,
  players: Players,
  live: Live,
  now: () => number,
): Notices {
  const unread = (player: number): number =>
    store.get<{ n: number }>(
      `SELECT (SELECT count(*) FROM messages WHERE receiver = ? AND read = 0)
            + (SELECT count(*) FROM notices WHERE player = ? AND read = 0) AS n`,
      player,
      player,
    )?.n ?? 0;

  return {
    unread,
    add(player, kind, from, data) {
      const { id } = store.run(
        'INSERT INTO notices (player, kind, sender, data, at) VALUES (?, ?, ?, ?, ?)',
        player,
        kind,
        from,
        JSON.stringify(data),
        now(),
      );
      store.run(
        `DELETE FROM notices WHERE player = ? AND id <=
         (SELECT id FROM notices WHERE player = ? ORDER BY id DESC LIMIT 1 OFFSET ?)`,
        player,
        player,
        SHOWN_NOTICES,
      );
      const fromName = players.find(from)?.name ?? '';
      live.send(player, 'inbox', {
        unread: unread(player),
        msg: { id, kind, from, fromName, text: '' },
      });
      return id;
    },
  };
}
