/**
 * The win lines: the row that each one crosses on the five reels, and the colour in which it is
 * drawn.
 */
const TABLE = [
  ['11111', '#ffd200'],
  ['00000', '#e5262b'],
  ['22222', '#ff8a00'],
  ['01210', '#7ddc1f'],
  ['21012', '#1f4fd1'],
  ['10001', '#ffffff'],
  ['12221', '#2fc6ff'],
  ['00122', '#0f8a3c'],
  ['22100', '#a640e0'],
  ['01010', '#ff5fa2'],
  ['21212', '#00d1b2'],
  ['10101', '#ffb3e6'],
  ['12121', '#b8ff3d'],
  ['01110', '#ff7043'],
  ['21112', '#8c9eff'],
  ['11011', '#f4e04d'],
  ['11211', '#4dd0e1'],
  ['00200', '#c77dff'],
  ['22022', '#ff9e80'],
  ['02220', '#69f0ae'],
  ['20002', '#ffd180'],
  ['10201', '#80d8ff'],
  ['12021', '#ea80fc'],
  ['02020', '#ccff90'],
  ['20202', '#ff8a80'],
];

/**
 * For each win line, the row that it crosses on each reel. A game with n lines uses the first n.
 */
export const LINES: number[][] = TABLE.map(([rows]) => [...rows].map(Number));
export const LINE_COLORS: string[] = TABLE.map(([, colour]) => colour);
