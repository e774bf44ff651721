import { expect, test } from 'vitest';
import { seeded } from '../../../tests/kit/chance.ts';
import { freeRun, planFlight, plannedPosition, RUNS_ON, wheelAt } from './ball.ts';

const TURN = 2 * Math.PI;

test.each([
  [4000, 7600, false],
  [0, 7600, false],
  [7000, 8600, false],
  [4000, 7600, true],
])(
  'roulette: a number known after %i ms is reached at %i ms without a jump (wheel halts: %s)',
  (at, lands, halts) => {
    const manner = { ...RUNS_ON, halts };
    for (let seed = 1; seed <= 200; seed++) {
      const rnd = seeded(seed);
      const index = Math.floor(rnd() * 37);
      const { angle, speed } = freeRun(at);
      const wheel = { angle: rnd() * TURN, speed: rnd() * 2.2 };
      const plan = planFlight({
        index,
        pockets: 37,
        at,
        ball: { angle, speed },
        wheel,
        manner,
        rnd,
      });
      expect(plan.landsAt).toBe(lands);

      let last = plannedPosition(plan, at);
      expect(last.angle).toBeCloseTo(angle);
      let leap = 0;
      for (let ms = at + 4; ms <= lands; ms += 4) {
        const position = plannedPosition(plan, ms);
        // A jump by a whole turn counts, too: the browser's animation would run through all angles
        // between.
        leap = Math.max(
          leap,
          Math.abs(position.angle - last.angle) * position.radius,
          Math.abs(position.radius - last.radius),
        );
        last = position;
      }
      // Within 4 ms the ball must move by less than its own width.
      expect(leap).toBeLessThan(25);
      const end = plannedPosition(plan, lands);
      const pocket = wheelAt(plan, lands) + (index * TURN) / 37;
      expect(Math.cos(end.angle - pocket)).toBeCloseTo(1);
      const still = wheelAt(plan, lands) - wheelAt(plan, lands - 20);
      expect(still < 1e-4).toBe(halts);
    }
  },
);
