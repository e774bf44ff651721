// Squares are numbered from 0 (a8) to 63 (h1), row by row as White sees the board. A piece is its
// English letter, a capital for White; an empty square is an empty string.

export type Colour = 'w' | 'b';

export interface ChessPosition {
  b: string[];
  turn: Colour;
  /** Remaining castling rights, as in FEN: any of the letters KQkq. */
  cast: string;
  /** En passant square (the one that a pawn has just passed over), or −1. */
  ep: number;
  /** Half-moves since the last capture or pawn move. */
  half: number;
  full: number;
}

export const START = 'rnbqkbnr/pppppppp/8/8/8/8/PPPPPPPP/RNBQKBNR w KQkq - 0 1';

const FILES = 'abcdefgh';

export const sqName = (square: number): string => FILES[square % 8] + (8 - (square >> 3));
export const sqOf = (name: string): number => (8 - Number(name[1])) * 8 + FILES.indexOf(name[0]);

export function parseFen(fen?: string): ChessPosition {
  const [placed, turn, cast = '-', ep = '-', half, full] = (fen || START).trim().split(/\s+/);
  const b = [...placed.replaceAll('/', '')].flatMap(sign =>
    sign >= '1' && sign <= '8' ? Array<string>(Number(sign)).fill('') : sign,
  );
  return {
    b,
    turn: turn === 'b' ? 'b' : 'w',
    cast: cast === '-' ? '' : cast,
    ep: ep === '-' ? -1 : sqOf(ep),
    half: Number(half) || 0,
    full: Number(full) || 1,
  };
}

export function toFen({ b, turn, cast, ep, half, full }: ChessPosition): string {
  const rows = Array.from({ length: 8 }, (_, row) =>
    b
      .slice(row * 8, row * 8 + 8)
      .map(piece => piece || ' ')
      .join('')
      .replace(/ +/g, gap => String(gap.length)),
  );
  return [rows.join('/'), turn, cast || '-', ep < 0 ? '-' : sqName(ep), half, full].join(' ');
}

/** The game is a draw after this many moves by each side without a capture or a pawn move. */
export const QUIET_MOVES = 50;
export const isQuiet = ({ half }: { half: number }): boolean => half >= 2 * QUIET_MOVES;

/** Returns a key that identifies the position, for the draw by repetition. */
export const posKey = ({ b, turn, cast, ep }: ChessPosition): string =>
  `${b.join()} ${turn} ${cast} ${ep}`;
