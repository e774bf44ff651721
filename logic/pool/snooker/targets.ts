import type { PoolBall } from '../physics.ts';
import type { SnookerGame } from './match.ts';
import { isColor, isRed } from './table.ts';

export const onTable = (balls: readonly PoolBall[], is: (n: number) => boolean): number[] =>
  balls.filter(ball => !ball.in && is(ball.n)).map(ball => ball.n);

/** Returns the numbers of the balls that the next shot may hit first. */
export function targets({ phase, balls }: Pick<SnookerGame, 'phase' | 'balls'>): number[] {
  if (phase === 'red') return onTable(balls, isRed);
  const colours = onTable(balls, isColor);
  return phase === 'color' ? colours : colours.slice(0, 1);
}
