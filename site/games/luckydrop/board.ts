// Coordinates of pegs and buckets in the board's picture (1672 × 941 pixels). `toStage` converts
// them: the picture is scaled to fill the stage below the top bar.

export interface Point {
  x: number;
  y: number;
}

const SCALE = 976 / 941;

export const toStage = ({ x, y }: Point): Point => ({
  x: (1920 - 1672 * SCALE) / 2 + x * SCALE,
  y: 104 + y * SCALE,
});

/** From the third row down, each peg stands between two pegs of the row below. */
export const PEGS: { y: number; x: number[] }[] = [
  { y: 263, x: [730, 940] },
  { y: 310, x: [688, 770, 900, 983] },
  { y: 357, x: [638, 732, 837, 942, 1032] },
  { y: 405, x: [585, 682, 785, 888, 990, 1087] },
  { y: 455, x: [528, 628, 732, 837, 940, 1045, 1146] },
  { y: 503, x: [465, 572, 680, 785, 888, 992, 1100, 1206] },
  { y: 553, x: [400, 510, 623, 732, 837, 940, 1050, 1162, 1270] },
];

export const BUCKETS = [380, 548, 713, 895, 1097, 1278];
export const START: Point = { x: 837, y: 236 };
export const LANDING = 662;
export const PEG_RADIUS = 11;
export const BALL_RADIUS = 17;
