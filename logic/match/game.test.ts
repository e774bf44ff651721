import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as published from '../index.ts';
import type { AnyGame } from './game.ts';

beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }));
afterEach(() => void vi.useRealTimers());

const games = Object.values(published).flatMap((each): AnyGame[] =>
  'Game' in each && 'newGame' in each.Game ? [each.Game as AnyGame] : [],
);

test.each(games.map(game => [game.id, game]))(
  '%s: needs no random source from its host',
  (_, game) => {
    const play = game as unknown as Record<
      'newGame' | 'bot' | 'act',
      (...given: unknown[]) => never
    >;
    const players = Array.from({ length: Math.max(2, game.minSeats) }, () => ({ bot: true }));
    const g = play.newGame(players);
    for (let i = 0; i < 12 && !game.over(g); i++) {
      const seat = game.current(g);
      vi.advanceTimersByTime(game.turnMs?.(g, {}) ?? 0);
      expect(play.act(g, seat, play.bot(g, seat))).toEqual({ ok: true });
    }
  },
);
