import { PICTURE } from '../../../logic/pinball/field.ts';
import { need } from '../../base/dom.ts';

/** Paints what moves, in the field's own coordinates. */
export const pen = need<HTMLCanvasElement>('layer').getContext('2d')!;
pen.translate(0, -PICTURE.top);

export function disc(x: number, y: number, r: number, colour: string | CanvasGradient): void {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, r, 0, 2 * Math.PI);
  pen.fill();
}
