import { vi } from 'vitest';
import type { Rnd } from '../../logic/base/chance.ts';
import type { AnyGame, GameConfig, MatchPlayer, Outcome } from '../../logic/match/game.ts';

export const players = (people: number, computers = 0): MatchPlayer[] =>
  Array.from({ length: people + computers }, (_, i) => ({
    name: `P${i}`,
    bot: i >= people,
    botLv: 0,
  }));

/** Lets the time of the current stage run out, as the table's timer would. */
export function endStage(game: AnyGame, g: unknown, rnd: Rnd): void {
  vi.advanceTimersByTime(game.turnMs?.(g, {}) ?? 0);
  const seat = game.current(g);
  const reply = game.act(g, seat, game.bot(g, seat, rnd), rnd);
  if (!reply.ok) throw new Error(`The clock was refused: ${reply.error}`);
}

/**
 * Plays a match in which no player acts, so that each stage ends when its time is up. `during` is
 * called in every stage. Needs fake timers.
 */
export function playTimedMatch(
  game: AnyGame,
  seats: MatchPlayer[],
  rnd: Rnd,
  cfg: GameConfig = {},
  // biome-ignore lint/suspicious/noExplicitAny: each game has its own type of state
  during: (g: any) => void = () => {},
): Outcome {
  const g = game.newGame(seats, rnd, cfg);
  for (let stages = 0; stages < 200; stages++) {
    during(g);
    endStage(game, g, rnd);
    const outcome = game.over(g);
    if (outcome) return outcome;
  }
  throw new Error('The match does not end');
}
