/** A backgammon position. Seat 0 moves from point 24 down to point 1, seat 1 from 1 up to 24. */
export interface Board {
  /**
   * Number of checkers on each point (1 to 24): positive for seat 0, negative for seat 1. Indexes 0
   * and 25 stay 0.
   */
  pos: number[];
  /** Checkers on the bar, by seat: they were hit and must re-enter the board. */
  bar: number[];
  off: number[];
}

export type From = number | 'bar';
type To = number | 'off';
export interface Step {
  from: From;
  to: To;
}
/** A move of one checker, with the die (`d`) that it uses. */
export interface TableMove extends Step {
  d: number;
}

export const CHECKERS = 15;
export const POINTS = 24;
export const HOME = 6;

export const START = (): number[] => {
  const pos = Array<number>(POINTS + 2).fill(0);
  for (const [point, checkers] of [
    [24, 2],
    [13, 5],
    [8, 3],
    [6, 5],
  ]) {
    pos[point] = checkers;
    pos[25 - point] = -checkers;
  }
  return pos;
};

export const freshBoard = (): Board => ({ pos: START(), bar: [0, 0], off: [0, 0] });

export const count = ({ pos }: Board, seat: number, point: number): number =>
  Math.max(0, seat === 0 ? pos[point] : -pos[point]);

/** Returns how many pips a checker on this point, or on the bar, needs to bear off. */
export const distance = (seat: number, from: From): number => {
  if (from === 'bar') return POINTS + 1;
  return seat === 0 ? from : POINTS + 1 - from;
};

/** Returns the point from which a checker of this seat needs `far` pips to bear off. */
const pointAt = (seat: number, far: number): number => (seat === 0 ? far : POINTS + 1 - far);

/**
 * Returns the point that a checker reaches with this die. Outside 1 to 24 it has left the board.
 */
export const target = (seat: number, from: From, die: number): number =>
  pointAt(seat, distance(seat, from) - die);

/** Returns how many pips the seat's rearmost checker needs to bear off. */
function farthest(board: Board, seat: number): number {
  if (board.bar[seat] > 0) return POINTS + 1;
  let far = POINTS;
  while (far > 0 && count(board, seat, pointAt(seat, far)) === 0) far--;
  return far;
}

export const allHome = (board: Board, seat: number): boolean => farthest(board, seat) <= HOME;

export function pips(board: Board, seat: number): number {
  let sum = board.bar[seat] * (POINTS + 1);
  for (let far = 1; far <= POINTS; far++) sum += far * count(board, seat, pointAt(seat, far));
  return sum;
}

/** Returns all legal moves with one die. */
export function single(board: Board, seat: number, die: number): TableMove[] {
  const open = (point: number) => count(board, 1 - seat, point) < 2;
  if (board.bar[seat] > 0) {
    const to = target(seat, 'bar', die);
    return open(to) ? [{ from: 'bar', to, d: die }] : [];
  }
  const moves: TableMove[] = [];
  const last = farthest(board, seat);
  for (let from = 1; from <= POINTS; from++) {
    if (count(board, seat, from) === 0) continue;
    const far = distance(seat, from);
    if (far > die) {
      const to = target(seat, from, die);
      if (open(to)) moves.push({ from, to, d: die });
    } else if (last <= HOME && (far === die || far === last)) {
      moves.push({ from, to: 'off', d: die });
    }
  }
  return moves;
}

/** Returns the board after a move, and whether the move hit an opposing checker. */
export function apply(board: Board, seat: number, { from, to }: Step): { s: Board; hit: boolean } {
  const s: Board = { pos: board.pos.slice(), bar: board.bar.slice(), off: board.off.slice() };
  const one = seat === 0 ? 1 : -1;
  if (from === 'bar') s.bar[seat]--;
  else s.pos[from] -= one;
  if (to === 'off') {
    s.off[seat]++;
    return { s, hit: false };
  }
  const hit = s.pos[to] === -one;
  if (hit) {
    s.pos[to] = 0;
    s.bar[1 - seat]++;
  }
  s.pos[to] += one;
  return { s, hit };
}
