import { ALONG_RAIL, E_RAIL, type PoolBall, type PoolGeometry } from './physics.ts';
import { type Point, squaredDistance } from './shot.ts';

// Calculates where the cue ball would go, directly or off the cushions, without simulating the
// whole shot. An aim is a unit vector.

export function direction(from: Point, to: Point): Point {
  const way = Math.hypot(to.x - from.x, to.y - from.y);
  return { x: (to.x - from.x) / way, y: (to.y - from.y) / way };
}

export const turned = ({ x, y }: Point, angle: number): Point => ({
  x: x * Math.cos(angle) - y * Math.sin(angle),
  y: x * Math.sin(angle) + y * Math.cos(angle),
});

/** Returns how far the cue ball rolls until it hits a ball or a cushion, and which ball it hits. */
export function ray(geo: PoolGeometry, balls: readonly PoolBall[], from: Point, aim: Point) {
  const { X0, X1, Y0, Y1, R } = geo;
  const wall = (at: number, step: number, low: number, high: number) =>
    step === 0 ? 1e9 : ((step > 0 ? high - R : low + R) - at) / step;
  let t = Math.min(wall(from.x, aim.x, X0, X1), wall(from.y, aim.y, Y0, Y1));
  let hit: PoolBall | undefined;
  for (const ball of balls) {
    if (ball.n === 0 || ball.in) continue;
    const along = (ball.x - from.x) * aim.x + (ball.y - from.y) * aim.y;
    const aside = squaredDistance(ball, from) - along * along;
    if (along <= 0 || aside > 4 * R * R) continue;
    const contact = along - Math.sqrt(4 * R * R - aside);
    if (contact <= 0 || contact >= t) continue;
    t = contact;
    hit = ball;
  }
  return { t: Math.max(0, t), hit };
}

/**
 * Returns the first ball that the cue ball hits, after up to two cushions. Returns undefined if it
 * hits none or comes close to a pocket.
 */
function firstBallHit(
  geo: PoolGeometry,
  balls: readonly PoolBall[],
  from: Point,
  aim: Point,
  cushions = 2,
): PoolBall | undefined {
  const { t, hit } = ray(geo, balls, from, aim);
  if (hit || cushions === 0) return hit;
  const at = { x: from.x + aim.x * t, y: from.y + aim.y * t };
  if (
    geo.POCKETS.some(([x, y, radius]) => squaredDistance(at, { x, y }) < (radius + 2 * geo.R) ** 2)
  )
    return undefined;
  const beside = at.x < geo.X0 + geo.R + 0.1 || at.x > geo.X1 - geo.R - 0.1;
  const off = beside
    ? { x: -aim.x * E_RAIL, y: aim.y * ALONG_RAIL }
    : { x: aim.x * ALONG_RAIL, y: -aim.y * E_RAIL };
  return firstBallHit(geo, balls, at, direction({ x: 0, y: 0 }, off), cushions - 1);
}

/** Number of directions to try for a shot off the cushions. */
const WAYS = 360;

/**
 * Returns the direction for hitting a legal ball off the cushions: the middle of the widest range
 * of directions that works.
 */
export function aimOffCushions(
  geo: PoolGeometry,
  balls: readonly PoolBall[],
  targets: readonly number[],
  from: Point,
): Point | undefined {
  const way = (i: number) => turned({ x: 1, y: 0 }, (2 * Math.PI * i) / WAYS);
  let best: Point | undefined;
  let most = 0;
  for (let i = 0, wide = 0; i < WAYS; i++) {
    wide = targets.includes(firstBallHit(geo, balls, from, way(i))?.n ?? -1) ? wide + 1 : 0;
    if (wide <= most) continue;
    most = wide;
    best = way(i - (wide - 1) / 2);
  }
  return best;
}
