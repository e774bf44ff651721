import type { ChessPosition } from './position.ts';
import { squareValue, VAL } from './values.ts';

// A fast board for generating and searching moves: flat arrays of numbers, on which moves are made
// and undone in place. It has 10 × 12 cells, so that every step off the edge lands on a wall.

export const WHITE = 8;
export const BLACK = 16;
const WALL = 32;
const PAWN = 1;
const KNIGHT = 2;
const BISHOP = 3;
const ROOK = 4;
const QUEEN = 5;
const KING = 6;
const KIND = 7;
const LETTERS = ' pnbrqk';

const cell = (square: number): number => ((square >> 3) + 2) * 10 + (square % 8) + 1;
const CELLS = Int8Array.from({ length: 64 }, (_, square) => cell(square));
const squareOf = (at: number): number => (Math.floor(at / 10) - 2) * 8 + (at % 10) - 1;
const rowOf = Int8Array.from({ length: 120 }, (_, at) => Math.floor(at / 10) - 2);

const codeOf = (letter: string): number => {
  const kind = LETTERS.indexOf(letter.toLowerCase());
  return kind <= 0 ? 0 : kind | (letter < 'a' ? WHITE : BLACK);
};
const letterOf = (piece: number): string => {
  const letter = LETTERS[piece & KIND];
  return piece & WHITE ? letter.toUpperCase() : letter;
};

const KNIGHT_STEPS = [-21, -19, -12, -8, 8, 12, 19, 21];
const DIAGONALS = [-11, -9, 9, 11];
const LINES = [-10, 10, -1, 1];
const ALL_ROUND = [...DIAGONALS, ...LINES];
const KING_STEPS = [-11, -10, -9, -1, 1, 9, 10, 11];
const RAYS = [[], [], [], DIAGONALS, LINES, ALL_ROUND];

// Castling rights as bits. `KEEPS` masks the rights that remain after a move from or to a cell.
const RIGHTS = ['K', 'Q', 'k', 'q'];
const KEEPS = new Int8Array(120).fill(15);
for (const [square, lost] of [
  [60, 3],
  [4, 12],
  [63, 1],
  [56, 2],
  [7, 4],
  [0, 8],
]) {
  KEEPS[cell(square)] = 15 & ~lost;
}

// A move is packed into one number: source cell, target cell, promotion piece and kind of special
// move.
const DOUBLE = 1 << 17;
const PASSING = 2 << 17;
const CASTLING = 3 << 17;
const SPECIAL = 3 << 17;
const fromOf = (move: number): number => move & 127;
const toOf = (move: number): number => (move >> 7) & 127;
const promoOf = (move: number): number => (move >> 14) & KIND;

const WORTH = [...LETTERS].map(letter => VAL[letter] ?? 0);

// Value of each piece on each cell, positive for White. The king has two tables, because its value
// depends on how many pieces are left.
const PIECE_VALUE = new Int16Array(32 * 120);
const KING_EARLY = new Int16Array(32 * 120);
const KING_LATE = new Int16Array(32 * 120);
for (let square = 0; square < 64; square++) {
  for (let kind = PAWN; kind <= KING; kind++) {
    for (const [colour, row, sign] of [
      [WHITE, square >> 3, 1],
      [BLACK, 7 - (square >> 3), -1],
    ]) {
      const entry = (kind | colour) * 120 + cell(square);
      const value = (table: string) => sign * squareValue(table, row, square % 8);
      if (kind === KING) {
        KING_EARLY[entry] = value('k');
        KING_LATE[entry] = value('late');
      } else {
        PIECE_VALUE[entry] = sign * WORTH[kind] + value(LETTERS[kind]);
      }
    }
  }
}
const ENDGAME_FORCE = 1300;

export interface FoundMove {
  from: number;
  to: number;
  p: string;
  cap: string;
  promo?: string;
  flag?: '2' | 'ep' | 'O-O' | 'O-O-O';
}

export class Board {
  /**
   * Moves of all positions on the current search path: each position's moves follow those of its
   * parent.
   */
  readonly moves = new Int32Array(4096);
  private readonly scores = new Int16Array(4096);
  private readonly cells = new Uint8Array(120).fill(WALL);
  private readonly kings = new Uint8Array(BLACK + 1);
  private readonly past = new Int32Array(256);
  private depth = 0;
  us: number;
  private rights: number;
  private ep: number;
  half: number;
  private score = 0;
  /** Total value of all pieces except pawns and kings. */
  private force = 0;
  /** Number of pawns, rooks and queens. Any one of them is enough to make checkmate possible. */
  private strong = 0;

