import { aimOffCushions, direction, ray } from '../../../../logic/pool/path.ts';
import type { PoolBall, PoolGeometry } from '../../../../logic/pool/physics.ts';
import { type Point, squaredDistance } from '../../../../logic/pool/shot.ts';

// Calculations for aiming. Lengths are in points of the table's picture.

export const STICK = { length: 760, tip: 4.5, butt: 12 };

/**
 * Returns the distance from the stick's tip to the centre of the cue ball. More power draws the
 * stick further back.
 */
export const tipGap = ({ R }: Pick<PoolGeometry, 'R'>, power: number): number =>
  R + 14 + 90 * power;

/**
 * Where to aim beside a ball's centre, in ball radii. Tried in this order, from nearly full to very
 * thin hits.
 */
const EDGES = [0.5, -0.5, 1, -1, 1.5, -1.5, 1.85, -1.85];

/**
 * Returns the direction for hitting a legal ball first: the centre of the nearest fully visible
 * ball, otherwise the visible edge of a partly hidden one, otherwise a shot off the cushions.
 */
export function easiestAim(
  geo: PoolGeometry,
  balls: readonly PoolBall[],
  targets: readonly number[],
  from: Point,
): Point | undefined {
  const near = balls
    // While the player places the cue ball, it may lie exactly on another ball. This ball is left
    // out, because there is no direction towards it.
    .filter(ball => !ball.in && targets.includes(ball.n) && squaredDistance(ball, from) > 16)
    .sort((a, b) => squaredDistance(a, from) - squaredDistance(b, from));
  if (near.length === 0) return undefined;
  const full = near.map(ball => direction(from, ball));
  const edges = near.flatMap((ball, i) =>
    EDGES.map(edge => {
      const { x, y } = full[i];
      return direction(from, { x: ball.x - y * edge * geo.R, y: ball.y + x * edge * geo.R });
    }),
  );
  const met = (aim: Point) => ray(geo, balls, from, aim).hit;
  return (
    full.find((aim, i) => met(aim) === near[i]) ??
    edges.find(aim => targets.includes(met(aim)?.n ?? -1)) ??
    aimOffCushions(geo, balls, targets, from) ??
    full[0]
  );
}

/** Whether the point lies on the cue stick behind the cue ball. */
export function onStick(geo: PoolGeometry, cue: Point, aim: Point, power: number, at: Point) {
  const [x, y] = [at.x - cue.x, at.y - cue.y];
  const along = -(x * aim.x + y * aim.y);
  const gap = tipGap(geo, power);
  return along > gap - 12 && along < gap + STICK.length && Math.abs(x * aim.y - y * aim.x) < 34;
}
