import type { PoolBall } from '../physics.ts';
import type { EightBallGame } from './match.ts';
import { type Group, kind } from './table.ts';

const groupLeft = (balls: readonly PoolBall[], group: Group | null) =>
  balls.filter(ball => !ball.in && kind(ball.n) === group).map(ball => ball.n);

/** Returns the numbers of the balls that the seat's shot may hit first. */
export function targets(
  g: Pick<EightBallGame, 'balls' | 'break' | 'open' | 'groups'>,
  seat: number,
): number[] {
  const objects = g.balls.filter(ball => !ball.in && ball.n !== 0).map(ball => ball.n);
  if (g.break) return objects;
  if (g.open) return objects.filter(n => n !== 8);
  const own = groupLeft(g.balls, g.groups[seat]);
  return own.length ? own : objects.filter(n => n === 8);
}

/** Returns whether the seat has only the 8 left to pot. */
export const isCleared = (g: Pick<EightBallGame, 'balls' | 'groups'>, seat: number): boolean =>
  g.groups[seat] !== null && !groupLeft(g.balls, g.groups[seat]).length;
