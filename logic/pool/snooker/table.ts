import { patch } from '../../base/patch.ts';
import { type PoolBall, type PoolGeometry, poolTable } from '../physics.ts';
import { isFree, onCloth, type Point } from '../shot.ts';

const X0 = 116;
const X1 = 1657;
const CY = 437;
const BAULK = 415;
const DR = 168;

/**
 * Spots on which the colours are placed, by ball number: yellow, green, brown, blue, pink, black.
 */
const SPOT: Record<number, readonly [x: number, y: number]> = {
  16: [BAULK, CY + DR],
  17: [BAULK, CY - DR],
  18: [BAULK, CY],
  19: [X0 + (X1 - X0) / 2, CY],
  20: [X0 + (X1 - X0) * 0.75, CY],
  21: [X1 - (X1 - X0) * 0.0908, CY],
};

export const geo = {
  X0,
  X1,
  Y0: 119,
  Y1: 754,
  R: 21,
  CY,
  MX: 886,
  BAULK,
  /** Radius of the D, the half circle in which the cue ball may be placed. */
  DR,
  POCKETS: [
    [110, 104, 38],
    [886, 84, 34],
    [1667, 104, 38],
    [110, 790, 38],
    [886, 800, 34],
    [1667, 790, 38],
  ],
  SPOT,
} satisfies PoolGeometry & { BAULK: number; DR: number; SPOT: typeof SPOT };

export const simulate = poolTable(geo, 54, 40, 4400);

export const NAME: Record<number, string> = {
  16: 'galbenă',
  17: 'verde',
  18: 'maro',
  19: 'albastră',
  20: 'roz',
  21: 'neagră',
};

export const BLACK = 21;
const COLOURS = [16, 17, 18, 19, 20, BLACK];

export const isRed = (n: number): boolean => n >= 1 && n <= 15;
export const isColor = (n: number): boolean => n >= 16;
export const kind = (n: number): 'cue' | 'red' | 'color' =>
  isColor(n) ? 'color' : isRed(n) ? 'red' : 'cue';
export const VAL = (n: number): number => (isColor(n) ? n - 14 : isRed(n) ? 1 : 0);

export const inD = (x: number, y: number): boolean =>
  x <= BAULK && (x - BAULK) * (x - BAULK) + (y - CY) * (y - CY) <= DR * DR;

export const validCue = (
  { balls }: { balls: readonly PoolBall[] },
  x: number,
  y: number,
  dOnly: boolean,
): boolean => onCloth(geo, { x, y }) && (!dOnly || inD(x, y)) && isFree(balls, { x, y }, geo.R);

export const CUE_START: Point = { x: BAULK - 50, y: CY + 70 };

export function rack(reds: number): PoolBall[] {
  const { R } = geo;
  const apex = SPOT[20][0] + 2 * R + 1.5;
  const balls: PoolBall[] = [{ n: 0, ...CUE_START, in: false }];
  for (let row = 0; balls.length <= reds; row++) {
    for (let nth = 0; nth <= row; nth++) {
      balls.push({
        n: balls.length,
        x: apex + row * (Math.sqrt(3) * R + 0.25),
        y: CY + (nth - row / 2) * (2 * R + 0.3),
        in: false,
      });
    }
  }
  for (const n of COLOURS) balls.push({ n, x: SPOT[n][0], y: SPOT[n][1], in: false });
  return balls;
}

/**
 * Puts a colour back on its spot or, if that is occupied, on the free spot of highest value. If all
 * spots are occupied, it goes to the first free position on the table's long centre line, searching
 * from the level of its own spot towards the black's end.
 */
export function respot(balls: PoolBall[], colour: number): void {
  const ball = balls.find(({ n }) => n === colour) as PoolBall;
  const free = (x: number, y: number) => isFree(balls, { x, y }, geo.R, colour);
  const spot = [colour, ...COLOURS.toReversed()].map(n => SPOT[n]).find(([x, y]) => free(x, y));
  let [x, y] = spot ?? [SPOT[colour][0], CY];
  while (!spot && x < X1 - geo.R && !free(x, y)) x += 2;
  patch(ball, { x, y, in: false });
}
