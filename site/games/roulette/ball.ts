import { type Rnd, randomInt } from '../../../logic/base/chance.ts';

// Calculates the ball's path. Angles are clockwise from the top; radii are for a wheel 760 pixels
// wide. The wheel turns clockwise, the ball anticlockwise. Once the winning number is known, the
// rest of the flight is planned so that the ball drops near its pocket and hops into it, without
// corrections on the way.

const TURN = 2 * Math.PI;
const LAND_MS = 7600;
const TRACK = 314;
const POCKET = 222;
const DROP_MS = 700;
const FIRST_SPEED = 0.012;
const BRAKE = 1.4e-6;
const LAST_SPEED = 0.004;
/** After this time, a ball whose number is still unknown no longer slows down. */
export const BRAKING_MS = (FIRST_SPEED - LAST_SPEED) / BRAKE;

/** How wheel and ball behave at the end of a round. */
export interface Manner {
  /** Whether the wheel comes to rest together with the ball. */
  halts: boolean;
  /**
   * Height of the first hop, the factor by which each further hop is lower, and the minimum height.
   */
  hops: { first: number; keeps: number; least: number };
}

/** For a wheel seen from above: it keeps turning until the next round. */
export const RUNS_ON: Manner = { halts: false, hops: { first: 32, keeps: 0.7, least: 4 } };

interface Hop {
  /**
   * Distance from the winning pocket, counted in pockets: `from` at the start of the hop, `to` at
   * its end.
   */
  from: number;
  to: number;
  start: number;
  ms: number;
  height: number;
}

export interface Plan {
  index: number;
  pockets: number;
  /** When the plan was made. All times are milliseconds since the ball's start. */
  at: number;
  wheel: { angle: number; speed: number };
  /**
   * Whole turns, as an angle, added to the ball's position on the wheel, so that its angle
   * continues without a jump.
   */
  ahead: number;
  halts: boolean;
  hopsAt: number;
  /** End of the last hop. After it, the ball only rocks in its pocket. */
  settlesAt: number;
  landsAt: number;
  hops: Hop[];
  /**
   * Angle and speed of the ball when the plan begins (`first`) and when it reaches the pockets
   * (`last`).
   */
  first: { angle: number; speed: number };
  last: { angle: number; speed: number };
}

export interface BallPosition {
  angle: number;
  radius: number;
}

/**
 * Returns angle and speed of a ball that has been running for `ms` while its number is still
 * unknown.
 */
export function freeRun(ms: number): { angle: number; speed: number } {
  const braking = Math.min(ms, BRAKING_MS);
  const way = FIRST_SPEED * braking - (BRAKE * braking ** 2) / 2;
  return {
    angle: -(way + LAST_SPEED * Math.max(0, ms - BRAKING_MS)),
    speed: -Math.max(LAST_SPEED, FIRST_SPEED - BRAKE * ms),
  };
}

/**
 * Plans the ball's hops from pocket to pocket towards the winning one; sometimes one hop goes back.
 */
function ricochet(
  pockets: number,
  start: number,
  ms: number,
  { first, keeps, least }: Manner['hops'],
  rnd: Rnd,
): Hop[] {
  const stops = [pockets];
  let mayTurn = rnd() < 0.6;
  while (stops.at(-1) !== 0) {
    const at = stops[stops.length - 1];
    if (mayTurn && at < pockets - 1 && at >= 2) {
      mayTurn = false;
      stops.push(at + 1);
    } else stops.push(at - (at >= 3 && rnd() < 0.35 ? 2 : 1));
  }
  const shares = stops.slice(1).map((_, i) => 0.8 ** i);
  const sum = shares.reduce((all, share) => all + share, 0);
  let next = start;
  return shares.map((share, i) => {
    const hop = {
      from: stops[i],
      to: stops[i + 1],
      start: next,
      ms: (ms * 0.85 * share) / sum,
      height: Math.max(least, first * keeps ** i),
    };
    next += hop.ms;
    return hop;
  });
}

