import type { CardIndex } from '../base/cards.ts';
import { below, type Rnd } from '../base/chance.ts';
import { fastScore, planDraw } from './rating.ts';

// How often a hand wins, found by playing it out many times against random cards.

const MOST_OPPONENTS = 4;

const clamped = (opponents: number): number => Math.min(MOST_OPPONENTS, Math.max(1, opponents));

const unseen = (...seen: readonly CardIndex[][]): CardIndex[] =>
  Array.from({ length: 52 }, (_, card) => card).filter(card =>
    seen.every(cards => !cards.includes(card)),
  );

/** Puts random cards on the first places; the rest of the deck is not needed. */
function mix(stub: CardIndex[], places: number, rnd: Rnd): void {
  for (let i = 0; i < places; i++) {
    const j = i + below(stub.length - i, rnd);
    const card = stub[i];
    stub[i] = stub[j];
    stub[j] = card;
  }
}

/** What one trial is worth: a win 1, a tie a half, however many share it. */
function outcome(own: number, opponents: number, next: () => number): number {
  let tie = false;
  for (let i = 0; i < opponents; i++) {
    const other = next();
    if (other > own) return 0;
    if (other === own) tie = true;
  }
  return tie ? 0.5 : 1;
}

/** The share of hold'em hands won from here, with two cards and none to five on the board. */
export function equity(
  hole: CardIndex[],
  board: CardIndex[],
  opponents: number,
  iters: number,
  rnd: Rnd,
): number {
  const against = clamped(opponents);
  const stub = unseen(hole, board);
  const open = 5 - board.length;
  const seven = [...hole, ...board, 0, 0, 0, 0, 0].slice(0, 7);
  let won = 0;
  for (let trial = 0; trial < iters; trial++) {
    mix(stub, open + 2 * against, rnd);
    for (let i = 0; i < open; i++) seven[2 + board.length + i] = stub[i];
    seven[0] = hole[0];
    seven[1] = hole[1];
    let next = open;
    won += outcome(fastScore(seven, 7), against, () => {
      seven[0] = stub[next++];
      seven[1] = stub[next++];
      return fastScore(seven, 7);
    });
  }
  return won / iters;
}

/** The same for five-card draw; `disc` are the positions that the player is about to exchange. */
export function drawEquity(
  hand: CardIndex[],
  disc: number[],
  opponents: number,
  iters: number,
  rnd: Rnd,
): number {
  const against = clamped(opponents);
  const stub = unseen(hand);
  const kept = hand.filter((_, place) => !disc.includes(place));
  let won = 0;
  for (let trial = 0; trial < iters; trial++) {
    mix(stub, Math.min(stub.length, disc.length + 10 * against), rnd);
    let next = disc.length;
    won += outcome(fastScore([...kept, ...stub.slice(0, next)], 5), against, () => {
      const dealt = stub.slice(next, next + 5);
      planDraw(dealt).forEach((place, i) => {
        dealt[place] = stub[next + 5 + i];
      });
      next += 10;
      return fastScore(dealt, 5);
    });
  }
  return won / iters;
}
