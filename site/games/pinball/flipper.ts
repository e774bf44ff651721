import { FLIPPER } from '../../../logic/pinball/field.ts';
import type { Flipper } from '../../../logic/pinball/table.ts';
import { disc, pen } from './layer.ts';

/**
 * Returns the outline of a flipper: a bar that tapers from its pivot at (0, 0) to the right.
 * `inset` shrinks it on all sides.
 */
function bar(inset: number): Path2D {
  const { long, thick, tip } = FLIPPER;
  const lean = Math.asin((thick - tip) / long);
  const up = Math.PI / 2 - lean;
  const path = new Path2D();
  path.arc(0, 0, thick - inset, up, 2 * Math.PI - up);
  path.arc(long, 0, tip - inset, -up, up);
  path.closePath();
  return path;
}

const whole = bar(0);
const face = bar(6);
const strip = bar(11);

const across = (...colours: string[]): CanvasGradient => {
  const light = pen.createLinearGradient(0, -FLIPPER.thick, 0, FLIPPER.thick);
  colours.forEach((colour, i) => {
    light.addColorStop(i / (colours.length - 1), colour);
  });
  return light;
};
const RUBBER = across('#ff7a52', '#d8322a', '#7c0f1e');
const IVORY = across('#ffffff', '#fff1cf', '#cfae7e');
const STRIP = across('#ffd27a', '#ff9a3c', '#e0602a');

export function drawFlipper({ px, py, side, a }: Flipper): void {
  const turned = (dx: number, dy: number, paint: () => void) => {
    pen.save();
    pen.translate(px + dx, py + dy);
    pen.scale(-side, 1);
    pen.rotate(a);
    paint();
    pen.restore();
  };
  const fill = (path: Path2D, colour: string | CanvasGradient) => {
    pen.fillStyle = colour;
    pen.fill(path);
  };
  turned(7, 12, () => fill(whole, 'rgb(8 4 20 / 45%)'));
  turned(0, 0, () => {
    fill(whole, RUBBER);
    fill(face, IVORY);
    fill(strip, STRIP);
  });
  screw(px, py);
}

function screw(x: number, y: number): void {
  disc(x, y, 11, '#3a4452');
  disc(x, y, 9.5, '#c8d6e0');
  pen.strokeStyle = '#3a4452';
  pen.lineWidth = 2.5;
  pen.beginPath();
  pen.moveTo(x - 5, y - 5);
  pen.lineTo(x + 5, y + 5);
  pen.stroke();
}
