import { Refusal } from '../../logic/base/error.ts';
import { openRankings } from '../rankings.ts';
import type { Services } from '../services.ts';
import type { Api } from '../web/api.ts';

/**
 * Registers the calls for the lobby: players online per game, weekly rankings and favourite games.
 */
export function lobbyCalls(api: Api, services: Services): void {
  const { store, live, settings, now } = services;
  const rankings = openRankings(store, now);

  api.onPublic('GET /api/online', () => ({ games: live.playersByGame() }));

  api.on('GET /api/leaders/:category', ({ player, params }) => {
    const { top, me } = rankings.read(params.category, player.id);
    return {
      top: top.map(({ id, name, hidden, level, points: won }, i) => ({
        rank: i + 1,
        ...(hidden ? { id: null, name: '' } : { id, name }),
        level,
        won,
      })),
      me: me && { rank: me.rank, won: me.points },
    };
  });

  const favorites = (player: number) => ({
    games: store
      .all<{ game: string }>('SELECT game FROM favorites WHERE player = ? ORDER BY id DESC', player)
      .map(row => row.game),
  });

  api.on('GET /api/favorites', ({ player }) => favorites(player.id));

  api.on('POST /api/favorites', ({ player, body }) => {
    const { game, on } = body;
    if (typeof game !== 'string' || !settings.gameName(game)) {
      throw new Refusal('Jocul nu există.');
    }
    if (on) {
      store.run(
        'INSERT INTO favorites (player, game) VALUES (?, ?) ON CONFLICT DO NOTHING',
        player.id,
        game,
      );
    } else store.run('DELETE FROM favorites WHERE player = ? AND game = ?', player.id, game);
    return favorites(player.id);
  });
}
