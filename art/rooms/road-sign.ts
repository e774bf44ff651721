import '../relief/sources.ts'; // registers the fonts
import { createRequire } from 'node:module';
import { GlobalFonts } from '@napi-rs/canvas';
import {
  blurred,
  clip,
  overlay,
  type Pen,
  type Sheet,
  sameSize,
  sheet,
  tint,
} from '../relief/canvas.ts';
import { enamel, material } from '../relief/materials.ts';
import { grow, relief } from '../relief/relief.ts';

// Draws the logo of pinball: an enamel motel sign in a chrome frame, with bulbs along its edge.

const [W, H] = [1130, 428];
const { resolve } = createRequire(import.meta.url);
GlobalFonts.registerFromPath(
  resolve('@fontsource/lobster/files/lobster-latin-400-normal.woff2'),
  'Lobster',
);

const written = (text: string, font: string, x: number, y: number, turn = 0): Sheet =>
  sheet(W, H, pen => {
    pen.font = font;
    pen.textAlign = 'center';
    pen.translate(x, y);
    pen.rotate(turn);
    pen.fillText(text, 0, 0);
  });

/** Returns the outline of the sign: a rounded board that ends in an arrow on the right. */
const board = (): Sheet =>
  sheet(W, H, pen => {
    pen.beginPath();
    pen.roundRect(40, 92, 900, 250, 46);
    pen.moveTo(880, 46);
    pen.lineTo(1092, 217);
    pen.lineTo(880, 388);
    pen.closePath();
    pen.fill();
  });

function bulbs(pen: Pen): void {
  const line: [number, number][] = [];
  for (let x = 84; x <= 850; x += 47.9) line.push([x, 114], [x, 320]);
  for (let i = 0; i <= 5; i++) {
    const [x, y] = [905 + i * 29, 96 + i * 24.2];
    line.push([x, y], [x, 434 - y]);
  }
  for (const [x, y] of line)
    for (const [r, colour] of [
      [20, '#ffb23e50'],
      [9, '#ffd27a'],
      [5, '#fffbe6'],
    ] as const) {
      pen.fillStyle = colour;
      pen.beginPath();
      pen.arc(x, y, r, 0, 7);
      pen.fill();
    }
}

export function roadSign(): Sheet {
  const plate = board();
  const inner = grow(plate, -15);
  const name = written('Zezizer', '250px Lobster', 474, 334, -0.045);
  const rim = grow(name, 11);
  return sameSize(plate, pen => {
    const on = pen.canvas as Sheet;
    overlay(on, blurred(tint(plate, '#000'), 12), { y: 12, alpha: 0.7 });
    overlay(on, relief(plate, material('silver'), 14));
    overlay(on, relief(inner, enamel('#0c7a80', 40), 10, 'bevel'));
    bulbs(pen);
    const first = written('DUVUZ & EVAVADE', '800 84px Barlow Condensed', 462, 96);
    overlay(on, tint(grow(first, 8), '#3a0c12'));
    overlay(on, relief(first, enamel('#ffe2a0'), 6, 'bevel'));
    overlay(on, blurred(tint(rim, '#000'), 9), { x: 4, y: 12, alpha: 0.7 });
    overlay(on, tint(rim, '#4a0a10'));
    overlay(on, clip(relief(name, material('#ff7a1e'), 16), name));
  });
}
