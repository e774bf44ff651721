import type { PoolGeometry } from '../../../../logic/pool/physics.ts';
import type { Point } from '../../../../logic/pool/shot.ts';
import { STICK, tipGap } from './aim.ts';

// Draws the cue stick and the aiming line, in coordinates of the table's picture.

/**
 * Parts of the stick with their distance from its tip: leather with chalk, ferrule, maple shaft,
 * dark butt.
 */
const PARTS: [from: number, to: number, colour: string][] = [
  [0, 5, '#e8dcc0'],
  [5, 14, '#2f6fb4'],
  [14, 30, '#fbf4e2'],
  [30, 470, '#e2b878'],
  [470, 478, '#e8b84a'],
  [478, 610, '#3a1a12'],
  [610, 616, '#e8b84a'],
  [616, 730, '#14100f'],
  [730, 736, '#e8b84a'],
  [736, STICK.length, '#2a1410'],
];

/** Returns half the stick's width at this distance from its tip. */
const half = (at: number) => STICK.tip + ((STICK.butt - STICK.tip) * at) / STICK.length;

function outline(pen: CanvasRenderingContext2D, from: number, to: number): void {
  pen.beginPath();
  pen.moveTo(from, -half(from));
  pen.lineTo(to, -half(to));
  pen.lineTo(to, half(to));
  pen.lineTo(from, half(from));
  pen.closePath();
}

/** Draws the stick behind the cue ball; `gap` is the distance from its tip to the ball's centre. */
export function drawStick(
  pen: CanvasRenderingContext2D,
  cue: Point,
  aim: Point,
  gap: number,
): void {
  pen.save();
  pen.translate(cue.x + 8, cue.y + 12);
  pen.rotate(Math.atan2(-aim.y, -aim.x));
  pen.translate(gap, 0);
  outline(pen, 0, STICK.length);
  pen.fillStyle = 'rgb(0 0 0 / .34)';
  pen.fill();
  pen.restore();

  pen.save();
  pen.translate(cue.x, cue.y);
  pen.rotate(Math.atan2(-aim.y, -aim.x));
  pen.translate(gap, 0);
  for (const [from, to, colour] of PARTS) {
    outline(pen, from, to);
    pen.fillStyle = colour;
    pen.fill();
  }
  // Shading of the round wood: light on the side of the lamp, dark on the other.
  const up = aim.x > 0 ? 1 : -1;
  const round = pen.createLinearGradient(0, -STICK.butt * up, 0, STICK.butt * up);
  round.addColorStop(0, 'rgb(0 0 0 / .5)');
  round.addColorStop(0.38, 'rgb(0 0 0 / 0)');
  round.addColorStop(0.62, 'rgb(255 255 255 / .42)');
  round.addColorStop(0.78, 'rgb(255 255 255 / 0)');
  round.addColorStop(1, 'rgb(0 0 0 / .35)');
  outline(pen, 0, STICK.length);
  pen.fillStyle = round;
  pen.fill();
  pen.restore();
}

export interface AimingLine {
  cue: Point;
  aim: Point;
  /** How far the cue ball rolls until it meets a cushion or the ball `hit`. */
  t: number;
  hit?: Point;
  legal: boolean;
}

const line = (pen: CanvasRenderingContext2D, x0: number, y0: number, x1: number, y1: number) => {
  pen.beginPath();
  pen.moveTo(x0, y0);
  pen.lineTo(x1, y1);
  pen.stroke();
};

/** Draws the aiming line to the point of contact, and where both balls go from there. */
export function drawAimingLine(
  pen: CanvasRenderingContext2D,
  { R }: PoolGeometry,
  { cue, aim, t, hit, legal }: AimingLine,
): void {
  const ghost = { x: cue.x + aim.x * t, y: cue.y + aim.y * t };
  pen.save();
  pen.lineCap = 'round';
  pen.lineWidth = 3;
  pen.strokeStyle = 'rgb(255 255 255 / .85)';
  pen.setLineDash([14, 10]);
  if (t > R) line(pen, cue.x + aim.x * R, cue.y + aim.y * R, ghost.x, ghost.y);
  pen.setLineDash([]);
  pen.beginPath();
  pen.arc(ghost.x, ghost.y, R, 0, 2 * Math.PI);
  pen.fillStyle = 'rgb(255 255 255 / .14)';
  pen.fill();
  pen.stroke();

  if (hit) {
    const way = Math.hypot(hit.x - ghost.x, hit.y - ghost.y) || 1;
    const [nx, ny] = [(hit.x - ghost.x) / way, (hit.y - ghost.y) / way];
    const into = aim.x * nx + aim.y * ny;
    pen.strokeStyle = 'rgb(255 255 255 / .5)';
    pen.lineWidth = 2.5;
    line(
      pen,
      ghost.x,
      ghost.y,
      ghost.x + (aim.x - nx * into) * 120,
      ghost.y + (aim.y - ny * into) * 120,
    );
    pen.strokeStyle = legal ? '#4dff8a' : '#ff5a48';
    pen.lineWidth = 5;
    line(pen, hit.x, hit.y, hit.x + nx * 190, hit.y + ny * 190);
    if (!legal) {
      line(pen, ghost.x - 10, ghost.y - 10, ghost.x + 10, ghost.y + 10);
      line(pen, ghost.x - 10, ghost.y + 10, ghost.x + 10, ghost.y - 10);
    }
  }
  pen.restore();
}

/** Draws a ring around the cue ball in hand, green if it may be placed there and red if not. */
export function drawCueBallRing(
  pen: CanvasRenderingContext2D,
  { R }: PoolGeometry,
  { x, y }: Point,
  free: boolean,
): void {
  pen.beginPath();
  pen.arc(x, y, R + 9, 0, 2 * Math.PI);
  pen.lineWidth = 5;
  pen.strokeStyle = free ? '#4dff8a' : '#ff5a48';
  pen.stroke();
}

/**
 * Returns the distance from the stick's tip to the centre of the cue ball, `ms` milliseconds after
 * the player has triggered the shot.
 */
export function thrust({ R }: Pick<PoolGeometry, 'R'>, power: number, ms: number): number {
  const part = Math.min(1, ms / 90);
  return R + 2 + (tipGap({ R }, power) - R - 2) * (1 - part * part);
}

/**
 * Returns the stick's position and opacity `ms` milliseconds after it has hit the ball: it moves on
 * and fades out.
 */
export function followThrough(
  { R }: Pick<PoolGeometry, 'R'>,
  ms: number,
): { gap: number; alpha: number } {
  return {
    gap: R + 2 - 44 * Math.min(1, ms / 110),
    alpha: Math.max(0, 1 - Math.max(0, ms - 130) / 240),
  };
}
