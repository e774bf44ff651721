// Draws rolling pool balls pixel by pixel on a canvas. The light stays fixed while the ball's
// surface turns beneath it.

/**
 * Orientation of a ball: the directions of its right side, its lower side and its front with the
 * number. Each is a vector (x, y, z), with x to the right, y down and z towards the viewer.
 */
export type Turn = readonly (readonly number[])[];

export interface Skin {
  colour: string;
  striped?: boolean;
  number?: number; // snooker balls have none
}

const CREAM = [250, 240, 216];
const INK = [22, 18, 26];
const DISC = 0.46; // radius of the white disc behind the number, in ball radii
const BAND = 0.56; // half the stripe's width, in ball radii

/** Orientation with the number on top and upright. */
export const UPRIGHT: Turn = [
  [1, 0, 0],
  [0, 1, 0],
  [0, 0, 1],
];

/** Returns the ball's orientation after its centre has rolled by (dx, dy). */
export function roll(turn: Turn, dx: number, dy: number, radius: number): Turn {
  const way = Math.hypot(dx, dy);
  if (way === 0) return turn;
  const [x, y] = [dx / way, dy / way];
  const [cos, sin] = [Math.cos(way / radius), Math.sin(way / radius)];
  return turn.map(([right, down, up]) => {
    const along = right * x + down * y;
    const further = along * cos + up * sin - along;
    return [right + further * x, down + further * y, up * cos - along * sin];
  });
}

/**
 * Returns a function that draws one ball in a given orientation; `radius` is in device pixels. The
 * function repaints the ball only after it has turned, so balls at rest cost nothing.
 */
export function picture(skin: Skin, radius: number, cloth = '#1466b4') {
  const light = lightOf(radius, cloth);
  const side = Math.sqrt(light.length / 10);
  const canvas = new OffscreenCanvas(side, side);
  const pen = canvas.getContext('2d')!;
  const image = pen.createImageData(side, side);
  const colour = rgb(skin.colour);
  const body = skin.striped ? CREAM : colour;
  const ink = skin.number ? numberMask(skin.number) : undefined;
  const soft = 1.2 / radius; // edges are blurred over about one pixel
  const rim = (DISC + soft) * (DISC + soft);
  let shown: Turn | undefined;

  return (turn: Turn = UPRIGHT): OffscreenCanvas => {
    // A ball of a single colour looks the same in every orientation.
    if (turn === shown || (shown && !ink && !skin.striped)) return canvas;
    shown = turn;
    const [right, down, front] = turn;
    const out = image.data;
    for (let i = 0, p = 0; i < light.length; i += 10, p += 4) {
      const cover = light[i + 3];
      out[p + 3] = cover * 255;
      if (cover === 0) continue;
      const x = light[i];
      const y = light[i + 1];
      const z = light[i + 2];
      const u = right[0] * x + right[1] * y + right[2] * z;
      const v = down[0] * x + down[1] * y + down[2] * z;
      const band = skin.striped ? step(BAND - Math.abs(v), soft) : 0;
      const disc = ink && u * u + v * v < rim ? step(DISC - Math.sqrt(u * u + v * v), soft) : 0;
      let black = 0;
      if (ink && disc > 0) {
        // The number is printed on two opposite sides of the ball.
        const behind = front[0] * x + front[1] * y + front[2] * z < 0;
        black = ink[at(behind ? -u : u, v)] / 255;
      }
      for (let c = 0; c < 3; c++) {
        let tone = body[c] + (colour[c] - body[c]) * band;
        if (disc > 0) {
          tone += (CREAM[c] - tone) * disc;
          tone += (INK[c] - tone) * black;
        }
        out[p + c] = tone * light[i + 4 + c] + light[i + 7 + c];
      }
    }
    pen.putImageData(image, 0, 0);
    return canvas;
  };
}

const step = (inside: number, soft: number) => Math.min(1, Math.max(0, inside / soft + 0.5));

