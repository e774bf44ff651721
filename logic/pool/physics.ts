// Simulates one shot on a pool table. The server and all pages must get exactly the same result, so
// don't change the order or grouping of any calculation here: even rounding differences matter.

export interface PoolBall {
  /** Number of the ball. The cue ball is 0 and comes first in every list. */
  n: number;
  x: number;
  y: number;
  /** Whether the ball is potted. */
  in: boolean;
}

/** The centre of a pocket, and the distance from it at which a ball drops in. */
type Pocket = readonly [x: number, y: number, radius: number];

/** Measurements of a table, in pixels of its picture. */
export interface PoolGeometry {
  X0: number;
  X1: number;
  Y0: number;
  Y1: number;
  R: number;
  CY: number;
  MX: number;
  POCKETS: readonly Pocket[];
}

export interface ShotEvents {
  /** The ball that the cue ball hit first, or −1 if it hit none. */
  first: number;
  /** Potted balls in the order in which they dropped, including the cue ball. */
  potted: number[];
  /** How often balls hit a cushion after the cue ball had hit another ball. */
  railAfter: number;
}

export interface ShotOutcome {
  balls: PoolBall[];
  ev: ShotEvents;
  /** Duration of the shot in seconds. */
  dur: number;
}

export type Simulate = (
  balls: readonly PoolBall[],
  dx: number,
  dy: number,
  power: number,
  /**
   * Called for every frame with the ball objects of the simulation, which keep changing: copy them
   * to store them.
   */
  rec?: (balls: readonly PoolBall[]) => void,
) => ShotOutcome;

interface Rolling extends PoolBall {
  vx: number;
  vy: number;
  /** Position at which the ball's neighbours were last determined. */
  x0: number;
  y0: number;
}

export const DT = 1 / 720;
export const FRAME = 12;
const MAX_STEPS = 25 / DT;
const SLOWEST_CUE = 160;
const DECEL = 270;
const SOFT = 140;
const DRAG = 0.28;
const VMIN = 2.5;
/**
 * Share of its speed towards a cushion that a ball keeps when it bounces off. `ALONG_RAIL` is the
 * same for its speed along the cushion.
 */
export const E_RAIL = 0.74;
export const ALONG_RAIL = 0.97;
const E_BALL = 0.95;
/** Distance that a ball may move before its neighbours are determined again. */
const STRAY = 24;

export const copyBall = ({ n, x, y, in: potted }: PoolBall): PoolBall => ({ n, x, y, in: potted });

/**
 * Creates the simulation of a table. The cushions end `cornerGap` before each corner and `midGap`
 * to the left and right of the middle pockets; `vmax` is the speed of the hardest shot.
 */
