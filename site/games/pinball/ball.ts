import { PICTURE, type Point, R } from '../../../logic/pinball/field.ts';
import type { Ball } from '../../../logic/pinball/table.ts';
import { rootHref } from '../../base/addresses.ts';
import { disc, pen } from './layer.ts';

/** The ramps' rails without the playfield; they are drawn over a ball that rolls below them. */
const rails = new Image();
rails.src = rootHref('games/pinball/img/rails.webp');

/** The ball's picture has twice the resolution of the playfield, so that it stays sharp. */
const SHARP = 2;

/** Draws the steel ball with its reflections: the sky, a dark horizon and the glowing road. */
function steel(): HTMLCanvasElement {
  const ball = document.createElement('canvas');
  ball.width = ball.height = 2 * SHARP * R;
  const ink = ball.getContext('2d')!;
  ink.scale(SHARP, SHARP);
  const cover = (light: CanvasGradient, ...colours: [at: number, colour: string][]) => {
    for (const [at, colour] of colours) light.addColorStop(at, colour);
    ink.fillStyle = light;
    ink.beginPath();
    ink.arc(R, R, R, 0, 2 * Math.PI);
    ink.fill();
  };
  const sky: [number, string][] = [
    [0, '#f4fbff'],
    [0.42, '#9fc0d2'],
    [0.56, '#4a5f74'],
    [0.64, '#6e616a'],
    [0.8, '#e4a474'],
    [1, '#ffe8c4'],
  ];
  cover(ink.createRadialGradient(R, -R, R, R, -R, 3 * R), ...sky);
  const [x, y] = [R - 3, R - 4];
  const rim = ink.createRadialGradient(x, y, 0.45 * R, x, y, 1.25 * R);
  cover(rim, [0, '#0a102000'], [0.6, '#0a102040'], [1, '#0a1020a8']);
  const lamp = ink.createRadialGradient(R - 7, R - 9, 0, R - 7, R - 9, 7);
  cover(lamp, [0.35, '#fff'], [1, '#fff0']);
  return ball;
}
const sprite = steel();

/**
 * Draws a ball. `ahead`: frame time in seconds that the physics has not simulated yet. The ball is
 * moved on by that time; otherwise its motion would look jerky.
 */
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
  pen.drawImage(sprite, at.x - R, at.y - R, 2 * R, 2 * R);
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
