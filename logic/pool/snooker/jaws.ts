import type { PoolBall } from '../physics.ts';
import { isFree } from '../shot.ts';
import { geo } from './table.ts';

/**
 * A ball that has come to rest beside a pocket's hole, beyond the line of the cushions, could
 * hardly ever be struck again: it comes back to lie against that line.
 */
export function leaveJaws(balls: PoolBall[]): void {
  const { X0, X1, Y0, Y1, R, MX, CY } = geo;
  // Right at the cushions' corner the pocket would take it.
  const off = R + 1;
  for (const ball of balls) {
    const beside = ball.x < X0 || ball.x > X1;
    if (ball.in || !(beside || ball.y < Y0 || ball.y > Y1)) continue;
    const place = {
      x: Math.min(X1 - off, Math.max(X0 + off, ball.x)),
      y: Math.min(Y1 - off, Math.max(Y0 + off, ball.y)),
    };
    // Away from the corner, until no other ball is in its way.
    const [dx, dy] = beside ? [0, place.y < CY ? 2 : -2] : [place.x < MX ? 2 : -2, 0];
    while (!isFree(balls, place, R, ball.n)) {
      place.x += dx;
      place.y += dy;
    }
    Object.assign(ball, place);
  }
}
