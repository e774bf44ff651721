import { direction } from '../../../../logic/pool/path.ts';
import {
  copyBall,
  type PoolBall,
  type PoolGeometry,
  type Simulate,
} from '../../../../logic/pool/physics.ts';
import { whenIdle } from '../../../base/idle.ts';
import type { ballSet } from './balls.ts';
import { drawStick, followThrough } from './stick.ts';
import type { Strike } from './types.ts';

// A shot is first simulated completely and then shown frame by frame, 60 per second.

const FRAME_MS = 1000 / 60;

interface ShotAnimation {
  strike: Strike;
  frames: PoolBall[][];
  /** The frames in which balls are potted. */
  pots: number[];
  /** The frames in which a resting ball is hit, with its speed in points per frame. */
  clicks: [frame: number, speed: number][];
  began: number;
  shown: number;
  done(): void;
}

interface Table {
  geo: PoolGeometry;
  simulate: Simulate;
}

interface Sounds {
  pot(): void;
  click(speed: number): void;
}

function record(simulate: Simulate, { pre, dx, dy, power }: Strike) {
  const frames: PoolBall[][] = [];
  simulate(pre, dx, dy, power, balls => frames.push(balls.map(copyBall)));
  const pots: number[] = [];
  const clicks: ShotAnimation['clicks'] = [];
  const rests = pre.map(({ n }) => n !== 0);
  frames.forEach((frame, k) => {
    const before = frames[k - 1] ?? pre;
    frame.forEach((ball, i) => {
      if (ball.in && !before[i].in) pots.push(k);
      const speed = ball.in ? 0 : Math.hypot(ball.x - before[i].x, ball.y - before[i].y);
      if (rests[i] && speed > 0) clicks.push([k, speed]);
      rests[i] = speed === 0;
    });
  });
  return { frames, pots, clicks };
}

/** Keeps the balls as they are shown, and animates the shots that move them. */
export function replays({ geo, simulate }: Table, set: ReturnType<typeof ballSet>, sounds: Sounds) {
  let balls: PoolBall[] | undefined;
  let animation: ShotAnimation | undefined;

  // Runs a few simulations in advance: the browser then has optimised the code before the first
  // shot, which would otherwise stutter.
  whenIdle(() => {
    const far = { x: geo.X0 + 2 * geo.R, y: geo.CY, in: false };
    const near = { x: geo.MX, y: geo.CY + geo.R, in: false };
    for (let i = 0; i < 3; i++)
      simulate(
        [
          { n: 0, ...far },
          { n: 1, ...near },
        ],
        1,
        0,
        1,
      );
  });

  return {
    balls: () => balls,
    running: () => animation !== undefined,
    /** Returns how long the animation of the shot still runs. */
    msLeft: () =>
      animation
        ? Math.max(0, animation.began + animation.frames.length * FRAME_MS - performance.now())
        : 0,
    /** Shows these balls immediately, without animation. */
    showBalls(next: PoolBall[] | undefined): void {
      animation = undefined;
      balls = next;
    },
    /** Starts the animation of a shot and drops one that is still running. */
    play(strike: Strike, done: () => void): void {
      const began = performance.now();
      animation = { ...record(simulate, strike), strike, began, shown: -1, done };
      balls = strike.pre.map(copyBall);
    },
    /** Advances the animation to the current frame. Returns whether more frames follow. */
    advance(now: number): boolean {
      if (!animation) return false;
      const { frames, strike, began, shown, pots, clicks, done } = animation;
      const last = frames.length - 1;
      const due = Math.min(last, Math.max(0, Math.floor((now - began) / FRAME_MS)));
      for (let k = shown + 1; k <= due; k++)
        set.follow(frames[k - 1] ?? strike.pre, frames[k], now);
      animation.shown = due;
      balls = frames[due];
      const fresh = (frame: number) => frame > shown && frame <= due;
      for (const frame of pots) if (fresh(frame)) sounds.pot();
      // If several balls are hit at once, only the hardest hit is heard.
      const hardest = Math.max(0, ...clicks.map(([frame, speed]) => (fresh(frame) ? speed : 0)));
      if (hardest > 0) sounds.click(hardest);
      if (due < last) return true;
      animation = undefined;
      done();
      return false;
    },
    /** Draws the stick just after it has hit the cue ball. */
    drawStick(pen: CanvasRenderingContext2D, now: number): void {
      if (!animation) return;
      const { pre, dx, dy } = animation.strike;
      const { gap, alpha } = followThrough(geo, now - animation.began);
      if (alpha <= 0) return;
      pen.globalAlpha = alpha;
      drawStick(pen, pre[0], direction({ x: 0, y: 0 }, { x: dx, y: dy }), gap);
      pen.globalAlpha = 1;
    },
  };
}
