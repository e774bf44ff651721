import { type Rnd, randomInt } from '../../base/chance.ts';
import {
  ADJ,
  blocked,
  doStep,
  freedom,
  MILLS,
  type Position,
  phaseOf,
  type Step,
  steps,
  takeable,
  tooFew,
  total,
} from './board.ts';

// The computer's search is limited by a number of positions, never by time, so that it finds the
// same move on every machine.

const INFINITE = 1e9;
const WON = 100_000;
const STUCK = 90_000;
/** Value of holding each point: the more neighbours it has, the better. */
const POINT_VALUES = ADJ.map(({ length }) => [0, 0, 0, 1, 3][length]);

interface Level {
  /** Maximum number of positions to examine in the deepest search pass. */
  nodes: number;
  depth: number;
  /** Moves whose score is at most this far below the best count as equally good. */
  margin: number;
}
type Scored = { move: FullMove; score: number }[];
const LEVELS: Level[] = [
  { nodes: 4000, depth: 2, margin: 40 },
  { nodes: 30_000, depth: 4, margin: 3 },
  { nodes: 90_000, depth: 6, margin: 3 },
];
const HINT = LEVELS[2];
const TAKE_NODES = 4000;

/** A move and the point of the piece that it captures, or −1 if it captures nothing. */
export interface FullMove {
  m: Step;
  take: number;
}

/** Rates a position for seat `p`. Both players must still have enough pieces to play on. */
function evaluate(s: Position, p: number): number {
  const { b } = s;
  const o = 1 - p;
  let value = 120 * (total(s, p) - total(s, o));
  for (const [x, y, z] of MILLS) {
    const own = +(b[x] === p) + +(b[y] === p) + +(b[z] === p);
    const other = +(b[x] === o) + +(b[y] === o) + +(b[z] === o);
    if (own === 3) value += 18;
    else if (other === 3) value -= 18;
    else if (own === 2 && other === 0) value += 14;
    else if (other === 2 && own === 0) value -= 14;
  }
  if (phaseOf(s, o) === 'move') {
    const ways = freedom(b, o);
    if (ways === 0) return STUCK;
    value -= 4 * ways;
  }
  if (phaseOf(s, p) === 'move') {
    const ways = freedom(b, p);
    if (ways === 0) return -STUCK;
    value += 4 * ways;
  }
  for (let point = 0; point < 24; point++) {
    if (b[point] === p) value += POINT_VALUES[point];
    else if (b[point] === o) value -= POINT_VALUES[point];
  }
  return value;
}

function undo(s: Position, p: number, { from, to }: Step): void {
  s.b[to] = -1;
  if (from < 0) s.hand[p]++;
  else s.b[from] = p;
}

/**
 * Returns all legal moves. A move that completes a mill is listed once for each piece that it could
 * capture.
 */
function fullMoves(s: Position, p: number): FullMove[] {
  const list: FullMove[] = [];
  for (const m of steps(s, p)) {
    if (doStep(s, p, m)) for (const take of takeable(s.b, 1 - p)) list.push({ m, take });
    else list.push({ m, take: -1 });
    undo(s, p, m);
  }
  return list;
}

interface Budget {
  left: number;
}
const isExhausted = (budget: Budget): boolean => budget.left < 0;

/**
 * Returns the value of a position for seat `p`, which is to move, searching `depth` moves ahead
 * (alpha-beta).
 */
function search(s: Position, p: number, depth: number, a: number, b: number, budget: Budget) {
  budget.left--;
  const o = 1 - p;
  if (tooFew(s, o)) return WON + depth;
  if (tooFew(s, p)) return -WON - depth;
  if (depth === 0 || isExhausted(budget)) return evaluate(s, p);
  const moves = fullMoves(s, p);
  if (moves.length === 0) return -STUCK - depth;

  let best = -INFINITE;
  let alpha = a;
  // Search captures first, because they cause the most alpha-beta cut-offs.
  for (const takes of [true, false]) {
    for (const move of moves) {
      if (move.take >= 0 !== takes) continue;
      best = Math.max(best, scoreMove(s, p, move, depth - 1, -b, -alpha, budget));
      alpha = Math.max(alpha, best);
      if (alpha >= b || isExhausted(budget)) return best;
    }
  }
  return best;
}