  constructor(s: ChessPosition) {
    this.us = s.turn === 'w' ? WHITE : BLACK;
    this.rights = RIGHTS.reduce(
      (bits, right, i) => bits | (s.cast.includes(right) ? 1 << i : 0),
      0,
    );
    this.ep = s.ep < 0 ? 0 : cell(s.ep);
    this.half = s.half;
    for (let square = 0; square < 64; square++) {
      const piece = codeOf(s.b[square]);
      this.cells[CELLS[square]] = 0;
      if (piece) this.put(piece, CELLS[square]);
    }
  }

  /** Returns the piece letter of each of the 64 squares, or '' where the square is empty. */
  letters(): string[] {
    return Array.from(CELLS, at => (this.cells[at] ? letterOf(this.cells[at]) : ''));
  }

  /** Returns the en passant square (the one that a pawn has just passed over), or −1. */
  enPassantSquare(): number {
    return this.ep ? squareOf(this.ep) : -1;
  }

  hasCastlingRight(right: string): boolean {
    return (this.rights & (1 << RIGHTS.indexOf(right))) !== 0;
  }

  unpackMove(move: number): FoundMove {
    const from = fromOf(move);
    const to = toOf(move);
    const special = move & SPECIAL;
    const captured = special === PASSING ? PAWN | this.them() : this.cells[to];
    const found: FoundMove = {
      from: squareOf(from),
      to: squareOf(to),
      p: letterOf(this.cells[from]),
      cap: captured ? letterOf(captured) : '',
    };
    if (promoOf(move)) found.promo = LETTERS[promoOf(move)];
    if (special === DOUBLE) found.flag = '2';
    else if (special === PASSING) found.flag = 'ep';
    else if (special === CASTLING) found.flag = to > from ? 'O-O' : 'O-O-O';
    return found;
  }

  /** Converts a move that `unpackMove` returned back into its packed number. */
  packMove({ from, to, promo, flag }: FoundMove): number {
    const special = flag === '2' ? DOUBLE : flag === 'ep' ? PASSING : flag ? CASTLING : 0;
    const kind = promo ? LETTERS.indexOf(promo) : 0;
    return cell(from) | (cell(to) << 7) | (kind << 14) | special;
  }

  them(): number {
    return this.us ^ (WHITE | BLACK);
  }

  check(colour = this.us): boolean {
    const king = this.kings[colour];
    return king !== 0 && this.attacked(king, colour ^ (WHITE | BLACK));
  }

  attackedSquare(square: number, by: number): boolean {
    return this.attacked(cell(square), by);
  }

  private attacked(at: number, by: number): boolean {
    const { cells } = this;
    const behind = by === WHITE ? 10 : -10;
    if (cells[at + behind - 1] === (by | PAWN) || cells[at + behind + 1] === (by | PAWN))
      return true;
    for (let i = 0; i < 8; i++) {
      if (cells[at + KNIGHT_STEPS[i]] === (by | KNIGHT)) return true;
    }
    for (let i = 0; i < 8; i++) {
      const step = ALL_ROUND[i];
      let to = at + step;
      if (cells[to] === (by | KING)) return true;
      while (cells[to] === 0) to += step;
      const piece = cells[to];
      if (piece & by && (piece === (by | QUEEN) || piece === (by | (i < 4 ? BISHOP : ROOK)))) {
        return true;
      }
    }
    return false;
  }

  /**
   * Writes all moves into `moves` from index `end` on and returns the new end. Includes moves that
   * leave the own king in check.
   */
  generate(end: number, capturesOnly = false): number {
    for (let square = 0; square < 64; square++) {
      if (this.cells[CELLS[square]] & this.us) end = this.from(CELLS[square], end, capturesOnly);
    }
    return end;
  }

