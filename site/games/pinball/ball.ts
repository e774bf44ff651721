import { PICTURE, type Point, R } from '../../../logic/pinball/field.ts';
import type { Ball } from '../../../logic/pinball/table.ts';
import { disc, pen } from './layer.ts';

/** The ramps' rails by themselves: a ball on the playfield rolls below them. */
const rails = new Image();
rails.src = '/games/pinball/img/rails.webp';

type Stop = [at: number, colour: string];

/** Polished steel: the sky above, a glint of the low sun below, a lamp's spot. */
function steel(): HTMLCanvasElement {
  const ball = document.createElement('canvas');
  ball.width = ball.height = 2 * R;
  const ink = ball.getContext('2d')!;
  const shine = (x: number, y: number, r: number, ...stops: Stop[]) => {
    const light = ink.createRadialGradient(x, y, 0, x, y, r);
    for (const [at, colour] of stops) light.addColorStop(at, colour);
    ink.fillStyle = light;
    ink.beginPath();
    ink.arc(R, R, R, 0, 2 * Math.PI);
    ink.fill();
  };
  const body: Stop[] = [
    [0, '#fff'],
    [0.3, '#dbe6ee'],
    [0.56, '#93a5b4'],
    [0.78, '#4a5668'],
    [1, '#1a2030'],
  ];
  shine(R - 6, R - 8, 1.5 * R, ...body);
  shine(R - 3, R - 5, 1.22 * R, [0.74, '#ff9a4a00'], [0.87, '#ff9a4a80'], [1, '#ffd9a000']);
  shine(R - 7, R - 9, 8, [0.3, '#fff'], [1, '#fff0']);
  return ball;
}
const sprite = steel();

/** `ahead`: seconds that the table lags behind the frame. Without them a ball would tremble. */
export function drawBall({ x, y, vx, vy, ride, hold }: Ball, ahead: number): void {
  if (ride) {
    const size = 1.18 * R;
    disc(x + 14, y + 20, size, '#08041466');
    pen.drawImage(sprite, x - size, y - size, 2 * size, 2 * size);
    pen.strokeStyle = '#8fdcff';
    pen.lineWidth = 3;
    pen.beginPath();
    pen.arc(x, y, size + 1, 0, 2 * Math.PI);
    pen.stroke();
    return;
  }
  const at = hold > 0 ? { x, y } : { x: x + vx * ahead, y: y + vy * ahead };
  disc(at.x + 5, at.y + 8, R, '#08041473');
  pen.drawImage(sprite, at.x - R, at.y - R);
  if (rails.naturalWidth) coverByRails(at);
}

function coverByRails({ x, y }: Point): void {
  pen.save();
  pen.beginPath();
  pen.arc(x, y, R, 0, 2 * Math.PI);
  pen.clip();
  const [left, top, size] = [Math.floor(x - R), Math.floor(y - R), 2 * R + 1];
  pen.drawImage(rails, left, top - PICTURE.top, size, size, left, top, size, size);
  pen.restore();
}
