import { blurred, overlay, type Pen, type Sheet, sheet } from '../relief/canvas.ts';
import { seeded } from '../relief/noise.ts';

// Draws the background of pinball: a desert at dusk, with the sun setting directly behind the
// machine.

const [W, H] = [1920, 1080];
const HORIZON = 640;

type Steps = [at: number, colour: string][];

const down = (pen: Pen, from: number, to: number, steps: Steps): CanvasGradient => {
  const light = pen.createLinearGradient(0, from, 0, to);
  for (const [at, colour] of steps) light.addColorStop(at, colour);
  return light;
};

function glow(pen: Pen, x: number, y: number, r: number, colour: string, edge = 0): void {
  const light = pen.createRadialGradient(x, y, r * edge, x, y, r);
  light.addColorStop(0, colour);
  light.addColorStop(1, `${colour.slice(0, 7)}00`);
  pen.fillStyle = light;
  pen.fillRect(x - r, y - r, 2 * r, 2 * r);
}

function sky(pen: Pen): void {
  const evening: Steps = [
    [0, '#04141f'],
    [0.35, '#0a3a4c'],
    [0.62, '#1c6a74'],
    [0.82, '#c8643a'],
    [1, '#ffa040'],
  ];
  pen.fillStyle = down(pen, 0, HORIZON, evening);
  pen.fillRect(0, 0, W, HORIZON);
  pen.globalCompositeOperation = 'screen';
  glow(pen, 960, HORIZON, 640, '#ff6a2e80');
  glow(pen, 960, HORIZON, 380, '#ffd06ab0');
  pen.globalCompositeOperation = 'source-over';
}

/** Draws flat-topped rocks; the farther ones are paler. */
function mesas(pen: Pen): void {
  const rock = (x: number, wide: number, high: number, colour: string) => {
    const slope = high * 0.34;
    pen.fillStyle = colour;
    pen.beginPath();
    pen.moveTo(x - slope, HORIZON);
    pen.lineTo(x, HORIZON - high * 0.45);
    pen.lineTo(x + wide * 0.08, HORIZON - high);
    pen.lineTo(x + wide * 0.7, HORIZON - high * 0.97);
    pen.lineTo(x + wide * 0.74, HORIZON - high * 0.72);
    pen.lineTo(x + wide, HORIZON - high * 0.42);
    pen.lineTo(x + wide + slope, HORIZON);
    pen.fill();
  };
  for (const [x, wide, high] of [
    [60, 260, 96],
    [430, 190, 74],
    [1390, 230, 88],
    [1690, 260, 110],
  ])
    rock(x, wide, high, '#8a3a3c');
  for (const [x, wide, high] of [
    [-90, 270, 190],
    [300, 130, 150],
    [1500, 150, 176],
    [1760, 300, 210],
  ])
    rock(x, wide, high, '#3c1530');
}

function ground(pen: Pen): void {
  const sand: Steps = [
    [0, '#b8482e'],
    [0.1, '#6a2234'],
    [0.4, '#2c1028'],
    [1, '#0c0812'],
  ];
  pen.fillStyle = down(pen, HORIZON, H, sand);
  pen.fillRect(0, HORIZON, W, H - HORIZON);
  pen.fillStyle = '#140c1c';
  pen.beginPath();
  pen.moveTo(950, HORIZON);
  pen.lineTo(970, HORIZON);
  pen.lineTo(1560, H);
  pen.lineTo(360, H);
  pen.fill();
}

/** Draws blurred signs and lamps along the road. */
function lamps(pen: Pen): void {
  const rnd = seeded(9);
  const colours = ['#ff6a3c', '#ffb23e', '#2cd0c0', '#ff3a5a', '#ffe0a0'];
  pen.globalCompositeOperation = 'screen';
  for (let i = 0; i < 52; i++) {
    const far = rnd();
    const side = rnd() < 0.5 ? -1 : 1;
    const colour = colours[Math.floor(rnd() * colours.length)];
    const strength = Math.floor(50 + 70 * rnd()).toString(16);
    const x = 960 + side * (300 + 720 * far);
    glow(pen, x, HORIZON - 40 + 190 * (rnd() - 0.4) * far, 10 + 42 * far, colour + strength, 0.8);
  }
  pen.globalCompositeOperation = 'source-over';
}

export function highway(): Sheet {
  const still = sheet(W, H, pen => {
    sky(pen);
    mesas(pen);
    ground(pen);
  });
  return sheet(W, H, pen => {
    overlay(pen.canvas as Sheet, still);
    overlay(pen.canvas as Sheet, blurred(still, 5));
    lamps(pen);
  });
}
