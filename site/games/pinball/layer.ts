import { PICTURE } from '../../../logic/pinball/field.ts';
import { need } from '../../base/dom.ts';

// Two canvases lie over the table's picture: one for its lights, one for moving parts. Both are
// drawn in the playfield's coordinates, whatever their size on the screen.

const layers = ['lights', 'layer'].map(id => need<HTMLCanvasElement>(id));
export const [lightPen, pen] = layers.map(each => each.getContext('2d')!);

/**
 * Sets the canvases' resolution to the table's width on the screen; more pixels would only cost
 * time.
 */
export function setResolution(screenWidth: number): void {
  const part = Math.min(1, screenWidth / PICTURE.width);
  const width = Math.round(PICTURE.width * part);
  for (const each of layers) {
    // Assigning a width clears the canvas, even if the value is the same.
    if (each.width !== width) {
      each.width = width;
      each.height = Math.round(PICTURE.height * part);
    }
    each.getContext('2d')!.setTransform(part, 0, 0, part, 0, -PICTURE.top * part);
  }
}

const painted = new Map<CanvasRenderingContext2D, string>();

/**
 * Clears a canvas for new content. If it already shows this content, leaves it and returns false.
 */
export function beginRedraw(layer: CanvasRenderingContext2D, content: unknown): boolean {
  const now = layer.canvas.width + JSON.stringify(content);
  if (painted.get(layer) === now) return false;
  painted.set(layer, now);
  layer.clearRect(0, PICTURE.top, PICTURE.width, PICTURE.height);
  return true;
}

export function disc(x: number, y: number, r: number, colour: string | CanvasGradient): void {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, r, 0, 2 * Math.PI);
  pen.fill();
}
