import { type Rnd, randomInt } from '../../base/chance.ts';
import { Board } from './board.ts';
import { type ChessPosition, isQuiet } from './position.ts';
import { type ChessMove, legalOn } from './rules.ts';

// The computer player has ten levels. The two lowest mostly move at random; the others search
// `depth` half-moves ahead and then follow captures until the position is quiet.

const INFINITE = 1_000_000_000;
const MATE = 100_000;
const QUIET_DEPTH = 4;

interface Level {
  depth: number;
  /** Maximum number of positions to examine in the deepest search pass. */
  budget: number;
  /** Moves whose rating is less than this below the best count as equally good. */
  margin: number;
  /** Probability of deliberately playing a weaker move. */
  slip: number;
}

const level = (depth: number, budget: number, margin: number, slip: number): Level => ({
  depth,
  budget,
  margin,
  slip,
});

/** Probabilities that levels 1 and 2 simply play a random legal move. */
const RANDOM_MOVE_CHANCES = [0.75, 0.35];
const LEVELS = [
  level(1, 2_000, 160, 0.3),
  level(2, 4_000, 90, 0.18),
  level(2, 6_000, 50, 0.1),
  level(3, 20_000, 30, 0.06),
  level(3, 40_000, 15, 0.03),
  level(4, 80_000, 8, 0.01),
  level(4, 140_000, 4, 0),
  level(5, 180_000, 1, 0),
];

export const TOP_LEVEL = RANDOM_MOVE_CHANCES.length + LEVELS.length;

/**
 * Search settings for hints: like level 7, but without deliberate mistakes or a limit on the number
 * of positions.
 */
const HINT_LEVEL = level(3, INFINITE, 15, 0);

/**
 * One search pass: positions examined so far, the allowed number, and whether that was exceeded.
 */
interface Pass {
  nodes: number;
  budget: number;
  out: boolean;
}

/** Returns the computer's move at the given level (1 to 10), or null if there is no legal move. */
export function botMoveLv(
  s: ChessPosition,
  wanted?: unknown,
  rnd: Rnd = Math.random,
): ChessMove | null {
  const board = new Board(s);
  const moves = legalOn(board);
  if (moves.length === 0) return null;
  const lv = Math.min(TOP_LEVEL, Math.max(1, Math.round(Number(wanted)) || 1));
  return board.unpackMove(
    lv > RANDOM_MOVE_CHANCES.length
      ? think(board, moves, LEVELS[lv - RANDOM_MOVE_CHANCES.length - 1], rnd)
      : rnd() < RANDOM_MOVE_CHANCES[lv - 1]
        ? moves[randomInt(moves.length, rnd)]
        : captureOrRandom(board, moves, rnd),
  );
}

/**
 * Returns the computer's move for a level on the old scale. Level 0 plays at random but prefers
 * good captures; levels 1, 2 and 3 are the present levels 4, 7 and 9.
 */
export function botMove(s: ChessPosition, old = 2, rnd: Rnd = Math.random): ChessMove | null {
  if (old !== 0) return botMoveLv(s, fromOldLevel(old), rnd);
  const board = new Board(s);
  const moves = legalOn(board);
  return moves.length === 0 ? null : board.unpackMove(captureOrRandom(board, moves, rnd));
}

/**
 * Suggests a move to a player who asks for a hint. If it finds a forced mate, suggests the fastest.
 */
export function advise(s: ChessPosition, rnd: Rnd = Math.random): ChessMove | null {
  const board = new Board(s);
  const moves = legalOn(board);
  if (moves.length === 0) return null;
  const ranked = deepen(board, rank(board, moves), HINT_LEVEL);
  const decided = Math.abs(ranked[0].value) > MATE / 2;
  return board.unpackMove(pick(near(ranked, decided ? 1 : HINT_LEVEL.margin), rnd));
}

export const fromOldLevel = (old: number): number => (old === 2 ? 7 : old >= 3 ? 9 : 4);

interface Ranked {
  move: number;
  value: number;
}

const rank = (board: Board, moves: number[]): Ranked[] =>
  moves.map(move => ({ move, value: board.order(move) })).sort(byValue);
