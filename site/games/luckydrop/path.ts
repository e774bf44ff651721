import { type Rnd, randomInt, shuffle } from '../../../logic/base/chance.ts';
import { BUCKETS, LANDING, PEGS, type Point, START } from './board.ts';

/** Returns the index of the value closest to x; of two equally close values, the first. */
function nearest(values: number[], x: number): number {
  const far = values.map(value => Math.abs(value - x));
  return far.indexOf(Math.min(...far));
}

/**
 * Returns a random path between the pegs that ends in the given bucket. The game's rules have
 * already chosen the bucket; the random path only makes each fall look different.
 */
export function ballPath(bucket: number, rnd: Rnd = Math.random): Point[] {
  const end = nearest(PEGS[6].x, BUCKETS[bucket]);
  const [low, high] = [Math.max(0, end - 4), Math.min(4, end)];
  let peg = low + randomInt(high - low + 1, rnd);
  const rights = end - peg;
  const steps = shuffle(
    [0, 1, 2, 3].map(step => (step < rights ? 1 : 0)),
    rnd,
  );
  const walked = [peg, ...steps.map(step => (peg += step))];

  const third = PEGS[2].x[walked[0]];
  const side = third === START.x ? randomInt(2, rnd) : Number(third > START.x);
  const first = PEGS[0].x[side];
  const second = PEGS[1].x[nearest(PEGS[1].x, (first + third) / 2)];
  const xs = [first, second, ...walked.map((peg, i) => PEGS[i + 2].x[peg])];
  return [
    START,
    ...xs.map((x, row) => ({ x, y: PEGS[row].y })),
    { x: BUCKETS[bucket] + (2 * rnd() - 1) * 15, y: LANDING },
  ];
}
