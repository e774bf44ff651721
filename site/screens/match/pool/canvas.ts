import { need } from '../../../base/dom.ts';
import { stageScale } from '../../../base/stage.ts';
import type { Point } from './types.ts';

/** The canvas as it lies on the stage. */
const WIDE = 1906;
const HIGH = 976;
/** More pixels than that only cost time. */
const MOST = 3800;

interface Options {
  /** The table's picture, in whose points everything is drawn. */
  picture: { width: number; height: number };
  resized(scale: number): void;
  /** Answers whether the next display frame differs again. */
  draw(pen: CanvasRenderingContext2D, now: number): boolean;
}

/** The canvas over the table. It is drawn when something has changed, at most once a frame. */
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
    const width = Math.min(MOST, Math.round(WIDE * scale));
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
    /** Where on the table a pointer is. */
    toTable({ clientX, clientY }: MouseEvent): Point {
      const box = canvas.getBoundingClientRect();
      return {
        x: ((clientX - box.left) / box.width) * picture.width,
        y: ((clientY - box.top) / box.height) * picture.height,
      };
    },
  };
}