  /** Returns whether the side to move has a legal move. */
  canMove(start: number): boolean {
    for (let square = 0; square < 64; square++) {
      if (!(this.cells[CELLS[square]] & this.us)) continue;
      const end = this.from(CELLS[square], start, false);
      for (let i = start; i < end; i++) {
        const legal = this.play(this.moves[i]);
        this.undo(this.moves[i]);
        if (legal) return true;
      }
    }
    return false;
  }

  private from(from: number, end: number, capturesOnly: boolean): number {
    const { cells, moves } = this;
    const them = this.them();
    const kind = cells[from] & KIND;
    if (kind === PAWN) return this.pawn(from, end, capturesOnly);

    if (kind === KNIGHT || kind === KING) {
      const steps = kind === KNIGHT ? KNIGHT_STEPS : KING_STEPS;
      for (let i = 0; i < 8; i++) {
        const to = from + steps[i];
        if (cells[to] & them || (!capturesOnly && cells[to] === 0)) moves[end++] = from | (to << 7);
      }
      return kind === KING && !capturesOnly ? this.castling(from, end) : end;
    }

    const rays = RAYS[kind];
    for (let i = 0; i < rays.length; i++) {
      const step = rays[i];
      let to = from + step;
      for (; cells[to] === 0; to += step) {
        if (!capturesOnly) moves[end++] = from | (to << 7);
      }
      if (cells[to] & them) moves[end++] = from | (to << 7);
    }
    return end;
  }

  private pawn(from: number, end: number, capturesOnly: boolean): number {
    const { cells, moves } = this;
    const white = this.us === WHITE;
    const forward = white ? -10 : 10;
    const last = rowOf[from + forward] === (white ? 0 : 7);
    const to = from + forward;
    if (cells[to] === 0 && (last || !capturesOnly)) {
      end = this.step(from, to, last, end);
      const start = rowOf[from] === (white ? 6 : 1);
      if (start && !capturesOnly && cells[to + forward] === 0) {
        moves[end++] = from | ((to + forward) << 7) | DOUBLE;
      }
    }
    for (let side = to - 1; side <= to + 1; side += 2) {
      if (cells[side] & this.them()) end = this.step(from, side, last, end);
      else if (side === this.ep && cells[side] === 0) moves[end++] = from | (side << 7) | PASSING;
    }
    return end;
  }

  private step(from: number, to: number, last: boolean, end: number): number {
    const move = from | (to << 7);
    if (!last) {
      this.moves[end++] = move;
      return end;
    }
    for (let kind = QUEEN; kind >= KNIGHT; kind--) this.moves[end++] = move | (kind << 14);
    return end;
  }

  private castling(king: number, end: number): number {
    const { cells, moves, us } = this;
    const them = this.them();
    const rights = us === WHITE ? this.rights : this.rights >> 2;
    if (!(rights & 3) || king !== cell(us === WHITE ? 60 : 4) || this.attacked(king, them)) {
      return end;
    }
    const free = (at: number) => cells[at] === 0 && !this.attacked(at, them);
    const rook = us | ROOK;
    if (rights & 1 && cells[king + 3] === rook && free(king + 1) && free(king + 2)) {
      moves[end++] = king | ((king + 2) << 7) | CASTLING;
    }
    const long = cells[king - 4] === rook && cells[king - 3] === 0;
    if (rights & 2 && long && free(king - 1) && free(king - 2)) {
      moves[end++] = king | ((king - 2) << 7) | CASTLING;
    }
    return end;
  }

  /** Makes a move and returns whether it was legal. `undo` must take back illegal moves, too. */
  play(move: number): boolean {
    const { cells, past, us } = this;
    const from = fromOf(move);
    const to = toOf(move);
    const special = move & SPECIAL;
    const piece = cells[from];
    const captured = cells[to];

    past[this.depth++] = captured;
    past[this.depth++] = this.rights;
    past[this.depth++] = this.ep;
    past[this.depth++] = this.half;

    this.half++;
    if (captured) this.take(captured, to);
    this.take(piece, from);
    this.put(promoOf(move) ? promoOf(move) | us : piece, to);
    if (special === PASSING) this.take(PAWN | this.them(), to + (us === WHITE ? 10 : -10));
    if (special === CASTLING) this.castleRook(to);
    if (captured || (piece & KIND) === PAWN) this.half = 0;
    this.ep = special === DOUBLE ? (from + to) >> 1 : 0;
    this.rights &= KEEPS[from] & KEEPS[to];
    this.us = this.them();
    return !this.check(us);
  }