function rgb(colour: string): number[] {
  const value = Number.parseInt(colour.slice(1), 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
}

const SHEET = 96;

/** Returns the opacity of the printed number at each pixel of its disc. */
function numberMask(n: number): Uint8ClampedArray {
  const pen = new OffscreenCanvas(SHEET, SHEET).getContext('2d')!;
  pen.font = `800 ${n > 9 ? 62 : 74}px "Barlow Condensed", sans-serif`;
  pen.textAlign = 'center';
  pen.textBaseline = 'alphabetic';
  const { actualBoundingBoxAscent: high } = pen.measureText(String(n));
  pen.fillText(String(n), SHEET / 2, SHEET / 2 + high / 2);
  if (n === 6 || n === 9) pen.fillRect(SHEET / 2 - 15, SHEET / 2 + high / 2 + 5, 30, 5);
  return pen.getImageData(0, 0, SHEET, SHEET).data.filter((_, i) => i % 4 === 3);
}

function at(u: number, v: number): number {
  const column = Math.round((u / DISC / 2 + 0.5) * (SHEET - 1));
  const row = Math.round((v / DISC / 2 + 0.5) * (SHEET - 1));
  return Math.min(SHEET - 1, Math.max(0, row)) * SHEET + Math.min(SHEET - 1, Math.max(0, column));
}

const lights = new Map<string, Float32Array>();

/** Returns the lighting for a ball size and cloth colour, which is calculated only once. */
function lightOf(radius: number, cloth: string): Float32Array {
  const known = lights.get(radius + cloth) ?? calculateLight(radius, rgb(cloth));
  lights.set(radius + cloth, known);
  return known;
}

/**
 * Calculates the lighting of a ball, which doesn't change while it rolls. Each pixel has ten
 * numbers: surface direction (3), coverage (1), brightness by colour channel (3) and reflections
 * (3).
 */
function calculateLight(radius: number, cloth: number[]): Float32Array {
  const side = Math.ceil(radius) * 2 + 2;
  const light = new Float32Array(side * side * 10);
  for (let row = 0, i = 0; row < side; row++) {
    for (let column = 0; column < side; column++, i += 10) {
      const [dx, dy] = [(column + 0.5 - side / 2) / radius, (row + 0.5 - side / 2) / radius];
      const far = Math.hypot(dx, dy);
      const cover = Math.min(1, Math.max(0, (1 - far) * radius + 0.5));
      if (cover === 0) continue;
      const within = Math.min(1, 0.999 / Math.max(far, 1e-6));
      const [x, y] = [dx * within, dy * within];
      const z = Math.sqrt(Math.max(0, 1 - x * x - y * y));
      light.set([x, y, z, cover], i);
      // Light from the lamp at the upper left, from the dim room above and from the cloth below.
      const lamp = Math.max(0, -0.42 * x - 0.46 * y + 0.78 * z);
      const edge = (1 - z) ** 3;
      for (let c = 0; c < 3; c++) {
        light[i + 4 + c] = 0.14 + 0.27 * z + 0.66 * lamp - 0.1 * edge + 0.001 * cloth[c] * (1 - z);
        // The polished surface reflects the lamps and, near its edge, the cloth.
        const mirrored = 0.42 * edge * cloth[c] * (0.4 + 0.6 * Math.max(0, x * 0.6 + y * 0.8));
        light[i + 7 + c] = shine(x, y) * [255, 246, 226][c] + mirrored;
      }
    }
  }
  return light;
}

/** Returns the brightness of the reflected lamps, three in a row with a glow around them. */
function shine(x: number, y: number): number {
  let sum = 0.2 * Math.exp(-((x + 0.3) ** 2 + (y + 0.44) ** 2) / 0.12);
  for (const [left, up, size] of [
    [-0.58, -0.42, 0.07],
    [-0.35, -0.52, 0.11],
    [-0.08, -0.58, 0.085],
  ])
    sum += 0.9 * step(size - Math.hypot(x - left, (y - up) * 1.25), 0.07);
  return Math.min(1, sum);
}
