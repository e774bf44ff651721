/** Number of pieces per player. */
export const PIECES = 9;
/** With this many pieces left or fewer, a player may move ("fly") to any free point. */
const FLYING = 3;
/** A player with fewer pieces than this has lost. */
const MIN_PIECES = 3;

/** Column and row of each of the 24 points on a 7 × 7 grid. */
export const XY: readonly (readonly [number, number])[] = [
  [0, 0],
  [3, 0],
  [6, 0],
  [1, 1],
  [3, 1],
  [5, 1],
  [2, 2],
  [3, 2],
  [4, 2],
  [0, 3],
  [1, 3],
  [2, 3],
  [4, 3],
  [5, 3],
  [6, 3],
  [2, 4],
  [3, 4],
  [4, 4],
  [1, 5],
  [3, 5],
  [5, 5],
  [0, 6],
  [3, 6],
  [6, 6],
];

/** The 16 lines on which three pieces form a mill, as point numbers; horizontal lines first. */
export const MILLS: readonly (readonly [number, number, number])[] = [
  [0, 1, 2],
  [3, 4, 5],
  [6, 7, 8],
  [9, 10, 11],
  [12, 13, 14],
  [15, 16, 17],
  [18, 19, 20],
  [21, 22, 23],
  [0, 9, 21],
  [3, 10, 18],
  [6, 11, 15],
  [1, 4, 7],
  [16, 19, 22],
  [8, 12, 17],
  [5, 13, 20],
  [2, 14, 23],
];

const points = XY.map((_, point) => point);

/** For each point, the two lines on which it can be part of a mill. */
const MILLS_AT = points.map(point => MILLS.filter(line => line.includes(point)));

/** Neighbours of each point, in the order in which `steps` lists the moves. */
export const ADJ: readonly (readonly number[])[] = points.map(point =>
  MILLS_AT[point].flatMap(([a, b, c]) => (point === b ? [a, c] : [b])),
);

export interface Position {
  /** For each point, the seat whose piece stands there, or −1 if the point is free. */
  b: number[];
  /** Pieces that each seat has yet to place on the board. */
  hand: number[];
}

/** A move of one piece; `from` is −1 when a new piece is placed. */
export interface Step {
  from: number;
  to: number;
}

export type Phase = 'place' | 'move' | 'fly';

export function count(b: readonly number[], seat: number): number {
  let pieces = 0;
  for (let point = 0; point < 24; point++) if (b[point] === seat) pieces++;
  return pieces;
}

export const total = (s: Position, seat: number): number => s.hand[seat] + count(s.b, seat);

export const tooFew = (s: Position, seat: number): boolean => total(s, seat) < MIN_PIECES;

export function phaseOf(s: Position, seat: number): Phase {
  if (s.hand[seat] > 0) return 'place';
  return count(s.b, seat) <= FLYING ? 'fly' : 'move';
}

const isClosed = (b: readonly number[], [a, c, d]: readonly [number, number, number]): boolean =>
  b[a] >= 0 && b[a] === b[c] && b[a] === b[d];

/** Returns the complete mills through a point. */
export const millsAt = (b: readonly number[], point: number) =>
  MILLS_AT[point].filter(line => isClosed(b, line));

export const inMill = (b: readonly number[], point: number): boolean =>
  isClosed(b, MILLS_AT[point][0]) || isClosed(b, MILLS_AT[point][1]);

/** Returns all placements or moves that are legal for a seat now. */
export function steps(s: Position, seat: number): Step[] {
  const { b } = s;
  const list: Step[] = [];
  const phase = phaseOf(s, seat);
  if (phase === 'place') {
    for (let to = 0; to < 24; to++) if (b[to] < 0) list.push({ from: -1, to });
    return list;
  }
  for (let from = 0; from < 24; from++) {
    if (b[from] !== seat) continue;
    for (const to of phase === 'fly' ? points : ADJ[from]) if (b[to] < 0) list.push({ from, to });
  }
  return list;
}

/** Returns how many moves to neighbouring points a seat has. */
export function freedom(b: readonly number[], seat: number): number {
  let ways = 0;
  for (let from = 0; from < 24; from++) {
    if (b[from] === seat) for (const to of ADJ[from]) if (b[to] < 0) ways++;
  }
  return ways;
}

export const blocked = (s: Position, seat: number): boolean =>
  phaseOf(s, seat) === 'move' && freedom(s.b, seat) === 0;

/**
 * Returns the points whose pieces may be captured from a seat. Pieces in a mill are safe as long as
 * the seat has others.
 */
export function takeable(b: readonly number[], seat: number): number[] {
  const own = points.filter(point => b[point] === seat);
  const free = own.filter(point => !inMill(b, point));
  return free.length > 0 ? free : own;
}

/** Makes a move on the board and returns whether it completed a mill. */
export function doStep(s: Position, seat: number, { from, to }: Step): boolean {
  if (from < 0) s.hand[seat]--;
  else s.b[from] = -1;
  s.b[to] = seat;
  return inMill(s.b, to);
}
