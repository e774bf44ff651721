import { need } from '../../../base/dom.ts';
import { stageScale } from '../../../base/stage.ts';
import type { Point } from './types.ts';

/** Size of the canvas on the stage, in stage pixels. */
const WIDE = 1906;
const HIGH = 976;
/** Maximum width of the canvas in pixels; a larger one would only be slower to draw. */
const MAX_WIDTH = 3800;

interface Options {
  /** Size of the table's picture; everything is drawn in its coordinates. */
  picture: { width: number; height: number };
  resized(scale: number): void;
  /**
   * Draws the table. Returns true if an animation is running, so that the next frame is drawn, too.
   */
  draw(pen: CanvasRenderingContext2D, now: number): boolean;
}

/**
 * Manages the canvas over the table. It is redrawn only after changes, at most once per display
 * frame.
 */
export function tableCanvas({ picture, resized, draw }: Options) {
  const canvas = need<HTMLCanvasElement>('cv');
  const pen = canvas.getContext('2d')!;
  let due = false;

  const frame = (now: number) => {
    due = false;
    pen.setTransform(1, 0, 0, 1, 0, 0);
    pen.clearRect(0, 0, canvas.width, canvas.height);
    pen.scale(canvas.width / picture.width, canvas.height / picture.height);
    pen.imageSmoothingQuality = 'high';
    if (draw(pen, now)) redraw();
  };
  const redraw = () => {
    if (!due) requestAnimationFrame(frame);
    due = true;
  };

  const measure = () => {
    const scale = stageScale() * devicePixelRatio;
    const width = Math.min(MAX_WIDTH, Math.round(WIDE * scale));
    if (width <= 100) return;
    canvas.width = width;
    canvas.height = Math.round((HIGH * width) / WIDE);
    resized(width / picture.width);
    redraw();
  };
  addEventListener('resize', () => setTimeout(measure, 50));
  measure();

  return {
    element: canvas,
    redraw,
    /** Converts a pointer position to coordinates of the table's picture. */
    toTable({ clientX, clientY }: MouseEvent): Point {
      const box = canvas.getBoundingClientRect();
      return {
        x: ((clientX - box.left) / box.width) * picture.width,
        y: ((clientY - box.top) / box.height) * picture.height,
      };
    },
  };
}
