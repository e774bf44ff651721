import type { PoolBall } from '../physics.ts';
import { isFree } from '../shot.ts';
import { geo } from './table.ts';

/**
 * Moves balls out of the jaws of the pockets. A ball that stops there, beyond the line of the
 * cushions, could hardly ever be hit again, so it is put back next to that line.
 */
export function leaveJaws(balls: PoolBall[]): void {
  const { X0, X1, Y0, Y1, R, MX, CY } = geo;
  // Balls are put back one pixel away from the cushion.
  const off = R + 1;
  for (const ball of balls) {
    const beside = ball.x < X0 || ball.x > X1;
    if (ball.in || !(beside || ball.y < Y0 || ball.y > Y1)) continue;
    const position = {
      x: Math.min(X1 - off, Math.max(X0 + off, ball.x)),
      y: Math.min(Y1 - off, Math.max(Y0 + off, ball.y)),
    };
    // If another ball is in the way, move this one further from the pocket.
    const [dx, dy] = beside ? [0, position.y < CY ? 2 : -2] : [position.x < MX ? 2 : -2, 0];
    while (!isFree(balls, position, R, ball.n)) {
      position.x += dx;
      position.y += dy;
    }
    Object.assign(ball, position);
  }
}
