import { type Sheet, sheet } from '../relief/canvas.ts';
import { blur } from '../relief/field.ts';
import { type Material, material, rgb } from '../relief/materials.ts';

// Draws the gold frame of windows for CSS `border-image`, at twice its size: 140 px corners with a
// rosette, and between them four beads that repeat. The surface is modelled here instead of with
// `relief`, whose uneven lighting would show where repeated beads join.

const CORNER = 140;
const BEAD = 25;
const SIZE = CORNER * 2 + BEAD * 4;
const ROSETTE = { at: 70, radius: 60, ruby: 15 };

const { abs, atan2, hypot, max, min, sin, sqrt } = Math;
const clamp = (value: number) => min(1, max(0, value));
const arch = (distance: number, radius: number) => sqrt(max(0, radius ** 2 - distance ** 2));

export function windowFrame(): Sheet {
  const up = new Float32Array(SIZE * SIZE);
  const cover = new Float32Array(SIZE * SIZE);
  const rubies = new Set<number>();
  for (let y = 0; y < SIZE; y++)
    for (let x = 0; x < SIZE; x++) {
      const point = y * SIZE + x;
      const fromMiddle = [abs(x + 0.5 - SIZE / 2), abs(y + 0.5 - SIZE / 2)];
      [up[point], cover[point]] = band(fromMiddle);
      const [dx, dy] = fromMiddle.map(distance => distance - (SIZE / 2 - ROSETTE.at));
      const radius = hypot(dx, dy);
      if (radius > ROSETTE.radius) continue;
      up[point] = rosette(radius, atan2(dy, dx));
      cover[point] = max(cover[point], clamp(ROSETTE.radius - radius));
      if (radius < ROSETTE.ruby) rubies.add(point);
    }
  const [gold, ruby] = [material('gold'), material('#c0141f')];
  return lit(blur(up, SIZE, SIZE, 1.1), cover, point => (rubies.has(point) ? ruby : gold));
}

/**
 * Returns the surface height and the coverage (0 to 1) of a point on the frame's band: a thick rim,
 * beads with small pearls between them, and a thin rim.
 */
function band(fromMiddle: number[]): [height: number, cover: number] {
  const deep = depthInRoundedSquare(fromMiddle, SIZE / 2 - 32, 60);
  const along = min(...fromMiddle) % BEAD;
  const bead = arch(hypot((along - BEAD / 2) * 0.9, deep - 28), 9.2);
  const pearl = arch(hypot(min(along, BEAD - along), deep - 28), 3);
  const rims = max(2 + arch(deep - 8, 8), 2 + arch(deep - 46, 6));
  return [max(rims, bead && 3 + bead, pearl && 4 + pearl), clamp(deep + 0.5) * clamp(52.5 - deep)];
}

function depthInRoundedSquare([x, y]: number[], half: number, radius: number): number {
  const [dx, dy] = [x - half + radius, y - half + radius];
  return radius - hypot(max(dx, 0), max(dy, 0)) - min(max(dx, dy), 0);
}

/** Returns the height of a point on a rosette: a ruby in its setting, twelve petals and a rim. */
function rosette(radius: number, angle: number): number {
  const rim = ROSETTE.radius - 13;
  if (radius < ROSETTE.ruby) return 10 + arch(radius, ROSETTE.ruby) * 1.15;
  if (radius < ROSETTE.ruby + 4) return 13;
  if (radius < rim) return 6 + 11 * abs(sin(angle * 6)) ** 0.55 * sqrt(min(1, (rim - radius) / 10));
  return 4 + 1.2 * arch(radius - rim - 6, 7);
}

/**
 * Lights the frame: the slope of each point decides its tone, and points that face the lamp get a
 * highlight.
 */
function lit(up: Float32Array, cover: Float32Array, of: (point: number) => Material): Sheet {
  return sheet(SIZE, SIZE, pen => {
    const image = pen.createImageData(SIZE, SIZE);
    for (let i = 0; i < cover.length; i++) {
      if (!cover[i]) continue;
      const across = ((up[i + 1] ?? 0) - (up[i - 1] ?? 0)) / 2;
      const down = ((up[i + SIZE] ?? 0) - (up[i - SIZE] ?? 0)) / 2;
      const length = hypot(across, down, 1);
      const light = (across * 0.5 + down * 0.68 + 0.54) / length;
      const tone =
        light > 0.54 ? 0.6 + 0.4 * ((light - 0.54) / 0.46) ** 0.9 : (0.6 * (light + 0.4)) / 0.94;
      const spark = 105 * max(0, (across * 0.285 + down * 0.388 + 0.876) / length) ** 38;
      const colour = toned(of(i), clamp(tone));
      for (let k = 0; k < 3; k++) image.data[i * 4 + k] = colour[k] + spark * [0.55, 0.5, 0.36][k];
      image.data[i * 4 + 3] = cover[i] * 255;
    }
    pen.putImageData(image, 0, 0);
  });
}

function toned({ ramp }: Material, tone: number): number[] {
  const next = max(
    1,
    ramp.findIndex(([place]) => place >= tone),
  );
  const [[low, dark], [high, bright]] = [ramp[next - 1], ramp[next]];
  const from = rgb(dark);
  return rgb(bright).map((part, k) => from[k] + ((part - from[k]) * (tone - low)) / (high - low));
}
