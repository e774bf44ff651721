import { type Api, Refusal } from '../api.ts';
import type { House } from '../house.ts';
import { weekStart } from '../week.ts';

const RANKED = 10;

/** What the lobby shows around its games: who plays what, the week's winners, favourites. */
export function lobbyCalls(api: Api, house: House): void {
  const { store, live, settings, now } = house;

  api.open('GET', '/api/online', () => ({ games: live.playersByGame() }));

  const categoryOf = (game: { id: string; cat?: string; multi?: boolean }): string =>
    game.cat ?? (game.multi ? game.id : 'slots');

  api.on('GET', '/api/leaders/:category', ({ player, params }) => {
    const games = settings.games().filter(game => categoryOf(game) === params.category);
    const ids = JSON.stringify(games.map(game => game.id));
    const week = weekStart(now());
    const rows = store.all<{
      id: number;
      name: string;
      level: number;
      hidden: number;
      won: number;
    }>(
      `SELECT players.id, name, level, hide_profile AS hidden, sum(won) AS won
       FROM tallies JOIN players ON players.id = player
       WHERE week = ? AND game IN (SELECT value FROM json_each(?)) AND banned IS NULL
       GROUP BY player HAVING sum(won) > 0 ORDER BY 5 DESC, 1`,
      ...[week, ids],
    );
    const mine = rows.findIndex(row => row.id === player.id);
    return {
      top: rows.slice(0, RANKED).map(({ id, name, level, hidden, won }, i) => ({
        rank: i + 1,
        ...(hidden && id !== player.id ? { id: null, name: '' } : { id, name }),
        level,
        won,
      })),
      me: mine < 0 ? null : { rank: mine + 1, won: rows[mine].won },
    };
  });

  const favorites = (player: number) => ({
    games: store
      .all<{ game: string }>('SELECT game FROM favorites WHERE player = ? ORDER BY id DESC', player)
      .map(row => row.game),
  });

  api.on('GET', '/api/favorites', ({ player }) => favorites(player.id));

  api.on('POST', '/api/favorites', ({ player, body }) => {
    const { game, on } = body;
    if (typeof game !== 'string' || !settings.gameName(game)) {
      throw new Refusal('Jocul nu există.');
    }
    if (on) {
      store.run(
        'INSERT INTO favorites (player, game) VALUES (?, ?) ON CONFLICT DO NOTHING',
        ...[player.id, game],
      );
    } else store.run('DELETE FROM favorites WHERE player = ? AND game = ?', player.id, game);
    return favorites(player.id);
  });
}
