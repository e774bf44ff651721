import { PICTURE } from '../../../logic/pinball/field.ts';
import { need } from '../../base/dom.ts';

// Two layers lie over the table's picture, one for its lights, one for what moves. Both are
// painted in the field's own coordinates, whatever their size on the screen.

const layers = ['lights', 'layer'].map(id => need<HTMLCanvasElement>(id));
export const [lightPen, pen] = layers.map(each => each.getContext('2d')!);

/** Gives the layers as many pixels as the screen shows of them: more would only cost time. */
export function sharpen(screenWidth: number): void {
  const part = Math.min(1, screenWidth / PICTURE.width);
  for (const each of layers) {
    each.width = Math.round(PICTURE.width * part);
    each.height = Math.round(PICTURE.height * part);
    each.getContext('2d')!.setTransform(part, 0, 0, part, 0, -PICTURE.top * part);
  }
}

export const clear = (layer: CanvasRenderingContext2D): void =>
  layer.clearRect(0, PICTURE.top, PICTURE.width, PICTURE.height);

export function disc(x: number, y: number, r: number, colour: string | CanvasGradient): void {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, r, 0, 2 * Math.PI);
  pen.fill();
}
