// Simulates how thrown dice fly, bounce and come to rest. The whole motion is calculated before it
// is shown.

export type Edge = 'near' | 'far' | 'right' | 'left';

/**
 * The centre of a die and its height: y grows from the far edge to the near one, and z is 0 when
 * the die lies on the felt.
 */
export interface Spot {
  x: number;
  y: number;
  z: number;
  /** Distance that the die has rolled up to this frame. */
  dist: number;
}
interface Hit {
  at: number;
  kind: 'floor' | 'wall' | 'dice';
  force: number;
}
export interface Motion {
  /** The positions of all dice, for 60 frames per second. */
  frames: Spot[][];
  hits: Hit[];
}
/**
 * `walls` and `floor` are the shares of speed that a bounce keeps, so 0.5 halves it; `friction` is
 * the rate per second at which sliding slows a die.
 */
interface Felt {
  w: number;
  h: number;
  size: number;
  walls: number;
  floor: number;
  friction: number;
}

interface Body extends Spot {
  vx: number;
  vy: number;
  vz: number;
}

const STEP = 1 / 240;
const GRAVITY = 2600;
const BRAKE_AFTER_SEC = 3.6;
const MAX_SEC = 4.5;

const between = (from: number, to: number): number => from + Math.random() * (to - from);
const within = (least: number, value: number, most: number): number =>
  Math.min(Math.max(value, least), most);

/**
 * Dice start side by side, centred on the throw: three of them get a spread of -1.1, 0 and 1.1
 * sizes. The start beyond the edge is then pulled inside the walls, so that `rebound` doesn't
 * count it as a hit.
 */
function launch({ w, h, size }: Felt, from: Edge, i: number, n: number): Body {
  const spread = (i - (n - 1) / 2) * 1.1 * size;
  const speed = between(1350, 1800);
  const across = w / 2 + spread + between(-0.1, 0.1) * w;
  const along = 0.55 * h + 0.7 * spread + between(-0.1, 0.1) * h;
  const lean = between(-0.275, 0.275);
  const side = -0.18 + between(-0.225, 0.225);
  const [x, y, way, fast] = {
    near: [across, h + 0.2 * size, -Math.PI / 2 + lean, speed],
    far: [across, -0.2 * size, Math.PI / 2 + lean, speed],
    right: [w + 0.2 * size, along, Math.PI + side, 1.15 * speed],
    left: [-0.2 * size, along, side, 1.15 * speed],
  }[from];
  const edge = size / 2 + 2;
  return {
    x: within(edge, x, w - edge),
    y: within(edge, y, h - edge),
    z: between(1.6, 2.4) * size,
    vx: Math.cos(way) * fast,
    vy: Math.sin(way) * fast,
    vz: between(300, 550),
    dist: 0,
  };
}

