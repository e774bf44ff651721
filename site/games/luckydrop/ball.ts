/*
 * Animates a ball along a random path to a bucket that the caller has chosen. The path is turned
 * into contact points, and one animation frame after another moves the ball between them until the
 * promise resolves at the landing point.
 */
import { reducedMotion } from '../../base/motion.ts';
import { BALL_RADIUS, PEG_RADIUS, type Point, toStage } from './board.ts';
import { ballPath } from './path.ts';

const HOP = 26;

/** Returns where the ball touches a peg: on top, slightly towards the side from which it comes. */
function contactPoint(path: Point[], i: number): Point {
  const { x, y } = path[i];
  if (i === 0 || i === path.length - 1) return path[i];
  // If the next point lies straight below, the sign is 0 and a random side is taken.
  const away = Math.sign(path[i + 1].x - x) || (Math.random() < 0.5 ? -1 : 1);
  return { x: x - 7 * away, y: y - (PEG_RADIUS + BALL_RADIUS - 4) };
}

/** Animates the ball's fall into a bucket; calls `hit` at each peg. */
export function dropBall(ball: HTMLElement, bucket: number, hit: () => void): Promise<void> {
  const path = ballPath(bucket);
  const points = path.map((_, i) => contactPoint(path, i));
  const basic = reducedMotion() ? 60 : 230;
  const last = points.length - 2;
  // Nine points make eight segments: at 230 ms the first takes 184 ms, the next six 230 ms each
  // and the last 299 ms.
  const times = points.slice(1).map((_, i) => basic * (i === 0 ? 0.8 : i === last ? 1.3 : 1));

  return new Promise(done => {
    let segment = 0;
    let began: number | undefined;
    const frame = (time: number) => {
      began ??= time;
      // A late frame can span several segments. Moving `began` forward by each finished one keeps
      // the total time exact and calls `hit` once per peg.
      while (time - began >= times[segment]) {
        began += times[segment];
        if (segment === last) {
          place(ball, points[segment + 1]);
          done();
          return;
        }
        segment++;
        hit();
      }
      const u = (time - began) / times[segment];
      const [a, b] = [points[segment], points[segment + 1]];
      // The hop is 0 at both ends of a segment, so the ball meets the points exactly; it peaks at
      // about 15 pixels a third of the way.
      const hop = segment === 0 ? 0 : HOP * 4 * u * (1 - u) ** 2;
      place(ball, { x: a.x + (b.x - a.x) * u, y: a.y + (b.y - a.y) * u * u - hop });
      requestAnimationFrame(frame);
    };
    ball.hidden = false;
    requestAnimationFrame(frame);
  });
}

function place(ball: HTMLElement, point: Point): void {
  const { x, y } = toStage(point);
  ball.style.transform = `translate(${x}px,${y}px)`;
}
