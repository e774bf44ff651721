import { expect, test } from 'vitest';
import { seeded } from '../../../tests/kit/chance.ts';
import { BUCKETS, PEGS } from './board.ts';
import { ballPath } from './path.ts';

test.each(BUCKETS.map((x, bucket) => [bucket, x]))(
  'Plinko: every path to bucket %i leads from peg to peg and ends above the bucket',
  (bucket, x) => {
    const rnd = seeded(bucket);
    const ways = new Set<string>();
    for (let i = 0; i < 200; i++) {
      const [, ...way] = ballPath(bucket, rnd);
      const end = way.pop()!;
      expect(Math.abs(end.x - x)).toBeLessThanOrEqual(15);
      const pegs = way.map((point, row) => PEGS[row].x.indexOf(point.x));
      expect(pegs).not.toContain(-1);
      // From the third row down, a ball falls to the next peg on the left or right, never further.
      for (let row = 3; row < 7; row++) expect([0, 1]).toContain(pegs[row] - pegs[row - 1]);
      ways.add(pegs.join());
    }
    // Below the third row, only one path leads to each of the outermost buckets.
    expect(ways.size).toBeGreaterThanOrEqual(bucket % 5 === 0 ? 1 : 4);
  },
);