const byValue = (a: Ranked, b: Ranked): number => b.value - a.value;
/** Returns the moves rated less than `margin` below the best. */
const near = (ranked: Ranked[], margin: number): Ranked[] =>
  ranked.filter(({ value }) => value > ranked[0].value - margin);
const pick = (moves: Ranked[], rnd: Rnd): number => moves[randomInt(moves.length, rnd)].move;

/**
 * Picks a random capture that wins at least as much as it risks; without such a capture, any move.
 */
function captureOrRandom(board: Board, moves: number[], rnd: Rnd): number {
  const ranked = rank(board, moves);
  const good = ranked.filter(({ move }) => board.gain(move) >= 0);
  return pick(good.length > 0 ? good : ranked, rnd);
}

function think(board: Board, moves: number[], play: Level, rnd: Rnd): number {
  const ranked = deepen(board, rank(board, moves), play);
  if (play.slip > 0 && rnd() < play.slip && ranked.length > 2) {
    const weaker = ranked
      .slice(1, Math.max(2, Math.ceil(ranked.length / 2)))
      .filter(({ value }) => value > -MATE / 2);
    if (weaker.length > 0) return pick(weaker, rnd);
  }
  return pick(near(ranked, play.margin), rnd);
}

/**
 * Searches one half-move deeper in each pass, trying the moves in the order that the previous pass
 * found.
 */
function deepen(board: Board, ranked: Ranked[], { depth, budget, margin }: Level): Ranked[] {
  for (let d = 1; d <= depth; d++) {
    // The first pass has no limit, so that every move gets a rating.
    const nodes = d === 1 ? INFINITE : Math.ceil((budget * d) / depth);
    const pass: Pass = { nodes: 0, budget: nodes, out: false };
    const valued: Ranked[] = [];
    let alpha = -INFINITE;
    for (const { move } of ranked) {
      if (pass.out) return ranked;
      board.play(move);
      // Moves more than `margin` below the best are only played as deliberate mistakes, so they
      // need no exact value.
      const value = -search(board, pass, d - 1, -INFINITE, margin - alpha, 1, 0);
      board.undo(move);
      valued.push({ move, value });
      alpha = Math.max(alpha, value);
    }
    ranked = valued.sort(byValue);
  }
  return ranked;
}

/**
 * Returns the value of the position for the side to move. Its moves are written to `board.moves`
 * from `start` on.
 */
function search(
  board: Board,
  pass: Pass,
  depth: number,
  alpha: number,
  beta: number,
  ply: number,
  start: number,
): number {
  if (++pass.nodes > pass.budget) pass.out = true;
  const lost = ply - MATE;
  const drawn = isQuiet(board) || board.insufficient();
  if (drawn || depth <= 0 || pass.out) {
    if (!board.canMove(start)) return board.check() ? lost : 0;
    return drawn ? 0 : quiescence(board, pass, alpha, beta, QUIET_DEPTH, start);
  }

  const end = board.sortMoves(start, board.generate(start));
  let best = -INFINITE;
  for (let i = start; i < end; i++) {
    const move = board.moves[i];
    const value = board.play(move)
      ? -search(board, pass, depth - 1, -beta, -alpha, ply + 1, end)
      : -INFINITE;
    board.undo(move);
    if (value > best) best = value;
    if (best > alpha) alpha = best;
    if (alpha >= beta || (pass.out && best > -INFINITE)) break;
  }
  if (best > -INFINITE) return best;
  return board.check() ? lost : 0;
}

/**
 * Follows captures until the position is quiet, but at most `depth` half-moves. Returns the value
 * for the side to move.
 */
function quiescence(
  board: Board,
  pass: Pass,
  alpha: number,
  beta: number,
  depth: number,
  start: number,
): number {
  pass.nodes++;
  const standing = board.evaluate();
  if (standing >= beta) return beta;
  if (standing > alpha) alpha = standing;
  if (depth <= 0 || pass.nodes > pass.budget) return alpha;

  const end = board.sortMoves(start, board.generate(start, true));
  for (let i = start; i < end; i++) {
    const move = board.moves[i];
    const value = board.play(move)
      ? -quiescence(board, pass, -beta, -alpha, depth - 1, end)
      : -INFINITE;
    board.undo(move);
    if (value >= beta) return beta;
    if (value > alpha) alpha = value;
  }
  return alpha;
}
