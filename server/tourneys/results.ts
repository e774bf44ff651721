import type { Leaderboard } from '../../logic/portal/tourneys/records.ts';
import type { Store } from '../base/store.ts';
import { monthStart } from '../base/week.ts';

export interface RankedPlayer {
  uid: number;
  place: number;
  prize: number;
}

interface Row {
  id: number;
  name: string;
  hidden: number;
  prize: number;
  wins: number;
  podium: number;
  played: number;
}

const SHOWN = 20;
/** Shown instead of the name of players who hide their profile. */
const HIDDEN_NAME = 'Jucător';

/** Saves the results of finished tournaments, and returns rankings and champions. */
export function openResults(store: Store, now: () => number) {
  /** Returns the latest champions, most recent first, as the viewer may see them. */
  function winners(game: string, viewer: number) {
    return store
      .all<{
        at: number;
        entrants: number;
        computer: string | null;
        id: number | null;
        name: string | null;
        hidden: number | null;
      }>(
        `SELECT at, entrants, computer, players.id, players.name, hide_profile AS hidden
         FROM tourneys
           LEFT JOIN tourney_places ON tourney = tourneys.id AND place = 1
           LEFT JOIN players ON players.id = player
         WHERE game = ? ORDER BY at DESC LIMIT 10`,
        game,
      )
      .map(({ at, entrants, computer, id, name, hidden }) => {
        const champion = hidden && id !== viewer ? HIDDEN_NAME : (name ?? computer);
        return { at, entrants, winner: champion ? { name: champion, bot: name === null } : null };
      });
  }

  return {
    winners,

    /**
     * Saves the result of a tournament. `computer` is the champion's name if a computer player won.
     */
    keep(
      game: string,
      entrants: number,
      computer: string | undefined,
      people: RankedPlayer[],
    ): void {
      const { id } = store.run(
        'INSERT INTO tourneys (game, at, entrants, computer) VALUES (?, ?, ?, ?)',
        game,
        now(),
        entrants,
        computer ?? null,
      );
      for (const { uid, place, prize } of people) {
        store.run('INSERT INTO tourney_places VALUES (?, ?, ?, ?)', id, uid, place, prize);
      }
    },

    leaderboard(game: string, period: unknown, viewer: number): Leaderboard {
      const since = period === 'all' ? 0 : monthStart(now());
      const all = store.all<Row>(
        `SELECT players.id, players.name, hide_profile AS hidden, sum(prize) AS prize,
           sum(place = 1) AS wins, sum(place <= 3) AS podium, count(*) AS played
         FROM tourneys JOIN tourney_places ON tourney = tourneys.id
           JOIN players ON players.id = player
         WHERE game = ? AND at >= ? AND banned IS NULL
         GROUP BY players.id ORDER BY prize DESC, wins DESC, played, players.id`,
        game,
        since,
      );
      const rows = all.map(({ id, name, hidden, ...row }, i) => ({
        pos: i + 1,
        ...row,
        name: hidden && id !== viewer ? HIDDEN_NAME : name,
        me: id === viewer,
      }));
      const mine = rows.find(({ me }) => me);
      return {
        rows: rows.filter(({ prize }) => prize > 0).slice(0, SHOWN),
        me: mine ? { pos: mine.pos, prize: mine.prize, played: mine.played } : null,
        winners: winners(game, viewer),
      };
    },
  };
}

export type Results = ReturnType<typeof openResults>;
