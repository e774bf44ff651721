import type { Rnd } from '../../base/chance.ts';
import { abs, type Move, moves, type Position, START, TRACK } from './board.ts';

/**
 * Rates the danger on a track cell: counts the opposing pieces that could hit a piece there with
 * their next roll. Pieces still in their base count half.
 */
function threatsAt(s: Position, seat: number, trackCell: number): number {
  if (trackCell < 0) return 0;
  let sum = 0;
  for (const [other, pieces] of s.pcs.entries()) {
    if (other === seat) continue;
    const colour = s.col[other];
    for (const at of pieces) {
      if (at < 0) {
        if (trackCell === START[colour]) sum += 0.5;
        continue;
      }
      if (at >= TRACK) continue;
      const away = (trackCell - abs(colour, at) + TRACK) % TRACK;
      // Leaves out pieces that turn into their home column before they reach this cell.
      if (away >= 1 && away <= 6 && at + away < TRACK) sum++;
    }
  }
  return sum;
}

function score(s: Position, seat: number, { from, to, cap }: Move): number {
  const colour = s.col[seat];
  let worth = 0;
  if (cap.length > 0) {
    // Hitting a piece is worth more the further it has come.
    const lost = cap.map(({ seat: other, piece }) => Math.max(0, s.pcs[other][piece]));
    worth += 60 + 0.6 * lost.reduce((sum, way) => sum + way, 0);
  }
  if (from < 0) worth += 45;
  if (to >= TRACK && from < TRACK) worth += 40;
  if (to >= TRACK) worth += 2 * (to - TRACK);
  worth += 14 * (threatsAt(s, seat, abs(colour, from)) - threatsAt(s, seat, abs(colour, to)));
  worth += 0.25 * to;
  // Prefer to clear the start cell while other pieces of this seat still wait in the base.
  if (from === 0 && s.pcs[seat].includes(-1)) worth += 8;
  return worth;
}

/**
 * Chooses the computer's move. `rnd` adds a little noise, so that the choice between near-equal
 * moves varies.
 */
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
