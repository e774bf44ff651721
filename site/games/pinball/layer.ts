import { PICTURE } from '../../../logic/pinball/field.ts';
import { need } from '../../base/dom.ts';

// Two layers lie over the table's picture, one for its lights, one for what moves. Both are
// painted in the field's own coordinates, whatever their size on the screen.

const layers = ['lights', 'layer'].map(id => need<HTMLCanvasElement>(id));
export const [lightPen, pen] = layers.map(each => each.getContext('2d')!);

/** Gives the layers as many pixels as the screen shows of them: more would only cost time. */
export function sharpen(screenWidth: number): void {
  const part = Math.min(1, screenWidth / PICTURE.width);
  const width = Math.round(PICTURE.width * part);
  for (const each of layers) {
    // A new size empties it, even when it is the old one.
    if (each.width !== width) {
      each.width = width;
      each.height = Math.round(PICTURE.height * part);
    }
    each.getContext('2d')!.setTransform(part, 0, 0, part, 0, -PICTURE.top * part);
  }
}

const painted = new Map<CanvasRenderingContext2D, string>();

/** Empties a layer for what it is to show now; false when it shows just that. */
export function begin(layer: CanvasRenderingContext2D, content: unknown): boolean {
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
