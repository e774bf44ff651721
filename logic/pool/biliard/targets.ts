import type { PoolBall } from '../physics.ts';
import type { EightBallGame } from './match.ts';
import { type Group, kind } from './table.ts';

const groupLeft = (balls: readonly PoolBall[], group: Group | null) =>
  balls.filter(ball => !ball.in && kind(ball.n) === group).map(ball => ball.n);

/** The balls that the seat may strike first. */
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

/** Whether only the 8 is left for the seat. */
export const isCleared = (g: Pick<EightBallGame, 'balls' | 'groups'>, seat: number): boolean =>
  g.groups[seat] !== null && !groupLeft(g.balls, g.groups[seat]).length;
