import type { Rnd } from '../base/chance.ts';
import { aimOffCushions } from './path.ts';
import type { PoolBall, PoolGeometry, ShotOutcome, Simulate } from './physics.ts';
import { type Point, type ShotAction, squaredDistance } from './shot.ts';

// How the computer chooses a shot: it lists the balls that it could pot, simulates the most
// promising shots, and plays the best one with a small random error.

/** A ball that could be potted, and the direction in which to shoot the cue ball. */
interface ShotPlan {
  n: number;
  dx: number;
  dy: number;
  dist: number;
  /** Cosine of the cut angle: 1 for a straight shot, 0 for a right angle. */
  cut: number;
}

interface Skill {
  plans: number;
  powers: readonly number[];
  /** Maximum random error of the aim, in radians. */
  err: number;
}

export interface Strategy {
  minCut: number;
  /** Returns the bonus for potting this ball when possible shots are compared. */
  worth(n: number): number;
  safePower: number;
  idlePower: number;
  /** Whether the computer plays off the cushions if all legal balls are hidden behind others. */
  usesCushions: boolean;
}

export function clearPath(
  balls: readonly PoolBall[],
  a: Point,
  b: Point,
  ignored: readonly number[],
  R: number,
): boolean {
  const x = b.x - a.x;
  const y = b.y - a.y;
  const length = x * x + y * y;
  if (length === 0) return true;
  return balls.every(ball => {
    if (ball.in || ignored.includes(ball.n)) return true;
    const t = ((ball.x - a.x) * x + (ball.y - a.y) * y) / length;
    if (t < 0 || t > 1) return true;
    return squaredDistance(ball, { x: a.x + x * t, y: a.y + y * t }) >= 4 * R * R * 0.98;
  });
}

export const ballsOnTable = (balls: readonly PoolBall[], targets: readonly number[]): PoolBall[] =>
  balls.filter(ball => !ball.in && targets.includes(ball.n));

export const withCue = (balls: readonly PoolBall[], { x, y }: Point): PoolBall[] => [
  { n: 0, x, y, in: false },
  ...balls.slice(1),
];

/** Returns the balls that could be potted from the cue ball's position, easiest first. */
export function plans(
  { R, POCKETS }: PoolGeometry,
  balls: readonly PoolBall[],
  targets: readonly number[],
  { minCut, worth }: Strategy,
): ShotPlan[] {
  const [cue] = balls;
  const found: ShotPlan[] = [];
  for (const ball of ballsOnTable(balls, targets)) {
    for (const [px, py] of POCKETS) {
      const pocket = { x: px, y: py };
      const way = Math.sqrt(squaredDistance(pocket, ball));
      if (way < 1) continue;
      const ux = (px - ball.x) / way;
      const uy = (py - ball.y) / way;
      const ghost = { x: ball.x - ux * 2 * R, y: ball.y - uy * 2 * R };
      const run = Math.sqrt(squaredDistance(ghost, cue));
      if (run < 1) continue;
      const dx = (ghost.x - cue.x) / run;
      const dy = (ghost.y - cue.y) / run;
      const cut = dx * ux + dy * uy;
      if (cut < minCut) continue;
      if (!clearPath(balls, cue, ghost, [0, ball.n], R)) continue;
      if (!clearPath(balls, ball, pocket, [ball.n], R)) continue;
      found.push({ n: ball.n, dx, dy, dist: run + way, cut });
    }
  }
  const key = ({ n, cut, dist }: ShotPlan) => cut * 600 - dist * 0.3 + worth(n);
  return found.sort((a, b) => key(b) - key(a));
}

/**
 * Returns the ball to hit if none can be potted: the nearest with a clear path, else any legal one.
 */
function safeTarget(balls: readonly PoolBall[], targets: readonly number[], R: number) {
  const [cue] = balls;
  const all = ballsOnTable(balls, targets);
  const seen = all.filter(ball => clearPath(balls, cue, ball, [0, ball.n], R));
  return seen.sort((a, b) => squaredDistance(a, cue) - squaredDistance(b, cue))[0] ?? all[0];
}

export function chooseShot(
  geo: PoolGeometry,
  simulate: Simulate,
  balls: readonly PoolBall[],
  targets: readonly number[],
  score: (outcome: ShotOutcome) => number,
  skill: Skill,
  habits: Strategy,
  rnd: Rnd,
): ShotAction {
  const [cue] = balls;
  let best = Number.NEGATIVE_INFINITY;
  let shot = { dx: 1, dy: 0.01, power: habits.idlePower };
  for (const { dx, dy, cut } of plans(geo, balls, targets, habits).slice(0, skill.plans)) {
    for (const power of skill.powers) {
      const value = score(simulate(balls, dx, dy, power)) + cut * 20 + rnd() * 6;
      if (value <= best) continue;
      best = value;
      shot = { dx, dy, power };
    }
  }
  const safe = best < -200 && safeTarget(balls, targets, geo.R);
  if (safe) {
    const power = habits.safePower;
    shot = { dx: safe.x - cue.x, dy: safe.y - cue.y, power };
    const touches = () => targets.includes(simulate(balls, shot.dx, shot.dy, power).ev.first);
    const round = habits.usesCushions && !touches() && aimOffCushions(geo, balls, targets, cue);
    if (round) shot = { dx: round.x, dy: round.y, power };
  }

  const len = Math.sqrt(shot.dx * shot.dx + shot.dy * shot.dy) || 1;
  const ux = shot.dx / len;
  const uy = shot.dy / len;
  const e = (rnd() - 0.5) * 2 * skill.err;
  return { type: 'shot', dx: ux - uy * e, dy: uy + ux * e, power: shot.power };
}