  undo(move: number): void {
    const { past } = this;
    const from = fromOf(move);
    const to = toOf(move);
    const special = move & SPECIAL;
    this.us = this.them();
    this.half = past[--this.depth];
    this.ep = past[--this.depth];
    this.rights = past[--this.depth];
    const captured = past[--this.depth];

    const piece = promoOf(move) ? PAWN | this.us : this.cells[to];
    this.take(this.cells[to], to);
    this.put(piece, from);
    if (captured) this.put(captured, to);
    if (special === PASSING) this.put(PAWN | this.them(), to + (this.us === WHITE ? 10 : -10));
    if (special === CASTLING) this.uncastleRook(to);
  }

  private castleRook(king: number): void {
    const [corner, beside] = rookPath(king);
    this.take(this.us | ROOK, corner);
    this.put(this.us | ROOK, beside);
  }

  private uncastleRook(king: number): void {
    const [corner, beside] = rookPath(king);
    this.take(this.us | ROOK, beside);
    this.put(this.us | ROOK, corner);
  }

  private put(piece: number, at: number): void {
    this.cells[at] = piece;
    this.count(piece, at, 1);
    if ((piece & KIND) === KING) this.kings[piece & ~KIND] = at;
  }

  private take(piece: number, at: number): void {
    this.cells[at] = 0;
    this.count(piece, at, -1);
  }

  private count(piece: number, at: number, sign: number): void {
    const kind = piece & KIND;
    this.score += sign * PIECE_VALUE[piece * 120 + at];
    if (kind !== PAWN) this.force += sign * WORTH[kind];
    if (kind === PAWN || kind === ROOK || kind === QUEEN) this.strong += sign;
  }

  /**
   * Returns the value of the position in hundredths of a pawn, positive if the side to move is
   * ahead.
   */
  evaluate(): number {
    const king = this.force <= ENDGAME_FORCE ? KING_LATE : KING_EARLY;
    const white = king[(WHITE | KING) * 120 + this.kings[WHITE]];
    const black = king[(BLACK | KING) * 120 + this.kings[BLACK]];
    const score = this.score + white + black;
    return this.us === WHITE ? score : -score;
  }

  /** Returns whether neither side has enough material left to checkmate. */
  insufficient(): boolean {
    if (this.strong) return false;
    const left = Array.from(CELLS).filter(at => this.cells[at] && (this.cells[at] & KIND) !== KING);
    if (left.length <= 1) return true;
    const shade = (at: number) => (rowOf[at] + at) % 2;
    return left.every(at => (this.cells[at] & KIND) === BISHOP && shade(at) === shade(left[0]));
  }

  /**
   * Rates a move for the search order: captures first, best of all a valuable piece taken by a
   * cheap one.
   */
  order(move: number): number {
    const captured = this.captured(move);
    const queen = promoOf(move) === QUEEN ? WORTH[QUEEN] : 0;
    if (!captured) return queen;
    return 1000 + 10 * WORTH[captured] - WORTH[this.cells[fromOf(move)] & KIND] / 10 + queen;
  }

  /**
   * Sorts the moves from `start` to `end` by `order`, keeping the order of equal ones, and returns
   * `end`.
   */
  sortMoves(start: number, end: number): number {
    const { moves, scores } = this;
    for (let i = start; i < end; i++) {
      const move = moves[i];
      const score = this.order(move);
      let at = i;
      for (; at > start && scores[at - 1] < score; at--) {
        moves[at] = moves[at - 1];
        scores[at] = scores[at - 1];
      }
      moves[at] = move;
      scores[at] = score;
    }
    return end;
  }

  /**
   * Returns the value of the captured piece minus that of the capturing one, or −1 if the move
   * captures nothing.
   */
  gain(move: number): number {
    const captured = this.captured(move);
    return captured ? WORTH[captured] - WORTH[this.cells[fromOf(move)] & KIND] : -1;
  }

  private captured(move: number): number {
    return (move & SPECIAL) === PASSING ? PAWN : this.cells[toOf(move)] & KIND;
  }
}

const rookPath = (king: number): [corner: number, beside: number] =>
  king % 10 === 7 ? [king + 1, king - 1] : [king - 2, king + 1];
