import type { PoolBall } from '../../../../logic/pool/physics.ts';
import { need } from '../../../base/dom.ts';
import { stageScale } from '../../../base/stage.ts';
import type { ballSet, Sight } from './balls.ts';
import type { Point, PoolEvent, PoolGame, PoolView } from './types.ts';

// The hall's photograph shows an empty table. The balls are laid over it as its camera sees them.

const STAGE = { width: 1920, height: 1080 };
/** The camera looks at a point over the middle of the cloth; lengths are points of the table. */
const TILT = (22 / 180) * Math.PI;
const OVER = 120;
const LENS = 38 / 36;
const AWAY = 2400 * LENS;

/** The strip of the stage that the cloth takes. */
const TOP = 480;
const HIGH = 260;
/** The near rail hides what lies behind it: its wood begins there, beyond the cushion's nose. */
const RAIL = { behind: 34, height: 36 };

export function hallTable<V extends PoolView, E extends PoolEvent>(
  { picture, engine: { geo } }: PoolGame<V, E>,
  set: ReturnType<typeof ballSet>,
) {
  const canvas = need<HTMLCanvasElement>('salaCv');
  const pen = canvas.getContext('2d')!;

  const project = ({ x, y }: Point, height: number) => {
    const back = picture.height / 2 - y;
    const up = height - OVER;
    const scale = (STAGE.width * LENS) / (AWAY + back * Math.cos(TILT) - up * Math.sin(TILT));
    return {
      x: STAGE.width / 2 + (x - picture.width / 2) * scale,
      y: STAGE.height / 2 - (back * Math.sin(TILT) + up * Math.cos(TILT)) * scale,
      scale,
    };
  };
  const rail = project({ x: geo.MX, y: geo.Y1 + RAIL.behind }, RAIL.height);
  const sight: Sight = {
    see: ball => project(ball, geo.R),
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
      // Wiped before it is clipped: the rail's edge runs through pixels, and old balls would stay there.
      pen.save();
      pen.beginPath();
      pen.rect(0, TOP, STAGE.width, rail.y - TOP);
      pen.clip();
      set.draw(pen, balls, now, sight);
      pen.restore();
    },
  };
}
