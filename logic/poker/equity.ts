import type { CardIndex } from '../base/cards.ts';
import { type Rnd, randomInt } from '../base/chance.ts';
import { fastScore, planDraw } from './rating.ts';

// Estimates how often a poker hand wins, by playing it many times against random cards.

const MAX_OPPONENTS = 4;

const clamped = (opponents: number): number => Math.min(MAX_OPPONENTS, Math.max(1, opponents));

const unseen = (...seen: readonly CardIndex[][]): CardIndex[] =>
  Array.from({ length: 52 }, (_, card) => card).filter(card =>
    seen.every(cards => !cards.includes(card)),
  );

/** Shuffles only the first `count` cards, because the rest of the deck isn't used. */
function shuffleFirst(stub: CardIndex[], count: number, rnd: Rnd): void {
  for (let i = 0; i < count; i++) {
    const j = i + randomInt(stub.length - i, rnd);
    const card = stub[i];
    stub[i] = stub[j];
    stub[j] = card;
  }
}

/**
 * Returns the value of one simulated hand: 1 for a win, 0.5 for a tie with any number of players, 0
 * for a loss.
 */
function outcome(own: number, opponents: number, next: () => number): number {
  let tie = false;
  for (let i = 0; i < opponents; i++) {
    const other = next();
    if (other > own) return 0;
    if (other === own) tie = true;
  }
  return tie ? 0.5 : 1;
}

/**
 * Returns the estimated chance to win at Texas Hold'em, with two hole cards and up to five cards on
 * the board.
 */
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
    shuffleFirst(stub, open + 2 * against, rnd);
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

/**
 * Returns the estimated chance to win at five-card draw. `disc` contains the positions of the cards
 * that the player is about to exchange.
 */
export function drawEquity(
  hand: CardIndex[],
  disc: number[],
  opponents: number,
  iters: number,
  rnd: Rnd,
): number {
  const against = clamped(opponents);
  const stub = unseen(hand);
  const kept = hand.filter((_, index) => !disc.includes(index));
  let won = 0;
  for (let trial = 0; trial < iters; trial++) {
    shuffleFirst(stub, Math.min(stub.length, disc.length + 10 * against), rnd);
    let next = disc.length;
    won += outcome(fastScore([...kept, ...stub.slice(0, next)], 5), against, () => {
      const dealt = stub.slice(next, next + 5);
      planDraw(dealt).forEach((index, i) => {
        dealt[index] = stub[next + 5 + i];
      });
      next += 10;
      return fastScore(dealt, 5);
    });
  }
  return won / iters;
}
