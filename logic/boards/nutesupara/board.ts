// Colours are numbered clockwise from the upper left corner: red, blue, green, yellow.

type Cell = readonly [column: number, row: number];

export const COLORS = ['rosu', 'albastru', 'verde', 'galben'];
export const COLOR_NAME = ['roșu', 'albastru', 'verde', 'galben'];

/** Pieces of each seat. */
export const N = 4;
export const TRACK = 40;
/** The deepest place in the home. */
export const LAST = TRACK + N - 1;

/** The track's cells on a grid of eleven by eleven, clockwise from where red starts. */
export const PATH: readonly Cell[] = [
  [0, 4],
  [1, 4],
  [2, 4],
  [3, 4],
  [4, 4],
  [4, 3],
  [4, 2],
  [4, 1],
  [4, 0],
  [5, 0],
  [6, 0],
  [6, 1],
  [6, 2],
  [6, 3],
  [6, 4],
  [7, 4],
  [8, 4],
  [9, 4],
  [10, 4],
  [10, 5],
  [10, 6],
  [9, 6],
  [8, 6],
  [7, 6],
  [6, 6],
  [6, 7],
  [6, 8],
  [6, 9],
  [6, 10],
  [5, 10],
  [4, 10],
  [4, 9],
  [4, 8],
  [4, 7],
  [4, 6],
  [3, 6],
  [2, 6],
  [1, 6],
  [0, 6],
  [0, 5],
];
/** Where each colour enters the track. */
export const START = [0, 10, 20, 30];

const along = (cells: number[], place: (at: number) => Cell): Cell[] => cells.map(place);

/** Each colour's home, from its first cell to its deepest. */
export const HOME: readonly (readonly Cell[])[] = [
  along([1, 2, 3, 4], at => [at, 5]),
  along([1, 2, 3, 4], at => [5, at]),
  along([9, 8, 7, 6], at => [at, 5]),
  along([9, 8, 7, 6], at => [5, at]),
];

const corner = (column: number, row: number): Cell[] => [
  [column, row],
  [column + 1, row],
  [column, row + 1],
  [column + 1, row + 1],
];

/** Where each colour's pieces wait, by piece. */
export const BASE: readonly (readonly Cell[])[] = [
  corner(1, 1),
  corner(8, 1),
  corner(8, 8),
  corner(1, 8),
];

/** The colours of the seats: two players sit opposite each other. */
export const colorsFor = (seats: number): number[] =>
  seats === 2 ? [0, 2] : [0, 1, 2, 3].slice(0, seats);

/**
 * Pieces count from their own start: −1 waits in the base, 0 to 39 is on the track, 40 to 43 at
 * home.
 */
export interface Position {
  /** By seat and piece. */
  pcs: number[][];
  /** By seat. */
  col: number[];
}

/** The cell of the track that a piece stands on, −1 off it. */
export const abs = (colour: number, at: number): number =>
  at >= 0 && at < TRACK ? (START[colour] + at) % TRACK : -1;

/** Where a piece stands on the grid. */
export function cell(colour: number, at: number, piece: number): Cell {
  if (at < 0) return BASE[colour][piece];
  return at < TRACK ? PATH[abs(colour, at)] : HOME[colour][at - TRACK];
}

interface Victim {
  seat: number;
  piece: number;
}

export interface Move {
  piece: number;
  from: number;
  to: number;
  /** The pieces that it sends back. */
  cap: Victim[];
}

function target(at: number, die: number): number | undefined {
  if (at < 0) return die === 6 ? 0 : undefined;
  return at + die <= LAST ? at + die : undefined;
}

function victimsAt(s: Position, seat: number, to: number): Victim[] {
  const spot = abs(s.col[seat], to);
  if (spot < 0) return [];
  return s.pcs.flatMap((pieces, other) =>
    pieces.flatMap((at, piece) =>
      other !== seat && abs(s.col[other], at) === spot ? { seat: other, piece } : [],
    ),
  );
}

/** What a seat may play with this die. */
export function moves(s: Position, seat: number, die: number): Move[] {
  const own = s.pcs[seat];
  return own.flatMap((from, piece) => {
    const to = target(from, die);
    if (to === undefined || own.includes(to)) return [];
    return { piece, from, to, cap: victimsAt(s, seat, to) };
  });
}

/** Whether only a six can help. */
export const stuck = (s: Position, seat: number): boolean =>
  [1, 2, 3, 4, 5].every(die => moves(s, seat, die).length === 0);
