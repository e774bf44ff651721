import { type Rnd, shuffle } from '../../base/chance.ts';
import { type PoolBall, type PoolGeometry, poolTable } from '../physics.ts';
import { isFree, onCloth } from '../shot.ts';

export const geo = {
  X0: 108,
  X1: 1640,
  Y0: 106,
  Y1: 774,
  R: 23,
  CY: 440,
  MX: 876,
  /** The head string, a line behind which the cue ball must be placed for the break. */
  HEAD: 491,
  /** The foot spot, on which the front ball of the rack lies. */
  FOOT: 1257,
  POCKETS: [
    [102, 100, 42],
    [876, 80, 38],
    [1646, 100, 42],
    [102, 780, 42],
    [876, 800, 38],
    [1646, 780, 42],
  ],
} as const satisfies PoolGeometry & { HEAD: number; FOOT: number };

export const simulate = poolTable(geo, 58, 44, 4600);

export type Group = 'solid' | 'stripe';

export const kind = (n: number): Group | 'cue' | 'eight' =>
  n === 0 ? 'cue' : n === 8 ? 'eight' : n < 8 ? 'solid' : 'stripe';

export function fullRack(rnd: Rnd): PoolBall[] {
  const { HEAD, FOOT, CY, R } = geo;
  const rest = shuffle([2, 3, 4, 5, 6, 7, 9, 10, 11, 12, 13, 14, 15], rnd);
  const take = (group: Group) =>
    rest.splice(
      rest.findIndex(n => kind(n) === group),
      1,
    )[0];
  const corners = [take('solid'), take('stripe')];
  const [near, far] = rnd() < 0.5 ? corners.reverse() : corners;
  // The rack row by row from its front ball: the 8 in the middle, a solid and a stripe in the back
  // corners.
  const order = [1, ...rest.slice(0, 3), 8, ...rest.slice(3, 8), near, ...rest.slice(8), far];

  const balls: PoolBall[] = [{ n: 0, x: HEAD, y: CY, in: false }];
  for (let row = 0; row < 5; row++) {
    for (let nth = 0; nth <= row; nth++) {
      balls.push({
        n: order[balls.length - 1],
        x: FOOT + row * (Math.sqrt(3) * R + 0.3),
        y: CY + (nth - row / 2) * (2 * R + 0.4),
        in: false,
      });
    }
  }
  return balls;
}

export const validCue = (
  { balls }: { balls: readonly PoolBall[] },
  x: number,
  y: number,
  kitchen: boolean,
): boolean =>
  onCloth(geo, { x, y }) && (!kitchen || x <= geo.HEAD) && isFree(balls, { x, y }, geo.R);