export function poolTable(
  { X0, X1, Y0, Y1, R, MX, POCKETS }: PoolGeometry,
  cornerGap: number,
  midGap: number,
  vmax: number,
): Simulate {
  const left = X0 + R;
  const right = X1 - R;
  const top = Y0 + R;
  const bottom = Y1 - R;
  const touching = 4 * R * R;

  const nearPocketY = (y: number) => y < Y0 + cornerGap || y > Y1 - cornerGap;
  const nearPocketX = (x: number) =>
    x < X0 + cornerGap || x > X1 - cornerGap || (x > MX - midGap && x < MX + midGap);

  const away = (ball: PoolBall, at: Pocket) =>
    (ball.x - at[0]) * (ball.x - at[0]) + (ball.y - at[1]) * (ball.y - at[1]);

  function pocketOf(ball: PoolBall): Pocket | undefined {
    const { x, y } = ball;
    for (let i = 0; i < POCKETS.length; i++) {
      const pocket = POCKETS[i];
      if (away(ball, pocket) < pocket[2] * pocket[2]) return pocket;
    }
    if (x >= X0 - 2 * R && x <= X1 + 2 * R && y >= Y0 - 2 * R && y <= Y1 + 2 * R) return undefined;
    return POCKETS.reduce((best, next) => (away(ball, next) < away(ball, best) ? next : best));
  }

  function roll(ball: Rolling, ev: ShotEvents): void {
    ball.x += ball.vx * DT;
    ball.y += ball.vy * DT;
    // Balls away from the edges need no further checks: all pockets lie close to the top or bottom
    // cushion.
    if (ball.y > Y0 + 2 * R && ball.y < Y1 - 2 * R && ball.x > left && ball.x < right) return;
    const side = ball.x < left ? left : ball.x > right ? right : undefined;
    if (side !== undefined && !nearPocketY(ball.y)) {
      ball.x = 2 * side - ball.x;
      ball.vx = -ball.vx * E_RAIL;
      ball.vy *= ALONG_RAIL;
      if (ev.first >= 0) ev.railAfter++;
    }
    const end = ball.y < top ? top : ball.y > bottom ? bottom : undefined;
    if (end !== undefined && !nearPocketX(ball.x)) {
      ball.y = 2 * end - ball.y;
      ball.vy = -ball.vy * E_RAIL;
      ball.vx *= ALONG_RAIL;
      if (ev.first >= 0) ev.railAfter++;
    }
    const pocket = pocketOf(ball);
    if (!pocket) return;
    ball.in = true;
    ball.vx = 0;
    ball.vy = 0;
    ball.x = pocket[0];
    ball.y = pocket[1];
    ev.potted.push(ball.n);
  }

  /** Lets two balls collide if they overlap. Returns whether they did. */
  function collide(a: Rolling, b: Rolling, ev: ShotEvents): boolean {
    const ex = b.x - a.x;
    const ey = b.y - a.y;
    const d2 = ex * ex + ey * ey;
    if (d2 >= touching || d2 === 0 || a.in || b.in || !(moves(a) || moves(b))) return false;
    const d = Math.sqrt(d2);
    const nx = ex / d;
    const ny = ey / d;
    const rv = (a.vx - b.vx) * nx + (a.vy - b.vy) * ny;
    const ov = (2 * R - d) / 2;
    a.x -= nx * ov;
    a.y -= ny * ov;
    b.x += nx * ov;
    b.y += ny * ov;
    if (rv <= 0) return true;
    const imp = (rv * (1 + E_BALL)) / 2;
    a.vx -= imp * nx;
    a.vy -= imp * ny;
    b.vx += imp * nx;
    b.vy += imp * ny;
    if (ev.first === -1) {
      if (a.n === 0) ev.first = b.n;
      else if (b.n === 0) ev.first = a.n;
    }
    return true;
  }

  /** Slows the ball down by friction and returns whether it is still rolling. */
  function brake(ball: Rolling): boolean {
    const { vx, vy } = ball;
    const s = Math.sqrt(vx * vx + vy * vy);
    const ns = s - ((DECEL * s) / (s + SOFT) + DRAG * s) * DT;
    if (ns <= VMIN) {
      ball.vx = 0;
      ball.vy = 0;
      return false;
    }
    const f = ns / s;
    ball.vx = vx * f;
    ball.vy = vy * f;
    return true;
  }

  const moves = (ball: Rolling) => ball.vx !== 0 || ball.vy !== 0;

  const hasStrayed = ({ x, y, x0, y0 }: Rolling) =>
    (x - x0) * (x - x0) + (y - y0) * (y - y0) > STRAY * STRAY;

  /**
   * Marks in `near` which balls could collide with ball `i` before one of the two has moved by
   * `STRAY`.
   */
  function updateNeighbours(balls: Rolling[], near: Int32Array, i: number): void {
    const far = 2 * R + 2 * STRAY + 1;
    const a = balls[i];
    a.x0 = a.x;
    a.y0 = a.y;
    for (let j = 0; j < balls.length; j++) {
      if (j === i) continue;
      const { x0, y0 } = balls[j];
      const close = (x0 - a.x0) * (x0 - a.x0) + (y0 - a.y0) * (y0 - a.y0) < far * far;
      const first = Math.min(i, j);
      const bit = 1 << Math.max(i, j);
      near[first] = close ? near[first] | bit : near[first] & ~bit;
    }
  }

  return (list, dx, dy, power, rec) => {
    const balls: Rolling[] = list.map(({ n, x, y, in: potted }) => ({
      n,
      x,
      y,
      in: potted,
      vx: 0,
      vy: 0,
      x0: x,
      y0: y,
    }));
    const ev: ShotEvents = { first: -1, potted: [], railAfter: 0 };
    const len = Math.sqrt(dx * dx + dy * dy) || 1;
    const speed = SLOWEST_CUE + Math.min(1, Math.max(0, power)) * (vmax - SLOWEST_CUE);
    balls[0].vx = (dx / len) * speed;
    balls[0].vy = (dy / len) * speed;

    /** For each ball, a bit mask of the later balls in the list that it may soon touch. */
    const near = new Int32Array(balls.length);
    for (let i = 0; i < balls.length; i++) updateNeighbours(balls, near, i);
    /** Bit mask of the balls that are rolling. */
    let rolling = moves(balls[0]) ? 1 : 0;
    /**
     * Returns a bit mask of the later balls in the list that could collide with ball `i` now. At
     * least one ball of each pair must be rolling.
     */
    const nearby = (i: number) => (rolling & (1 << i) ? near[i] : near[i] & rolling);

    let step = 0;
    do {
      step++;
      for (let i = 0; i < balls.length; i++) {
        if (!(rolling & (1 << i))) continue;
        roll(balls[i], ev);
        if (hasStrayed(balls[i])) updateNeighbours(balls, near, i);
      }
      for (let i = 0; i < balls.length; i++) {
        let later = nearby(i);
        while (later) {
          const j = 31 - Math.clz32(later & -later);
          const a = balls[i];
          const b = balls[j];
          if (collide(a, b, ev)) {
            rolling |= (1 << i) | (1 << j);
            if (hasStrayed(a)) updateNeighbours(balls, near, i);
            if (hasStrayed(b)) updateNeighbours(balls, near, j);
          }
          // Determine the candidates again, because the collision may have set ball `i` rolling or
          // given it new neighbours.
          later = nearby(i) & (-2 << j);
        }
      }
      for (let i = 0; i < balls.length; i++) {
        if (rolling & (1 << i) && !brake(balls[i])) rolling &= ~(1 << i);
      }
      if (rec && step % FRAME === 0) rec(balls);
    } while (rolling && step < MAX_STEPS);
    rec?.(balls);
    return { balls: balls.map(copyBall), ev, dur: step * DT };
  };
}