/** Returns the value of a move for the seat that makes it. */
function scoreMove(
  s: Position,
  p: number,
  { m, take }: FullMove,
  depth: number,
  a: number,
  b: number,
  budget: Budget,
): number {
  doStep(s, p, m);
  if (take >= 0) s.b[take] = -1;
  const value = -search(s, 1 - p, depth, a, b, budget);
  if (take >= 0) s.b[take] = 1 - p;
  undo(s, p, m);
  return value;
}

const copy = ({ b, hand }: Position): Position => ({ b: [...b], hand: [...hand] });

/**
 * Chooses the computer's move and the piece that it captures. Levels go from 1 to 3, the strongest.
 */
export function botPick(
  position: Position,
  p: number,
  rnd: Rnd = Math.random,
  level = 2,
): FullMove | null {
  const play = LEVELS[Math.min(3, Math.max(1, level)) - 1];
  return pick(deepen(position, p, play), play.margin, rnd);
}

/** Suggests a move to a player who asks for a hint. If a move wins at once, suggests that one. */
export function advise(position: Position, p: number, rnd: Rnd = Math.random): FullMove | null {
  const scored = deepen(position, p, HINT, true);
  const wins = scored.filter(({ move }) => winsNow(position, p, move));
  const decided = Math.abs(scored[0]?.score) >= STUCK;
  return pick(wins.length > 0 ? wins : scored, decided ? 0 : HINT.margin, rnd);
}

function winsNow(position: Position, p: number, { m, take }: FullMove): boolean {
  const s = copy(position);
  doStep(s, p, m);
  if (take >= 0) s.b[take] = -1;
  return tooFew(s, 1 - p) || blocked(s, 1 - p);
}

/**
 * Rates all moves in several passes, each searching one move deeper, and returns them best first.
 * If the budget runs out during a pass, that pass only counts if it has rated all moves. With
 * `completeOnly`, it never counts, because the last rating may be inaccurate.
 */
function deepen(
  position: Position,
  p: number,
  { nodes, depth }: Level,
  completeOnly = false,
): Scored {
  const s = copy(position);
  let scored: Scored = fullMoves(s, p).map(move => ({ move, score: 0 }));
  for (let d = 1; d <= depth; d++) {
    const budget = { left: Math.ceil(nodes / depth) * d };
    const deeper: Scored = [];
    for (const { move } of scored) {
      deeper.push({ move, score: scoreMove(s, p, move, d - 1, -INFINITE, INFINITE, budget) });
      if (isExhausted(budget)) break;
    }
    // Ignore a pass that rated only some of the moves, because it would favour them.
    if (deeper.length < scored.length || (completeOnly && isExhausted(budget))) break;
    scored = deeper.sort((x, y) => y.score - x.score);
  }
  return scored;
}

function pick(scored: Scored, margin: number, rnd: Rnd): FullMove | null {
  const near = scored.filter(({ score }) => score >= scored[0].score - margin);
  return near[randomInt(near.length, rnd)]?.move ?? null;
}

/** Chooses the piece to capture after completing a mill. */
export function botPickTake(position: Position, p: number, rnd?: Rnd): number {
  const s = copy(position);
  const o = 1 - p;
  let best = Number.NEGATIVE_INFINITY;
  let picked = -1;
  for (const point of takeable(s.b, o)) {
    s.b[point] = -1;
    const worth = -search(s, o, 2, -INFINITE, INFINITE, { left: TAKE_NODES }) + (rnd ? rnd() : 0);
    s.b[point] = o;
    if (worth <= best) continue;
    best = worth;
    picked = point;
  }
  return picked;
}
