import type { Rnd } from '../../base/chance.ts';
import { type Board, count, distance, HOME, POINTS, pips, type Step, target } from './board.ts';
import { type Dice, sequences } from './plays.ts';

/**
 * Rates the danger for a lone checker: counts the points from which opposing checkers could hit it.
 * Those within 6 pips count twice.
 */
function threat(board: Board, seat: number, point: number): number {
  const other = 1 - seat;
  let sum = board.bar[other] > 0 ? 2 : 0;
  for (let far = 1; far <= 12; far++) {
    const from = target(seat, point, far);
    if (from < 1 || from > POINTS) break;
    if (count(board, other, from) > 0) sum += far <= 6 ? 2 : 1;
  }
  return sum;
}

/**
 * Rates a position for a seat by pips, checkers off and on the bar, held points and exposed lone
 * checkers.
 */
function evaluate(board: Board, seat: number): number {
  const other = 1 - seat;
  let score = pips(board, other) - pips(board, seat);
  score += 12 * board.off[seat] + 18 * (board.bar[other] - board.bar[seat]);
  for (let point = 1; point <= POINTS; point++) {
    const checkers = count(board, seat, point);
    if (checkers === 1) score -= 4 + 3 * threat(board, seat, point);
    else if (checkers > 1) score += distance(seat, point) <= HOME ? 7 : 3;
  }
  return score;
}

/**
 * Chooses the computer's moves. `rnd` adds a little noise, so that the choice between near-equal
 * plays varies.
 */
export function botPick(board: Board, seat: number, dice: Dice, rnd?: Rnd): Step[] {
  let best = Number.NEGATIVE_INFINITY;
  let picked: Step[] = [];
  const known = new Map<Board, number>();
  for (const { moves, state } of sequences(board, seat, dice)) {
    const worth = known.get(state) ?? evaluate(state, seat);
    known.set(state, worth);
    const score = worth + (rnd ? rnd() / 2 : 0);
    if (score <= best) continue;
    best = score;
    picked = moves;
  }
  return picked.map(({ from, to }) => ({ from, to }));
}
