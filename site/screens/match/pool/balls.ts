import type { PoolBall } from '../../../../logic/pool/physics.ts';
import type { Point } from '../../../../logic/pool/shot.ts';
import { picture, roll, type Skin, type Turn, UPRIGHT } from './ball.ts';

/** How long a ball takes to sink into its pocket. */
const SINK_MS = 240;

/** How long a ball takes to move when the rules place it elsewhere after a shot. */
const SETTLE_MS = 320;

interface Settling {
  /** The previous position; undefined for a ball that comes back from a pocket. */
  from?: Point;
  began: number;
}

interface Sinking {
  from: Point;
  to: Point;
  began: number;
}

/** How a view (from above, or in the hall) projects the balls. */
export interface Projection {
  /** Returns where a ball's centre appears in the view, and at what scale. */
  project(ball: Point): Point & { scale: number };
  /** Offset of the shadow's centre from the ball's centre, and the shadow's size, in ball radii. */
  shadow: { x: number; y: number; width: number; height: number };
}

const FROM_ABOVE: Projection = {
  project: ({ x, y }) => ({ x, y, scale: 1 }),
  shadow: { x: 0.22, y: 0.3, width: 2.6, height: 2.4 },
};

interface Look {
  skin(n: number): Skin;
  cloth: string;
  R: number;
}

/**
 * Draws all balls of a table, with their shadows, rolling numbers and the animation of potted
 * balls.
 */
export function ballSet({ skin, cloth, R }: Look) {
  let pictures = new Map<number, (turn: Turn) => OffscreenCanvas>();
  let shadow = new OffscreenCanvas(1, 1);
  let size = 0;
  const turns = new Map<number, Turn>();
  const sinking = new Map<number, Sinking>();
  const settling = new Map<number, Settling>();

  const pictureOf = (n: number) => {
    const known = pictures.get(n) ?? picture(skin(n), R * size, cloth);
    pictures.set(n, known);
    return known(turns.get(n) ?? UPRIGHT);
  };

  /** Returns the current position and opacity of a ball that may be moving to its new position. */
  const placed = (ball: PoolBall, now: number) => {
    const { from = ball, began = 0 } = settling.get(ball.n) ?? {};
    const part = Math.min(1, Math.max(0, (now - began) / SETTLE_MS));
    if (part === 1) settling.delete(ball.n);
    const way = part * part * (3 - 2 * part);
    const x = from.x + (ball.x - from.x) * way;
    const y = from.y + (ball.y - from.y) * way;
    return { n: ball.n, x, y, seen: from === ball ? part : 1 };
  };

  return {
    /** Sets how many canvas pixels one point of the table's picture takes. */
    resize(scale: number): void {
      if (scale === size) return;
      size = scale;
      pictures = new Map();
      shadow = softDisc(R * scale);
    },
    /** Turns the number of every ball to the top, and ends all animations. */
    reset(): void {
      turns.clear();
      sinking.clear();
      settling.clear();
    },
    /**
     * Updates the balls' rotation from one frame of a shot to the next, and starts the animation of
     * potted balls.
     */
    follow(before: readonly PoolBall[], next: readonly PoolBall[], now: number): void {
      settling.clear();
      next.forEach((ball, i) => {
        const last = before[i];
        if (last.in) return;
        if (ball.in) sinking.set(ball.n, { from: last, to: ball, began: now });
        const [dx, dy] = [ball.x - last.x, ball.y - last.y];
        if (dx || dy) turns.set(ball.n, roll(turns.get(ball.n) ?? UPRIGHT, dx, dy, R));
      });
    },
    /**
     * Animates balls that the rules moved after a shot, such as snooker colours that return to
     * their spots.
     */
    settle(before: readonly PoolBall[], next: readonly PoolBall[], now: number): void {
      next.forEach((ball, i) => {
        const last = before[i];
        if (ball.in || (last.x === ball.x && last.y === ball.y)) return;
        settling.set(ball.n, { from: last.in ? undefined : last, began: now });
      });
    },
    /** Draws the balls and returns whether any of them is still being animated. */
    draw(
      pen: CanvasRenderingContext2D,
      balls: readonly PoolBall[],
      now: number,
      { project, shadow: { x: aside, y: below, width, height } } = FROM_ABOVE,
    ): boolean {
      const drawBall = (n: number, at: Point, share = 1) => {
        const { x, y, scale } = project(at);
        const ball = pictureOf(n);
        // The size follows from the picture's width, which includes a margin of one pixel on each
        // side.
        const side = (ball.width / size) * scale * share;
        pen.drawImage(ball, x - side / 2, y - side / 2, side, side);
      };
      for (const [n, { from, to, began }] of sinking) {
        const part = Math.max(0, (now - began) / SINK_MS);
        if (part >= 1) {
          sinking.delete(n);
          continue;
        }
        const way = Math.min(1, part * 2.4);
        const at = { x: from.x + (to.x - from.x) * way, y: from.y + (to.y - from.y) * way };
        pen.globalAlpha = 1 - part ** 3;
        drawBall(n, at, 1 - 0.3 * part);
      }
      pen.globalAlpha = 1;
      const lying = balls.filter(ball => !ball.in).map(ball => placed(ball, now));
      // Draws nearer balls last, so that they cover those behind them.
      lying.sort((a, b) => a.y - b.y);
      for (const ball of lying) {
        const { x, y, scale } = project(ball);
        const r = R * scale;
        const [left, top] = [x + (aside - width / 2) * r, y + (below - height / 2) * r];
        pen.drawImage(shadow, left, top, width * r, height * r);
      }
      for (const ball of lying) {
        pen.globalAlpha = ball.seen;
        drawBall(ball.n, ball);
      }
      pen.globalAlpha = 1;
      return sinking.size + settling.size > 0;
    },
  };
}

function softDisc(radius: number): OffscreenCanvas {
  const side = Math.ceil(radius * 2.6);
  const canvas = new OffscreenCanvas(side, side);
  const pen = canvas.getContext('2d')!;
  const shade = pen.createRadialGradient(
    side / 2,
    side / 2,
    side * 0.2,
    side / 2,
    side / 2,
    side / 2,
  );
  shade.addColorStop(0, 'rgb(0 4 12 / .7)');
  shade.addColorStop(1, 'rgb(0 4 12 / 0)');
  pen.fillStyle = shade;
  pen.fillRect(0, 0, side, side);
  return canvas;
}
