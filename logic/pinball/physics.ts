import { patch } from '../base/patch.ts';
import {
  isInside,
  LANE,
  LANE_WALL,
  type Point,
  pathLen,
  R,
  RAMPS,
  SAUCER,
  type Side,
  TARGETS,
  WALLS,
} from './field.ts';
import { drain, hitBumper, hitSling, hitTarget, rampDone, rollOver, saucer } from './rules.ts';
import {
  type Ball,
  type Flipper,
  isPlaying,
  type Playing,
  type Table,
  type Word,
} from './table.ts';

// Advances a table by one short time step. In one step, a ball moves at most about a third of its
// radius, so that it can't pass through a wall.

export const DT = 1 / 480;

const G = 2150;
const MAX_SPEED = 3600;
const DRAIN_Y = 1500;
/** Friction: the share of its speed along a surface that a ball loses at each touch. */
const SURFACE_FRICTION = 0.02;

const FLIPPER_BOUNCE = 0.28;
const RISING = 26;
const FALLING = 15;
const BUMPER_BOUNCE = 0.4;
const BUMPER_SPEED = 1150;
const TARGET_BOUNCE = 0.35;
const TARGET_FALLS = 150;
const SLING_KICKS = 120;

const LETTER_REACH = 26;
const RAMP_ENTRY = 480;
const SLOWEST_RIDE = 1500;
const SAUCER_SPEED = 1500;
const SERVE_SPEED = 2600;
/** A ball in the launch lane that is lower than this lies on the plunger or is about to. */
const LANE_FOOT = LANE.y - 4;
/** A ball slower than this counts as lying still. */
const STILL = 30;

const WORDS: Word[] = ['BONUS', 'EXTRA'];
const SIDES: Side[] = ['L', 'R'];

/**
 * Returns the point between `a` and `b` that is nearest to `p`, and its position `t` from 0 (`a`)
 * to 1 (`b`).
 */
export function closest(p: Point, a: Point, b: Point): Point & { t: number } {
  const dx = b.x - a.x;
  const dy = b.y - a.y;
  const long = dx * dx + dy * dy;
  const t = long ? Math.min(1, Math.max(0, ((p.x - a.x) * dx + (p.y - a.y) * dy) / long)) : 0;
  return { x: a.x + dx * t, y: a.y + dy * t, t };
}

export const tipOf = ({ side, px, py, len, a }: Flipper): Point => ({
  x: px - side * Math.cos(a) * len,
  y: py + Math.sin(a) * len,
});

/**
 * Lets a ball bounce off a surface with the normal (nx, ny) that itself moves at (sx, sy). Returns
 * the speed of the impact, or 0 if the ball was already moving away.
 */
function bounce(ball: Ball, nx: number, ny: number, e: number, sx = 0, sy = 0): number {
  const into = (ball.vx - sx) * nx + (ball.vy - sy) * ny;
  if (into >= 0) return 0;
  ball.vx -= (1 + e) * into * nx;
  ball.vy -= (1 + e) * into * ny;
  const along = (ball.vy - sy) * nx - (ball.vx - sx) * ny;
  ball.vx += SURFACE_FRICTION * along * ny;
  ball.vy -= SURFACE_FRICTION * along * nx;
  return -into;
}

/**
 * Keeps a ball at least `reach` away from a point. Returns the direction in which the ball was
 * pushed, or undefined if it wasn't too close.
 */
function pushOut(ball: Ball, at: Point, reach: number): Point | undefined {
  const dx = ball.x - at.x;
  const dy = ball.y - at.y;
  if (dx * dx + dy * dy >= reach * reach) return undefined;
  const d = Math.hypot(dx, dy);
  if (d <= 1e-6) return undefined;
  const n = { x: dx / d, y: dy / d };
  ball.x = at.x + n.x * reach;
  ball.y = at.y + n.y * reach;
  return n;
}

export function step(table: Table, dt: number): void {
  turnFlippers(table, dt);
  if (!isPlaying(table)) return;
  countDown(table, dt);
  // This loop needs a copy of the list, because a drained ball is removed from it.
  for (const ball of [...table.S.balls_]) moveBall(table, ball, dt);
  collide(table.S.balls_);
}

function turnFlippers({ S, keys, FL }: Table, dt: number): void {
  const playing = S !== null && S.phase !== 'over';
  for (const flipper of FL) {
    const { a, rest, up, side } = flipper;
    const goal = playing && keys[side < 0 ? 'L' : 'R'] ? up : rest;
    flipper.a = goal < a ? Math.max(goal, a - RISING * dt) : Math.min(goal, a + FALLING * dt);
    flipper.w = (flipper.a - a) / dt;
  }
}

