import { VeskCatalog } from '../logic/index.ts';
import type { Store } from './base/store.ts';
import { weekStart } from './base/week.ts';

/**
 * This week's rankings. Points are added up with each result, so reading a ranking needn't go
 * through all results of the week.
 */
export interface Rankings {
  /** Adds points to the player's total. */
  add(board: string, player: number, points: number): void;
  /** Sets the player's score if it is higher than the previous one. */
  raise(board: string, player: number, score: number): void;
  read(board: string, viewer: number): Standings;
}

interface Standings {
  top: { id: number; name: string; level: number; hidden: boolean; points: number }[];
  /** The viewer's own position; null without any points this week. */
  me: { rank: number; points: number } | null;
}

const RANKED = 10;

/** This ranking compares the highest scores; all others compare the total credit won. */
export const PINBALL = 'pinball';

const boards = new Map(
  VeskCatalog.GAMES.map(({ id, cat, multi }) => [id, cat ?? (multi ? id : 'slots')]),
);

/**
 * Returns the ranking to which a game's wins count: the ranking of its category, "slots" for slot
 * machines, or the game's own ranking.
 */
export const boardOf = (game: string): string => boards.get(game) ?? game;

export function openRankings(store: Store, now: () => number): Rankings {
  function write(board: string, player: number, points: number, join: string): void {
    store.run(
      `INSERT INTO standings VALUES (?, ?, ?, ?) ON CONFLICT DO UPDATE SET points = ${join}`,
      weekStart(now()),
      board,
      player,
      points,
    );
  }

  /** Counts the players ahead of this one, without banned players. */
  function ahead(board: string, points: number, player: number): number {
    const count = (from: string): number => {
      const better = [
        ['points > ?', points],
        ['points = ? AND player < ?', points, player],
      ] as const;
      return better.reduce((sum, [order, ...values]) => {
        const sql = `SELECT count(*) AS n FROM ${from} week = ? AND board = ? AND ${order}`;
        const row = store.get<{ n: number }>(sql, weekStart(now()), board, ...values);
        return sum + (row?.n ?? 0);
      }, 0);
    };
    // CROSS JOIN makes SQLite start with the few banned players instead of scanning all standings.
    const banned = 'players CROSS JOIN standings ON player = id WHERE banned IS NOT NULL AND';
    return count('standings WHERE') - count(banned);
  }

  return {
    add: (board, player, points) => write(board, player, points, 'points + excluded.points'),
    raise: (board, player, score) => write(board, player, score, 'max(points, excluded.points)'),
    read(board, viewer) {
      const here = [weekStart(now()), board] as const;
      const top = store.all<{
        id: number;
        name: string;
        level: number;
        hidden: number;
        points: number;
      }>(
        `SELECT players.id, name, level, hide_profile AS hidden, points
         FROM standings JOIN players ON players.id = player
         WHERE week = ? AND board = ? AND banned IS NULL ORDER BY points DESC, player LIMIT ?`,
        ...here,
        RANKED,
      );
      const mine = store.get<{ points: number }>(
        'SELECT points FROM standings WHERE week = ? AND board = ? AND player = ?',
        ...here,
        viewer,
      );
      return {
        top: top.map(({ id, name, level, hidden, points }) => ({
          id,
          name,
          level,
          points,
          hidden: hidden === 1 && id !== viewer,
        })),
        me: mine ? { rank: 1 + ahead(board, mine.points, viewer), points: mine.points } : null,
      };
    },
  };
}
