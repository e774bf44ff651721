import type { PoolBall } from '../../../../logic/pool/physics.ts';
import { need } from '../../../base/dom.ts';
import { stageScale } from '../../../base/stage.ts';
import type { ballSet, Projection } from './balls.ts';
import type { Point, PoolEvent, PoolGame, PoolView } from './types.ts';

// The picture of the hall shows an empty table. The balls are drawn over it in the same
// perspective.

const STAGE = { width: 1920, height: 1080 };
/**
 * Camera of the hall's picture: it looks down at a point above the middle of the cloth. Lengths are
 * in points of the table's picture.
 */
const TILT = (22 / 180) * Math.PI;
const FOCUS_HEIGHT = 120;
const LENS = 38 / 36;
const CAMERA_DISTANCE = 2400 * LENS;

/** Vertical position and height of the part of the stage that shows the cloth. */
const TOP = 480;
const HIGH = 260;
/**
 * The near rail covers the balls behind it. `behind` is the distance from the cushion's edge to the
 * rail's wood, `height` the height of the wood.
 */
const RAIL = { behind: 34, height: 36 };

export function hallTable<V extends PoolView, E extends PoolEvent>(
  { picture, engine: { geo } }: PoolGame<V, E>,
  set: ReturnType<typeof ballSet>,
) {
  const canvas = need<HTMLCanvasElement>('salaCv');
  const pen = canvas.getContext('2d')!;

  const project = ({ x, y }: Point, height: number) => {
    const back = picture.height / 2 - y;
    const up = height - FOCUS_HEIGHT;
    const scale =
      (STAGE.width * LENS) / (CAMERA_DISTANCE + back * Math.cos(TILT) - up * Math.sin(TILT));
    return {
      x: STAGE.width / 2 + (x - picture.width / 2) * scale,
      y: STAGE.height / 2 - (back * Math.sin(TILT) + up * Math.cos(TILT)) * scale,
      scale,
    };
  };
  const rail = project({ x: geo.MX, y: geo.Y1 + RAIL.behind }, RAIL.height);
  const sight: Projection = {
    project: ball => project(ball, geo.R),
    shadow: { x: 0.1, y: 0.75, width: 2.8, height: 1.4 },
  };

  return {
    resize(): void {
      const scale = stageScale() * devicePixelRatio;
      canvas.width = Math.round(STAGE.width * scale);
      canvas.height = Math.round(HIGH * scale);
      pen.scale(scale, scale);
      pen.translate(0, -TOP);
      pen.imageSmoothingQuality = 'high';
    },
    draw(balls: readonly PoolBall[], now: number): void {
      pen.clearRect(0, TOP, STAGE.width, HIGH);
      // Clipping starts only after clearing; otherwise traces of old balls would remain in the
      // pixels that the clip edge cuts through.
      pen.save();
      pen.beginPath();
      pen.rect(0, TOP, STAGE.width, rail.y - TOP);
      pen.clip();
      set.draw(pen, balls, now, sight);
      pen.restore();
    },
  };
}