function countDown(table: Playing, dt: number): void {
  const { S, ev, targets, bumpers, letters } = table;
  for (let i = S.timers.length - 1; i >= 0; i--) {
    const timer = S.timers[i];
    timer.left -= dt;
    if (timer.left > 0) continue;
    S.timers.splice(i, 1);
    timer.run(table);
  }
  for (const each of targets) each.flash = Math.max(0, each.flash - dt);
  for (const each of bumpers) each.flash = Math.max(0, each.flash - dt);
  if (S.cruise > 0) {
    S.cruise = Math.max(0, S.cruise - dt);
    if (S.cruise === 0) ev.push({ t: 'cruiseOver' });
  }
  S.save = Math.max(0, S.save - dt);
  for (const word of WORDS)
    for (const each of letters[word]) {
      each.cool = Math.max(0, each.cool - dt);
      each.flash = Math.max(0, each.flash - dt);
    }
}

function moveBall(table: Playing, ball: Ball, dt: number): void {
  const { S } = table;
  if (ball.ride) return moveOnRamp(table, ball, dt);
  if (ball.hold > 0) return holdInSaucer(table, ball, dt);
  ball.noSaucer = Math.max(0, ball.noSaucer - dt);
  const waits = S.phase === 'plunger' && ball === S.balls_[0] && ball.lane;
  if (waits && Math.abs(ball.y - LANE.y) < 3 && Math.abs(ball.vy) < STILL) {
    patch(ball, { ...LANE, vx: 0, vy: 0 });
    return;
  }

  ball.vy += G * dt;
  ball.x += ball.vx * dt;
  ball.y += ball.vy * dt;
  const speed = Math.hypot(ball.vx, ball.vy);
  if (speed > MAX_SPEED) {
    ball.vx *= MAX_SPEED / speed;
    ball.vy *= MAX_SPEED / speed;
  }
  meetWalls(table, ball);
  meetBumpers(table, ball);
  meetTargets(table, ball);
  meetFlippers(table, ball);
  checkSensors(table, ball);
  if (ball.y > DRAIN_Y) drain(table, ball);
}

/** Holds a ball in the saucer until its time is up, then throws it out to the left or right. */
function holdInSaucer({ rnd }: Playing, ball: Ball, dt: number): void {
  ball.hold -= dt;
  if (ball.hold > 0) return;
  const side = rnd() < 0.5 ? -1 : 1;
  ball.hold = 0;
  ball.vx = side * (650 + 250 * rnd());
  ball.vy = -120;
  ball.x = SAUCER.x + 30 * side;
  ball.noSaucer = 1.2;
}

function meetWalls(table: Playing, ball: Ball): void {
  for (const { a, b, e, kick, id, near } of WALLS) {
    if (!isInside(ball, near)) continue;
    const n = pushOut(ball, closest(ball, a, b), R);
    if (!n) continue;
    const speed = bounce(ball, n.x, n.y, e);
    if (!kick || !id || speed <= SLING_KICKS) continue;
    ball.vx += kick * n.x;
    ball.vy += kick * n.y;
    hitSling(table, id);
  }
}

function meetBumpers(table: Playing, ball: Ball): void {
  for (const bumper of table.bumpers) {
    const n = pushOut(ball, bumper, R + bumper.r);
    if (!n) continue;
    bounce(ball, n.x, n.y, BUMPER_BOUNCE);
    const speed = Math.hypot(ball.vx, ball.vy);
    if (speed < BUMPER_SPEED) {
      ball.vx += (BUMPER_SPEED - 0.4 * speed) * n.x;
      ball.vy += (BUMPER_SPEED - 0.4 * speed) * n.y;
    }
    hitBumper(table, bumper);
  }
}

function meetTargets(table: Playing, ball: Ball): void {
  const [wide, high] = [TARGETS.wide / 2, TARGETS.high / 2];
  for (const target of table.targets) {
    if (target.down) continue;
    const { x, y } = target;
    const at = {
      x: Math.min(x + wide, Math.max(x - wide, ball.x)),
      y: Math.min(y + high, Math.max(y - high, ball.y)),
    };
    let n = pushOut(ball, at, R);
    if (!n && at.x === ball.x && at.y === ball.y) {
      // The ball's centre is inside the target, so push the ball out downwards.
      n = { x: 0, y: 1 };
      ball.y += R;
    }
    if (n && bounce(ball, n.x, n.y, TARGET_BOUNCE) > TARGET_FALLS) hitTarget(table, target);
  }
}

function meetFlippers({ FL }: Playing, ball: Ball): void {
  for (const flipper of FL) {
    const { px, py, r1, r2, side, w } = flipper;
    const at = closest(ball, { x: px, y: py }, tipOf(flipper));
    const thick = r1 + (r2 - r1) * at.t;
    const n = pushOut(ball, at, R + thick);
    if (!n) continue;
    // The flipper's surface moves while it turns, faster towards the tip, and hits the ball with
    // that speed.
    const turn = -side * w;
    const qx = at.x + n.x * thick - px;
    const qy = at.y + n.y * thick - py;
    bounce(ball, n.x, n.y, FLIPPER_BOUNCE, -turn * qy, turn * qx);
  }
}

