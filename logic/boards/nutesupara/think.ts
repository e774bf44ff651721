import type { Rnd } from '../../base/chance.ts';
import { abs, type Move, moves, type Position, START, TRACK } from './board.ts';

/** How many pieces of others could come to a cell of the track with the next throw. */
function danger(s: Position, seat: number, spot: number): number {
  if (spot < 0) return 0;
  let sum = 0;
  for (const [other, pieces] of s.pcs.entries()) {
    if (other === seat) continue;
    const colour = s.col[other];
    for (const at of pieces) {
      if (at < 0) {
        if (spot === START[colour]) sum += 0.5;
        continue;
      }
      if (at >= TRACK) continue;
      const away = (spot - abs(colour, at) + TRACK) % TRACK;
      // One that reaches its home first turns off.
      if (away >= 1 && away <= 6 && at + away < TRACK) sum++;
    }
  }
  return sum;
}

function score(s: Position, seat: number, { from, to, cap }: Move): number {
  const colour = s.col[seat];
  let worth = 0;
  if (cap.length > 0) {
    // Sending back one that has come far hurts more.
    const lost = cap.map(({ seat: other, piece }) => Math.max(0, s.pcs[other][piece]));
    worth += 60 + 0.6 * lost.reduce((sum, way) => sum + way, 0);
  }
  if (from < 0) worth += 45;
  if (to >= TRACK && from < TRACK) worth += 40;
  if (to >= TRACK) worth += 2 * (to - TRACK);
  worth += 14 * (danger(s, seat, abs(colour, from)) - danger(s, seat, abs(colour, to)));
  worth += 0.25 * to;
  // The start is wanted for those who still wait.
  if (from === 0 && s.pcs[seat].includes(-1)) worth += 8;
  return worth;
}

/** The computer's move; the random source makes it less predictable among near-equal ones. */
export function botPick(s: Position, seat: number, die: number, rnd?: Rnd): Move | null {
  let best = Number.NEGATIVE_INFINITY;
  let picked: Move | null = null;
  for (const move of moves(s, seat, die)) {
    const worth = score(s, seat, move) + (rnd ? 2 * rnd() : 0);
    if (worth <= best) continue;
    best = worth;
    picked = move;
  }
  return picked;
}
