import { below, type Rnd } from '../../../logic/base/chance.ts';

// The way of the ball, in angles from the top, clockwise, and radii of a wheel 760 across. The
// wheel turns clockwise, the ball runs against it. Once the number is known the rest of the
// flight is planned so that the ball drops near its pocket and hops into it: nothing is corrected
// on the way.

const TURN = 2 * Math.PI;
const LAND_MS = 7600;
const TRACK = 314;
const POCKET = 222;
const DROP_MS = 700;
const FIRST_SPEED = 0.012;
const BRAKE = 1.4e-6;
const LAST_SPEED = 0.004;
/** From then on a ball that nobody has aimed runs evenly. */
export const BRAKING_MS = (FIRST_SPEED - LAST_SPEED) / BRAKE;

/** How a wheel ends its round. */
export interface Manner {
  /** It comes to rest together with the ball. */
  halts: boolean;
  /** How high the ball hops at first, what part of that each further hop keeps, and the least. */
  hops: { first: number; keeps: number; least: number };
}

/** Seen from above it runs on, for the next round. */
export const RUNS_ON: Manner = { halts: false, hops: { first: 32, keeps: 0.7, least: 4 } };

interface Hop {
  /** Pockets before the winning one. */
  from: number;
  to: number;
  start: number;
  ms: number;
  height: number;
}

export interface Plan {
  index: number;
  pockets: number;
  /** When the plan was made, since the ball's start; all times count from there. */
  at: number;
  wheel: { angle: number; speed: number };
  /** Whole turns by which the ball is ahead of its place on the wheel; it goes on from there. */
  ahead: number;
  halts: boolean;
  hopsAt: number;
  /** The last hop is over: it only rocks in its pocket. */
  settlesAt: number;
  landsAt: number;
  hops: Hop[];
  /** Angle and speed of the ball when the plan begins and when it reaches the pockets. */
  first: { angle: number; speed: number };
  last: { angle: number; speed: number };
}

export interface BallPosition {
  angle: number;
  radius: number;
}

/** How far a ball nobody has aimed yet has run. */
export function freeRun(ms: number): { angle: number; speed: number } {
  const braking = Math.min(ms, BRAKING_MS);
  const way = FIRST_SPEED * braking - (BRAKE * braking ** 2) / 2;
  return {
    angle: -(way + LAST_SPEED * Math.max(0, ms - BRAKING_MS)),
    speed: -Math.max(LAST_SPEED, FIRST_SPEED - BRAKE * ms),
  };
}

/** Pocket by pocket towards the winning one, sometimes once back. */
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
  /** Since the ball's start. */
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
  const before = 3 + below(4, rnd);
  const hops = ricochet(before, hopsAt, hopping, manner.hops, rnd);

  const drop = wheel.angle + (speed * (hopsAt - at)) / 1000 + (index + before) * pocket;
  const [first] = hops;
  const last = hops[hops.length - 1];
  const lastSpeed = speed / 1000 - ((first.from - first.to) * pocket) / first.ms;
  // Of all whole turns the one that the ball reaches without being hurried or held up.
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

/** Where the wheel stands during a planned flight; until the first hop it keeps its speed. */
export function wheelAt({ wheel, at, halts, hopsAt, landsAt }: Plan, ms: number): number {
  let even = ms - at;
  if (halts && ms > hopsAt) {
    const slowing = landsAt - hopsAt;
    const left = Math.max(0, (landsAt - ms) / slowing);
    even = hopsAt - at + (slowing * (1 - left ** 3)) / 3;
  }
  return wheel.angle + (wheel.speed * even) / 1000;
}

/** A curve that leaves and arrives with the given speeds. */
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

export function plannedPlace(plan: Plan, ms: number): BallPosition {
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
