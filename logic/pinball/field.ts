import data from './field.json' with { type: 'json' };

// The playfield, measured in pixels of its picture: x to the right, y down. All positions come from
// field.json, from which the picture and the lights on the page are derived, too.

export interface Point {
  x: number;
  y: number;
}

export type Side = 'L' | 'R';
export type Sling = 'slingL' | 'slingR';

interface Box {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

interface Segment {
  a: Point;
  b: Point;
  /**
   * Coefficient of restitution: the share of its impact speed that a ball keeps when it bounces
   * off.
   */
  e: number;
  /** Speed that a slingshot adds to the ball. */
  kick?: number;
  id?: Sling;
  /** Area around the wall. A ball whose centre is outside it can't touch the wall. */
  near: Box;
}

interface Ramp {
  entry: Box;
  path: Point[];
  /** Length of the path in pixels. */
  long: number;
  /** Velocity of the ball when it leaves the ramp. */
  exit: Point;
}

/** Converts a coordinate pair from field.json, where it can only have the type `number[]`. */
export const point = ([x, y]: number[]): Point => ({ x, y });

/** Radius of the ball. */
export const R = data.ball;

/** Returns whether the point lies inside the box, and not on its edge. */
export const isInside = ({ x, y }: Point, { left, right, top, bottom }: Box): boolean =>
  x > left && x < right && y > top && y < bottom;

const { arch, walls, ramps, lane } = data;
const curve = Array.from({ length: arch.steps + 1 }, (_, i): Point => {
  const t = Math.PI + (Math.PI * i) / arch.steps;
  return { x: arch.x + arch.wide * Math.cos(t), y: arch.y + arch.high * Math.sin(t) };
});

type Wall = Omit<Segment, 'near'>;

const withBox = (wall: Wall): Segment => {
  const [xs, ys] = [
    [wall.a.x, wall.b.x],
    [wall.a.y, wall.b.y],
  ];
  const [left, right] = [Math.min(...xs) - R, Math.max(...xs) + R];
  const [top, bottom] = [Math.min(...ys) - R, Math.max(...ys) + R];
  return { ...wall, near: { left, right, top, bottom } };
};

/** All walls, in the order in which they are checked for collisions. */
export const WALLS: readonly Segment[] = [
  ...curve.slice(1).map((b, i): Wall => ({ a: curve[i], b, e: arch.bounce })),
  ...walls.map(
    ({ from, to, bounce: e, kick, id }): Wall => ({
      a: point(from),
      b: point(to),
      e,
      kick,
      id: id as Sling | undefined,
    }),
  ),
].map(withBox);

export const pathLen = (path: readonly Point[]): number =>
  path.slice(1).reduce((sum, to, i) => sum + Math.hypot(to.x - path[i].x, to.y - path[i].y), 0);

const ramp = ({ entry, path: corners, exit }: (typeof ramps)['L']): Ramp => {
  const path = corners.map(point);
  return { entry, path, long: pathLen(path), exit: point(exit) };
};
export const RAMPS: Record<Side, Ramp> = { L: ramp(ramps.L), R: ramp(ramps.R) };

/** The hole that captures balls for the multiball; `r` is its capture radius. */
export const SAUCER = data.saucer;
/** Position of a ball that waits on the plunger. */
export const LANE = point(lane.rest);
/** Horizontal position of the wall between the launch lane and the playfield. */
export const LANE_WALL = lane.left;

export const { bumpers: BUMPERS, targets: TARGETS, letters: LETTERS, lights: LIGHTS } = data;
export const { flippers: PIVOTS, flipper: FLIPPER, picture: PICTURE } = data;