/** Lets balls collide: they exchange their speeds along the line between their centres. */
function collide(balls: Ball[]): void {
  const free = balls.filter(({ ride, hold }) => !ride && hold <= 0);
  free.forEach((a, i) => {
    for (const b of free.slice(i + 1)) {
      const dx = b.x - a.x;
      const dy = b.y - a.y;
      const d = Math.hypot(dx, dy);
      if (d >= 2 * R || d <= 1e-6) continue;
      const n = { x: dx / d, y: dy / d };
      const apart = (2 * R - d) / 2;
      a.x -= n.x * apart;
      a.y -= n.y * apart;
      b.x += n.x * apart;
      b.y += n.y * apart;
      const speed = (b.vx - a.vx) * n.x + (b.vy - a.vy) * n.y;
      if (speed >= 0) continue;
      a.vx += speed * n.x;
      a.vy += speed * n.y;
      b.vx -= speed * n.x;
      b.vy -= speed * n.y;
    }
  });
}

const isNear = (ball: Ball, at: Point, reach: number): boolean =>
  Math.hypot(ball.x - at.x, ball.y - at.y) < reach;

/**
 * Triggers what reacts to a ball's position without being hit: letters, ramps, saucer and launch
 * lane.
 */
function checkSensors(table: Playing, ball: Ball): void {
  const { S, letters } = table;
  for (const word of WORDS)
    for (const letter of letters[word]) {
      if (letter.cool > 0 || !isNear(ball, letter, LETTER_REACH)) continue;
      letter.cool = 0.5;
      rollOver(table, word, letter);
    }

  for (const k of SIDES) {
    if (!isInside(ball, RAMPS[k].entry) || ball.vy >= -RAMP_ENTRY) continue;
    const speed = Math.max(SLOWEST_RIDE, 0.9 * Math.hypot(ball.vx, ball.vy));
    ball.ride = { k, d: 0, speed };
    table.ev.push({ t: 'ramp' });
    return;
  }

  const open = !S.multiball || S.balls_.length === 1;
  const slow = Math.hypot(ball.vx, ball.vy) < SAUCER_SPEED;
  if (open && ball.noSaucer <= 0 && slow && isNear(ball, SAUCER, SAUCER.r)) {
    patch(ball, { x: SAUCER.x, y: SAUCER.y, vx: 0, vy: 0, hold: 1.1 });
    saucer(table);
  }
  watchLane(table, ball);
}

/** Automatically relaunches a ball that rolls back down the launch lane. */
function watchLane({ S, ev }: Playing, ball: Ball): void {
  if (ball.lane && ball.x < LANE_WALL - R) ball.lane = false;
  const fell = !ball.lane && ball.x > LANE_WALL + 4 && ball.y > 700 && ball.vy > 0;
  // A ball that never got out of the lane must be relaunched, too, because the plunger only works
  // before the launch.
  const lies =
    ball.lane && ball.auto === null && S.phase === 'play' && ball.y > LANE_FOOT && ball.vy > -STILL;
  if (fell || lies) {
    ball.lane = true;
    ball.auto = 0.6;
  }
  if (!ball.lane || ball.auto === null || ball.y <= LANE_FOOT) return;
  ball.auto -= 1 / 60;
  if (ball.auto > 0) return;
  patch(ball, { ...LANE, vx: 0, vy: -SERVE_SPEED, auto: null });
  ev.push({ t: 'serve' });
}

function moveOnRamp(table: Playing, ball: Ball, dt: number): void {
  const ride = ball.ride!;
  const { path, long, exit } = RAMPS[ride.k];
  ride.d += ride.speed * dt;
  if (ride.d > long) {
    patch(ball, { ...path[path.length - 1], vx: exit.x, vy: exit.y, ride: null });
    rampDone(table, ride.k);
    return;
  }
  let left = ride.d;
  for (let i = 1; i < path.length; i++) {
    const part = pathLen([path[i - 1], path[i]]);
    if (left <= part) {
      ball.x = path[i - 1].x + ((path[i].x - path[i - 1].x) * left) / part;
      ball.y = path[i - 1].y + ((path[i].y - path[i - 1].y) * left) / part;
      return;
    }
    left -= part;
  }
}

/** Pulls the plunger further back while the player holds it. */
export function pullPlunger({ S, keys, ev }: Table, seconds: number): void {
  if (S?.phase !== 'plunger' || !keys.P) return;
  const before = S.pull;
  S.pull = Math.min(1, S.pull + 1.1 * seconds);
  if (Math.floor(S.pull * 5) > Math.floor(before * 5)) ev.push({ t: 'pull' });
}

/** Releases the plunger, which launches the ball. */
export function launch({ S, ev }: Table): void {
  const ball = S?.balls_[0];
  if (S?.phase !== 'plunger' || !ball) return;
  const power = Math.max(0.25, S.pull);
  ball.vy = -(1700 + 1500 * power);
  ball.lane = true;
  S.phase = 'play';
  S.pull = 0;
  if (!S.saveUsed) S.save = 8;
  ev.push({ t: 'launch', power });
}