export function simulate(felt: Felt, count: number, from: Edge): Motion {
  const { w, h, size, walls, floor, friction } = felt;
  const dice = Array.from({ length: count }, (_, i) => launch(felt, from, i, count));
  const edge = size / 2 + 2;
  const frames: Spot[][] = [];
  const hits: Hit[] = [];
  let time = 0;
  let still = 0;
  const hit = (kind: Hit['kind'], force: number) =>
    hits.push({ at: time, kind, force: Math.min(1, force) });

  function advance(die: Body): void {
    die.vz -= GRAVITY * STEP;
    die.x += die.vx * STEP;
    die.y += die.vy * STEP;
    die.z += die.vz * STEP;
    if (die.z <= 0) {
      die.z = 0;
      // Gravity adds about 10.8 of falling speed per step even to a resting die. Impacts up to 120
      // therefore end the bounce silently; otherwise the die would keep hopping and fill `hits`.
      if (die.vz < -120) {
        hit('floor', -die.vz / 900);
        die.vz *= -floor;
        die.vx *= 0.82;
        die.vy *= 0.82;
      } else die.vz = 0;
    }
    if (die.z < 1) {
      const drag = Math.max(0, 1 - friction * STEP);
      die.vx *= drag;
      die.vy *= drag;
      const speed = Math.hypot(die.vx, die.vy);
      // Drag takes a share of the speed and alone would never reach zero. Below 160, a fixed 380 /
      // 240 ≈ 1.6 per step is also taken off, which stops the die; the test for 0 avoids a
      // division by zero.
      if (speed > 0 && speed < 160) {
        const left = Math.max(0, speed - 380 * STEP) / speed;
        die.vx *= left;
        die.vy *= left;
      }
    }
  }

  function rebound(die: Body): void {
    // The sign points back into the table. A die beyond the limit is put back on it, but it
    // bounces only if it still moves outwards, so one that is already returning isn't reversed
    // again.
    const side = die.x < edge ? 1 : die.x > w - edge ? -1 : 0;
    if (side) {
      die.x = side > 0 ? edge : w - edge;
      if (die.vx * side < 0) {
        hit('wall', Math.abs(die.vx) / 1400);
        die.vx *= -walls;
        die.vy *= between(0.9, 1.1);
        die.vz += 80;
      }
    }
    const end = die.y < edge ? 1 : die.y > h - edge ? -1 : 0;
    if (end) {
      die.y = end > 0 ? edge : h - edge;
      if (die.vy * end < 0) {
        hit('wall', Math.abs(die.vy) / 1400);
        die.vy *= -walls;
        die.vx += end > 0 ? between(-130, 130) : between(-100, 100);
        die.vz += end > 0 ? 140 : 80;
      }
    }
  }

  // Treats dice as upright cylinders that touch at 1.24 sizes, unless one is a full size higher
  // and flies over the other. Each die gives way by half of the overlap. The kick of 0.85 goes to
  // both: dice nearing at 200 change by 170 each and part at 140.
  function collide(a: Body, b: Body): void {
    const gap = Math.hypot(b.x - a.x, b.y - a.y) || 1;
    if (gap >= 1.24 * size || Math.abs(a.z - b.z) >= size) return;
    const [nx, ny] = [(b.x - a.x) / gap, (b.y - a.y) / gap];
    const push = (1.24 * size - gap) / 2;
    a.x -= nx * push;
    a.y -= ny * push;
    b.x += nx * push;
    b.y += ny * push;
    const nearing = (a.vx - b.vx) * nx + (a.vy - b.vy) * ny;
    if (nearing <= 0) return;
    const kick = 0.85 * nearing;
    a.vx -= kick * nx;
    a.vy -= kick * ny;
    b.vx += kick * nx;
    b.vy += kick * ny;
    if (nearing > 120) hit('dice', nearing / 1200);
  }

  // Copies the values, because the bodies change in place with every later step.
  const record = () => frames.push(dice.map(({ x, y, z, dist }) => ({ x, y, z, dist })));
  const moving = ({ z, vx, vy, vz }: Body) => z > 0.5 || Math.hypot(vx, vy) > 4 || Math.abs(vz) > 1;

  for (let step = 1; still <= 10 && time < MAX_SEC; step++) {
    for (const die of dice) {
      advance(die);
      rebound(die);
      // Losing a tenth per step leaves about 8% of the speed after 0.1 s, so late dice slow down
      // before the time limit cuts them off.
      if (time >= BRAKE_AFTER_SEC) {
        die.vx *= 0.9;
        die.vy *= 0.9;
      }
      die.dist += Math.hypot(die.vx, die.vy) * STEP;
    }
    dice.forEach((a, i) => {
      for (const b of dice.slice(i + 1)) collide(a, b);
    });
    time += STEP;
    // Four steps of 1/240 s make one frame of 1/60 s.
    if (step % 4 === 0) record();
    // Counts still steps in a row; a single moving die starts the count again.
    still = dice.some(moving) ? 0 : still + 1;
  }
  // The time limit can end the loop with a die in the air, so the last frame puts them all on the
  // felt.
  for (const die of dice) die.z = 0;
  record();
  return { frames, hits };
}
