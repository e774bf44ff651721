import { LIGHTS, TARGETS } from '../../../logic/pinball/field.ts';
import { BONUS_MULTIPLIERS, MODES, TARGET_POINTS } from '../../../logic/pinball/rules.ts';
import { slingFlash } from './events.ts';
import { beginRedraw, lightPen as pen } from './layer.ts';
import { running, table } from './state.ts';

// In the table's picture all lights are on. This module darkens those that are off and adds a glow
// to those that are on. The lights have their own canvas, which is redrawn only when one of them
// changes.

interface Mark {
  x: number;
  y: number;
  /** Radius of a circle, or width, height and corner radius of a box. */
  size: number | [wide: number, high: number, corner: number];
  colour: string;
  /** Brightness of a glow, up to 1. Not set for the dark veil over a light that is off. */
  shine?: number;
  edge?: string;
}

const BLUE = '90 205 255';
const RED = '255 96 70';
const WARM = '255 214 120';
const ORANGE = '255 168 50';
const WHITE = '255 255 255';
const DARK = 'rgb(10 6 26 / 62%)';
const PASSED = 'rgb(10 6 26 / 36%)';

/** Returns all veils and glows to draw over the table's picture, from the lowest to the topmost. */
function marks(blink: boolean): Mark[] {
  const { S, letters, targets, bumpers } = table;
  const { letter, values, multiball, jackpot, missions, multipliers, slingshots, ramps } = LIGHTS;
  const list: Mark[] = [];
  const veil = (x: number, y: number, size: Mark['size'], colour = DARK) =>
    list.push({ x, y, size, colour });
  const glow = (x: number, y: number, size: number, colour: string, shine = 0.6) =>
    list.push({ x, y, size, colour, shine });

  for (const word of ['BONUS', 'EXTRA'] as const)
    for (const { x, y, lit, flash } of letters[word]) {
      if (!lit && !(flash > 0 && blink)) veil(x, y, letter);
      if (lit || flash > 0) glow(x, y, 40, word === 'BONUS' ? BLUE : RED, flash > 0 ? 1 : 0.6);
    }
  for (const { x, y, down, flash } of targets) {
    const size: Mark['size'] = [TARGETS.wide + 4, TARGETS.high + 4, 6];
    if (down) list.push({ x, y, size, colour: '#170d22', edge: '#ffe6b055' });
    if (flash > 0) glow(x, y, 46, WARM, 0.9);
  }
  TARGET_POINTS.forEach((_, i) => {
    const [x, y] = values.at[i];
    if (!running() || S?.rIdx !== i) veil(x, y, [values.wide, values.high, values.high / 2]);
    else if (blink) glow(x, y, 50, WARM);
  });
  multiball.at.forEach(([x, y], i) => {
    if (i < (S?.saucerLit ?? 0)) glow(x, y, 30, ORANGE, 0.9);
    else veil(x, y, multiball.r);
  });
  if (!S?.jackpot) veil(jackpot.x, jackpot.y, jackpot.r);
  else if (blink) glow(jackpot.x, jackpot.y, 130, ORANGE, 0.8);

  for (const { id, at } of MODES) {
    if (S?.done.has(id)) glow(at.x, at.y, 90, WHITE, 0.3);
    else veil(at.x, at.y, [missions.wide, missions.high, 10]);
    if (id === 'cruise' && S && S.cruise > 0 && blink) glow(at.x, at.y, 100, BLUE, 0.8);
  }
  const step = S?.mult ?? 0;
  BONUS_MULTIPLIERS.forEach((_, i) => {
    const [x, y] = multipliers.at[i];
    if (i === step) glow(x, y, 46, WARM);
    else veil(x, y, multipliers.r, i < step ? PASSED : DARK);
  });

  for (const { x, y, flash } of bumpers) if (flash > 0) glow(x, y, 90, WHITE, 0.9);
  for (const id of ['slingL', 'slingR'] as const)
    if (slingFlash[id] > 0) glow(slingshots[id][0], slingshots[id][1], 90, RED, 0.9);
  if (S?.jackpot && blink) for (const [x, y] of [ramps.L, ramps.R]) glow(x, y, 70, ORANGE, 0.9);
  return list;
}

function paint({ x, y, size, colour, shine, edge }: Mark): void {
  pen.beginPath();
  if (typeof size === 'number') pen.arc(x, y, size, 0, 2 * Math.PI);
  else pen.roundRect(x - size[0] / 2, y - size[1] / 2, ...size);
  pen.fillStyle = colour;
  if (shine && typeof size === 'number') {
    const halo = pen.createRadialGradient(x, y, 0, x, y, size);
    const stop = (at: number, part: number) =>
      halo.addColorStop(at, `rgb(${colour} / ${shine * part})`);
    // The glow is weaker in the middle, so that the text printed on the light stays readable.
    stop(0, 0.3);
    stop(0.45, 0.62);
    stop(0.7, 0.34);
    stop(1, 0);
    pen.fillStyle = halo;
  }
  pen.fill();
  if (!edge) return;
  pen.strokeStyle = edge;
  pen.lineWidth = 1.5;
  pen.stroke();
}

/** `clock`: animation time in seconds, which makes lights blink. */
export function drawLights(clock: number): void {
  const list = marks(Math.floor(3 * clock) % 2 === 0);
  if (beginRedraw(pen, list)) for (const mark of list) paint(mark);
}