interface Aim {
  index: number;
  pockets: number;
  /** Milliseconds since the ball's start. */
  at: number;
  ball: { angle: number; speed: number };
  wheel: { angle: number; speed: number };
  manner: Manner;
  rnd: Rnd;
}

export function planFlight({ index, pockets, at, ball, wheel, manner, rnd }: Aim): Plan {
  const pocket = TURN / pockets;
  const rest = Math.max(1600, LAND_MS - at);
  const hopping = Math.min(2600, 0.55 * rest);
  const hopsAt = at + rest - hopping;
  const speed = Math.max(wheel.speed, 0.8);
  const before = 3 + randomInt(4, rnd);
  const hops = ricochet(before, hopsAt, hopping, manner.hops, rnd);

  const drop = wheel.angle + (speed * (hopsAt - at)) / 1000 + (index + before) * pocket;
  const [first] = hops;
  const last = hops[hops.length - 1];
  const lastSpeed = speed / 1000 - ((first.from - first.to) * pocket) / first.ms;
  // Chooses the number of whole turns for which the ball has to change its speed the least.
  const guess = ball.angle + ((ball.speed + lastSpeed) / 2) * (hopsAt - at);
  const ahead = Math.round((guess - drop) / TURN) * TURN;
  return {
    index,
    pockets,
    at,
    wheel: { angle: wheel.angle, speed },
    ahead,
    halts: manner.halts,
    hopsAt,
    settlesAt: last.start + last.ms,
    landsAt: at + rest,
    hops,
    first: ball,
    last: { angle: drop + ahead, speed: lastSpeed },
  };
}

/**
 * Returns the wheel's angle during a planned flight. If the wheel halts, it slows down from the
 * ball's first hop on.
 */
export function wheelAt({ wheel, at, halts, hopsAt, landsAt }: Plan, ms: number): number {
  let even = ms - at;
  if (halts && ms > hopsAt) {
    const slowing = landsAt - hopsAt;
    const left = Math.max(0, (landsAt - ms) / slowing);
    even = hopsAt - at + (slowing * (1 - left ** 3)) / 3;
  }
  return wheel.angle + (wheel.speed * even) / 1000;
}

/**
 * Returns the ball's angle before its first hop: a cubic curve with the given speeds at both ends.
 */
function between({ at, hopsAt, first, last }: Plan, ms: number): number {
  const length = hopsAt - at;
  const t = (ms - at) / length;
  const t2 = t * t;
  const t3 = t2 * t;
  return (
    (2 * t3 - 3 * t2 + 1) * first.angle +
    (t3 - 2 * t2 + t) * length * first.speed +
    (-2 * t3 + 3 * t2) * last.angle +
    (t3 - t2) * length * last.speed
  );
}

export function plannedPosition(plan: Plan, ms: number): BallPosition {
  const { hopsAt, settlesAt, landsAt, hops, index, pockets, ahead } = plan;
  if (ms < hopsAt) {
    const u = Math.max(0, 1 - (hopsAt - ms) / DROP_MS);
    const fall = (TRACK - POCKET) * u ** 2;
    const bounce = u > 0 ? 10 * Math.abs(Math.sin(9 * u)) * (1 - u) : 0;
    return { angle: between(plan, ms), radius: TRACK - fall + bounce };
  }
  const onWheel = (offset: number) =>
    ahead + wheelAt(plan, ms) + ((index + offset) * TURN) / pockets;
  const hop = hops.findIndex(each => ms < each.start + each.ms);
  if (hop >= 0) {
    const { from, to, start, ms: length, height } = hops[hop];
    const s = (ms - start) / length;
    const radius = POCKET + height * 4 * s * (1 - s);
    return { angle: onWheel(from + (to - from) * s), radius };
  }
  const r = Math.min(1, (ms - settlesAt) / (landsAt - settlesAt));
  const wobble = 0.06 * Math.sin(18 * r) * (1 - r);
  return { angle: onWheel(wobble), radius: POCKET };
}

export const onTrack = (angle: number): BallPosition => ({ angle, radius: TRACK });

export const inPocket = (wheel: number, index: number, pockets: number): BallPosition => ({
  angle: wheel + (index * TURN) / pockets,
  radius: POCKET,
});
