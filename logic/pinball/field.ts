import data from './field.json' with { type: 'json' };

// The playfield, in pixels of its picture: x to the right, y down. Every place stands once, in
// field.json: what the ball hits, what the page lights up and the picture itself follow from it.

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
  /** How much of the approach speed comes back. */
  e: number;
  /** What a slingshot adds to it. */
  kick?: number;
  id?: Sling;
  /** Only a ball whose centre is in here can touch it. */
  near: Box;
}

interface Ramp {
  entry: Box;
  path: Point[];
  /** The path's length. */
  long: number;
  /** The ball's velocity at its end. */
  exit: Point;
}

/** JSON knows no pairs. */
export const point = ([x, y]: number[]): Point => ({ x, y });

/** Radius of the ball. */
export const R = data.ball;

/** Strictly inside. */
export const isIn = ({ x, y }: Point, { left, right, top, bottom }: Box): boolean =>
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

/** All walls, in the order in which a ball meets them. */
export const segs: readonly Segment[] = [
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

const ramp = ({ entry, path: places, exit }: (typeof ramps)['L']): Ramp => {
  const path = places.map(point);
  return { entry, path, long: pathLen(path), exit: point(exit) };
};
export const RAMPS: Record<Side, Ramp> = { L: ramp(ramps.L), R: ramp(ramps.R) };

/** The hole that leads to the multiball; `r` is how near the ball's centre must come. */
export const SAUCER = data.saucer;
/** Where a ball waits on the plunger. */
export const LANE = point(lane.rest);
/** The launch lane's wall towards the playfield. */
export const LANE_WALL = lane.left;

export const { bumpers: BUMPERS, targets: TARGETS, letters: LETTERS, lights: LIGHTS } = data;
export const { flippers: PIVOTS, flipper: FLIPPER, picture: PICTURE } = data;
