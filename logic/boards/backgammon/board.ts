/** A hand's position. Seat 0 moves from point 24 down to 1, seat 1 the other way round. */
export interface Board {
  /** By point, 1 to 24: seat 0's checkers count up, seat 1's down. The ends stay 0. */
  pos: number[];
  /** The checkers that were hit, by seat. */
  bar: number[];
  off: number[];
}

export type From = number | 'bar';
type To = number | 'off';
export interface Step {
  from: From;
  to: To;
}
/** A step with the die that it uses. */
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

/** A seat's checkers on a point. */
export const count = ({ pos }: Board, seat: number, point: number): number =>
  Math.max(0, seat === 0 ? pos[point] : -pos[point]);

/** How many pips a checker there is away from bearing off. */
export const distance = (seat: number, from: From): number => {
  if (from === 'bar') return POINTS + 1;
  return seat === 0 ? from : POINTS + 1 - from;
};

/** The point at this distance from bearing off. */
const pointAt = (seat: number, far: number): number => (seat === 0 ? far : POINTS + 1 - far);

/** Where a die leads to; beyond the points lies bearing off. */
export const target = (seat: number, from: From, die: number): number =>
  pointAt(seat, distance(seat, from) - die);

/** The distance of the seat's last checker on the board. */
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

/** The moves that one die allows. */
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

/** The board after a step, and whether it hit a lone checker. */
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
