import { BLACK, Board, type FoundMove, WHITE } from './board.ts';
import { type ChessPosition, type Colour, isQuiet, parseFen, posKey, sqName } from './position.ts';

export type ChessMove = FoundMove;

const colourOf = (colour: Colour): number => (colour === 'w' ? WHITE : BLACK);

/** Returns the legal moves as the packed numbers that `Board` uses. */
export function legalOn(board: Board, end = 0): number[] {
  const last = board.generate(end);
  return Array.from(board.moves.subarray(end, last)).filter(move => {
    const legal = board.play(move);
    board.undo(move);
    return legal;
  });
}

export function legal(s: ChessPosition): ChessMove[] {
  const board = new Board(s);
  return legalOn(board).map(move => board.unpackMove(move));
}

export function make(s: ChessPosition, m: ChessMove): ChessPosition {
  const board = new Board(s);
  board.play(board.packMove(m));
  return {
    b: board.letters(),
    turn: s.turn === 'w' ? 'b' : 'w',
    cast: [...s.cast].filter(right => board.hasCastlingRight(right)).join(''),
    ep: board.enPassantSquare(),
    half: board.half,
    full: s.full + (s.turn === 'b' ? 1 : 0),
  };
}

export const inCheck = (s: ChessPosition, colour: Colour = s.turn): boolean =>
  new Board(s).check(colourOf(colour));

export const attacked = (b: string[], square: number, by: Colour): boolean =>
  new Board({ ...parseFen(), b }).attackedSquare(square, colourOf(by));

export const insufficient = (b: string[]): boolean =>
  new Board({ ...parseFen(), b }).insufficient();

export const evaluate = (s: ChessPosition): number => new Board(s).evaluate();

/** Returns the move in standard algebraic notation ("Nf3"); `s` is the position before the move. */
export function san(s: ChessPosition, m: ChessMove, all = legal(s)): string {
  return nameOf(m, all) + checkMark(make(s, m));
}

function nameOf({ from, to, p, cap, promo, flag }: ChessMove, all: ChessMove[]): string {
  if (flag === 'O-O' || flag === 'O-O-O') return flag;
  const target = (cap ? 'x' : '') + sqName(to);
  const square = sqName(from);
  if (p.toLowerCase() === 'p') {
    return (cap ? square[0] : '') + target + (promo ? `=${promo.toUpperCase()}` : '');
  }
  const rivals = all.filter(other => other.p === p && other.to === to && other.from !== from);
  return (
    p.toUpperCase() +
    disambiguate(
      square,
      rivals.map(rival => sqName(rival.from)),
    ) +
    target
  );
}

/**
 * Returns the shortest text that distinguishes this square from its rivals: nothing if there are
 * none, else the file, the rank or both.
 */
function disambiguate(square: string, rivals: string[]): string {
  if (rivals.length === 0) return '';
  if (rivals.every(rival => rival[0] !== square[0])) return square[0];
  if (rivals.every(rival => rival[1] !== square[1])) return square[1];
  return square;
}

function checkMark(s: ChessPosition): string {
  if (!inCheck(s)) return '';
  return legal(s).length > 0 ? '+' : '#';
}

export type End = '' | 'mate' | 'stalemate' | 'material' | 'fifty' | 'repeat';

export function status(
  s: ChessPosition,
  seen: Record<string, number> = {},
): { end: End; moves: ChessMove[] } {
  const moves = legal(s);
  const end = (): End => {
    if (moves.length === 0) return inCheck(s) ? 'mate' : 'stalemate';
    if (insufficient(s.b)) return 'material';
    if (isQuiet(s)) return 'fifty';
    return (seen[posKey(s)] ?? 0) >= 3 ? 'repeat' : '';
  };
  return { end: end(), moves };
}
