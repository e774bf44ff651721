// Colours are numbered clockwise from the upper left corner: red, blue, green, yellow.

type Cell = readonly [column: number, row: number];

export const COLORS = ['rosu', 'albastru', 'verde', 'galben'];
export const COLOR_NAME = ['roșu', 'albastru', 'verde', 'galben'];

/** Number of pieces per player. */
export const N = 4;
export const TRACK = 40;
/** Position of a piece in the last cell of its home column. */
export const LAST = TRACK + N - 1;

/** The 40 cells of the track on an 11 × 11 grid, clockwise from red's start. */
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
/** Index in `PATH` of the cell where each colour enters the track. */
export const START = [0, 10, 20, 30];

const along = (cells: number[], cellOf: (at: number) => Cell): Cell[] => cells.map(cellOf);

/** The cells of each colour's home column, in the order in which pieces reach them. */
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

/**
 * The cells of each colour's base, where its pieces wait to enter the track; one cell per piece.
 */
export const BASE: readonly (readonly Cell[])[] = [
  corner(1, 1),
  corner(8, 1),
  corner(8, 8),
  corner(1, 8),
];

/** Returns the colour of each seat. Two players get opposite corners. */
export const colorsFor = (seats: number): number[] =>
  seats === 2 ? [0, 2] : [0, 1, 2, 3].slice(0, seats);

/**
 * Positions of pieces count from the start of their own colour: −1 is in the base, 0 to 39 on the
 * track, 40 to 43 in the home column.
 */
export interface Position {
  /** Position of each piece, by seat and piece number. */
  pcs: number[][];
  /** Colour of each seat. */
  col: number[];
}

/**
 * Returns the index in `PATH` of the cell on which a piece stands, or −1 if it isn't on the track.
 */
export const abs = (colour: number, at: number): number =>
  at >= 0 && at < TRACK ? (START[colour] + at) % TRACK : -1;

/** Returns the grid cell on which a piece stands. */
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
  /** Opposing pieces that this move hits and sends back to their base. */
  cap: Victim[];
}

function target(at: number, die: number): number | undefined {
  if (at < 0) return die === 6 ? 0 : undefined;
  return at + die <= LAST ? at + die : undefined;
}

function victimsAt(s: Position, seat: number, to: number): Victim[] {
  const trackCell = abs(s.col[seat], to);
  if (trackCell < 0) return [];
  return s.pcs.flatMap((pieces, other) =>
    pieces.flatMap((at, piece) =>
      other !== seat && abs(s.col[other], at) === trackCell ? { seat: other, piece } : [],
    ),
  );
}

/** Returns all legal moves of a seat after rolling this number. */
export function moves(s: Position, seat: number, die: number): Move[] {
  const own = s.pcs[seat];
  return own.flatMap((from, piece) => {
    const to = target(from, die);
    if (to === undefined || own.includes(to)) return [];
    return { piece, from, to, cap: victimsAt(s, seat, to) };
  });
}

/** Returns whether the seat can't move with any roll except a six. */
export const stuck = (s: Position, seat: number): boolean =>
  [1, 2, 3, 4, 5].every(die => moves(s, seat, die).length === 0);
