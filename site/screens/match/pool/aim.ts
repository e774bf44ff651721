import type { PoolBall, PoolGeometry } from '../../../../logic/pool/physics.ts';
import { type Point, squared } from '../../../../logic/pool/shot.ts';

// Aiming, in the points of the table's picture. An aim is a direction of length 1.

export const STICK = { length: 760, tip: 4.5, butt: 12 };

/** How far the tip stays behind the middle of the cue ball: it draws back as the power grows. */
export const tipGap = ({ R }: Pick<PoolGeometry, 'R'>, power: number): number =>
  R + 14 + 90 * power;

export function direction(from: Point, to: Point): Point {
  const way = Math.hypot(to.x - from.x, to.y - from.y);
  return { x: (to.x - from.x) / way, y: (to.y - from.y) / way };
}

export const turned = ({ x, y }: Point, angle: number): Point => ({
  x: x * Math.cos(angle) - y * Math.sin(angle),
  y: x * Math.sin(angle) + y * Math.cos(angle),
});

/** How far the cue ball rolls until it meets a ball, or a cushion. */
export function ray(geo: PoolGeometry, balls: readonly PoolBall[], from: Point, aim: Point) {
  const { X0, X1, Y0, Y1, R } = geo;
  const wall = (at: number, step: number, low: number, high: number) =>
    step === 0 ? 1e9 : ((step > 0 ? high - R : low + R) - at) / step;
  let t = Math.min(wall(from.x, aim.x, X0, X1), wall(from.y, aim.y, Y0, Y1));
  let hit: PoolBall | undefined;
  for (const ball of balls) {
    if (ball.n === 0 || ball.in) continue;
    const along = (ball.x - from.x) * aim.x + (ball.y - from.y) * aim.y;
    const aside = squared(ball, from) - along * along;
    if (along <= 0 || aside > 4 * R * R) continue;
    const contact = along - Math.sqrt(4 * R * R - aside);
    if (contact <= 0 || contact >= t) continue;
    t = contact;
    hit = ball;
  }
  return { t: Math.max(0, t), hit };
}

/** How far beside a ball's middle to aim, in its radii: full first, then ever thinner. */
const EDGES = [0.5, -0.5, 1, -1, 1.5, -1.5, 1.85, -1.85];

/**
 * Where to aim to strike a legal ball first: the middle of the nearest in plain sight, else an edge
 * that shows behind others, else the nearest ball all the same.
 */
export function easiest(
  geo: PoolGeometry,
  balls: readonly PoolBall[],
  targets: readonly number[],
  from: Point,
): Point | undefined {
  const near = balls
    .filter(ball => !ball.in && targets.includes(ball.n))
    .sort((a, b) => squared(a, from) - squared(b, from));
  const beside = (ball: PoolBall, edge: number): Point => {
    const { x, y } = direction(from, ball);
    return { x: ball.x - y * edge * geo.R, y: ball.y + x * edge * geo.R };
  };
  const met = (at: Point) => ray(geo, balls, from, direction(from, at)).hit;
  const shown = (at: Point) => targets.includes(met(at)?.n ?? -1);
  return (
    near.find(ball => met(ball) === ball) ??
    near.flatMap(ball => EDGES.map(edge => beside(ball, edge))).find(shown) ??
    near[0]
  );
}

/** Whether the point lies on the cue stick behind the cue ball. */
export function onStick(geo: PoolGeometry, cue: Point, aim: Point, power: number, at: Point) {
  const [x, y] = [at.x - cue.x, at.y - cue.y];
  const along = -(x * aim.x + y * aim.y);
  const gap = tipGap(geo, power);
  return along > gap - 12 && along < gap + STICK.length && Math.abs(x * aim.y - y * aim.x) < 34;
}
