import { expect, test } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { LANE, type Point, R, RAMPS, SAUCER, WALLS } from './field.ts';
import { closest, DT, launch, step, tipOf } from './physics.ts';
import { newGame } from './rules.ts';
import { type Ball, mkBall, newTable, type Playing } from './table.ts';

/** Creates a game in progress with only this ball on the table. */
function withBall(ball: Ball, seed = 1): Playing {
  const table = newTable(seeded(seed));
  newGame(table, 50, 'g');
  const playing = table as Playing;
  playing.S.phase = 'play';
  playing.S.balls_ = [ball];
  table.ev = [];
  return playing;
}

const seen = (table: Playing): string[] => table.ev.map(({ t }) => t);

function run(table: Playing, seconds: number): void {
  for (let i = 0; i < Math.round(seconds / DT); i++) step(table, DT);
}

test.each([
  [0, 2075],
  [0.5, 2450],
  [1, 3200],
])('a plunger pulled back to %d launches the ball at speed %d', (pull, speed) => {
  const table = withBall(mkBall(LANE.x, LANE.y));
  launch(table);
  expect(table.S.balls_[0].vy).toBe(0); // only a ball on the plunger can be launched
  newGame(table, 50, 'g');
  run(table, 0.1);
  expect(table.S.balls_[0]).toMatchObject({ ...LANE, vy: 0 });
  table.S.pull = pull;
  launch(table);
  expect(table.S.balls_[0].vy).toBeCloseTo(-speed);
  expect(table.S).toMatchObject({ phase: 'play', pull: 0, save: 8 });
});

test('a flipper throws the ball only while it moves, and harder near its tip', () => {
  const thrown = (x: number, held: boolean): number => {
    const table = withBall(mkBall(x, 0));
    const [flipper] = table.FL;
    if (held) flipper.a = flipper.up;
    const [ball] = table.S.balls_;
    const at = closest({ x, y: 1300 }, { x: flipper.px, y: flipper.py }, tipOf(flipper));
    ball.y = at.y - R - 25;
    table.keys.L = true;
    let best = 0;
    for (let i = 0; i < 40; i++) {
      step(table, DT);
      best = Math.max(best, -ball.vy);
    }
    return best;
  };
  expect(thrown(320, true)).toBeLessThan(100);
  expect(thrown(260, false)).toBeGreaterThan(800);
  expect(thrown(340, false)).toBeGreaterThan(thrown(260, false) + 400);
});

/** Creates a table on which a ball hits the middle of this wall at a right angle. */
function against(id: string, speed: number): Playing {
  const { a, b } = WALLS.find(each => each.id === id)!;
  const long = Math.hypot(b.x - a.x, b.y - a.y);
  const n: Point = { x: (b.y - a.y) / long, y: -(b.x - a.x) / long };
  const side = n.y > 0 ? -1 : 1; // the ball comes from above
  const reach = (R - 0.5) * side;
  const ball = mkBall((a.x + b.x) / 2 + n.x * reach, (a.y + b.y) / 2 + n.y * reach);
  ball.vx = -n.x * speed * side;
  ball.vy = -n.y * speed * side;
  return withBall(ball);
}

test.each(['slingL', 'slingR'])('%s kicks only balls that hit it fast enough', id => {
  const soft = against(id, 110);
  step(soft, DT);
  expect(seen(soft)).toEqual([]);
  const hard = against(id, 200);
  step(hard, DT);
  expect(hard.ev).toEqual([{ t: 'sling', id }]);
  const { vx, vy } = hard.S.balls_[0];
  expect(Math.hypot(vx, vy)).toBeCloseTo(820 + 0.6 * 200, -1);
});

test('bumpers push slow balls away; a hard hit drops a target, which then lets the ball through', () => {
  const onBumper = withBall(mkBall(470 + 30 + R - 1, 412));
  step(onBumper, DT);
  expect(onBumper.S.balls_[0].vx).toBeCloseTo(1150, -1);
  expect(onBumper.S).toMatchObject({ score: 1000, bumpHits: 1 });

  const below = (speed: number) => withBall(mkBall(468, 607 + 22 + R - 0.5, 0, -speed));
  const soft = below(150);
  step(soft, DT);
  expect(soft.targets[3].down).toBe(false);
  expect(soft.S.balls_[0].vy).toBeGreaterThan(0);
  const hard = below(700);
  step(hard, DT);
  expect(hard.targets[3].down).toBe(true);
  expect(hard.S.score).toBe(5000);
  hard.S.balls_ = [mkBall(468, 607 + 22 + R - 0.5, 0, -700)];
  run(hard, 0.05);
  expect(hard.S.balls_[0].y).toBeLessThan(625);

  const within = withBall(mkBall(468, 610));
  step(within, DT);
  expect(within.S.balls_[0]).toMatchObject({ x: 468, y: expect.closeTo(610 + R, 0) });
});

test('a ramp carries a fast ball to its end and scores there, but ignores a slow one', () => {
  // Gravity slows the ball before its speed is checked, which makes this one just too slow for the
  // ramp.
  const slow = withBall(mkBall(207, 600, 0, -480 - 2150 * DT + 0.01));
  step(slow, DT);
  expect(slow.S.balls_[0].ride).toBeNull();
  const fast = withBall(mkBall(207, 600, 0, -600));
  step(fast, DT);
  expect(fast.S.balls_[0].ride).toMatchObject({ k: 'L', speed: 1500 });
  run(fast, 0.62);
  expect(fast.S.score).toBe(0);
  run(fast, 0.02);
  expect(fast.S.balls_[0]).toMatchObject({ ride: null, vx: 40 });
  expect(fast.S.score).toBe(25_000);
});

test('walls, ramps and flippers have their known positions', () => {
  expect(WALLS).toHaveLength(50);
  expect([RAMPS.L.long, RAMPS.R.long].map(Math.round)).toEqual([940, 904]);
  expect(newTable(seeded(1)).FL.map(tipOf)).toEqual([
    { x: expect.closeTo(379.3, 1), y: expect.closeTo(1409.3, 1) },
    { x: expect.closeTo(545.7, 1), y: expect.closeTo(1409.3, 1) },
  ]);
});

test('the saucer holds a ball, throws it out sideways and then ignores it for a while', () => {
  const flying = withBall(mkBall(SAUCER.x, SAUCER.y, 1510));
  step(flying, DT);
  expect(seen(flying)).toEqual([]);

  const table = withBall(mkBall(SAUCER.x - 5, SAUCER.y, 300));
  const [ball] = table.S.balls_;
  run(table, 1);
  expect(ball).toMatchObject({ x: SAUCER.x, y: SAUCER.y, vx: 0 });
  run(table, 0.11);
  expect(Math.abs(ball.vx)).toBeGreaterThan(600);
  Object.assign(ball, { x: SAUCER.x, y: SAUCER.y, vx: 0, vy: 0 });
  step(table, DT);
  expect(table.S.saucerLit).toBe(1);

  const many = withBall(mkBall(SAUCER.x, SAUCER.y));
  many.S.balls_.push(mkBall(300, 900));
  many.S.multiball = true;
  step(many, DT);
  expect(many.S.score).toBe(0);
});

test.each([
  ['rolled back into it', { lane: false, y: LANE.y - 3, vy: 500 }],
  ['never got out of it', { lane: true }],
])('the launch lane relaunches a ball that %s', (_, state) => {
  const table = withBall(Object.assign(mkBall(LANE.x, LANE.y), state));
  const [ball] = table.S.balls_;
  for (let i = 0; i < 35; i++) step(table, DT);
  expect(ball.vy).toBeGreaterThan(-60);
  step(table, DT);
  expect(ball.vy).toBe(-2600);
  run(table, 1.5);
  expect(ball.lane).toBe(false);
  expect(table.S.phase).toBe('play');
});

test('colliding balls exchange their speed, but a ball on a ramp collides with none', () => {
  const table = withBall(mkBall(400, 800, 500));
  const other = mkBall(400 + 2 * R, 800);
  table.S.balls_.push(other);
  step(table, DT);
  expect(other.vx).toBeCloseTo(500);
  expect(table.S.balls_[0].vx).toBeCloseTo(0);

  const riding = withBall(mkBall(207, 595, 0, -600));
  step(riding, DT);
  const still = mkBall(riding.S.balls_[0].x, riding.S.balls_[0].y + 5);
  riding.S.balls_.push(still);
  step(riding, DT);
  expect(still.x).toBeCloseTo(207, 0);
});

test('every multiball ends, and balls leave the table only through the drain', () => {
  const onTable = ({ x, y }: Ball) => x > 20 && x < 936 && y > 190 && y <= 1500;
  for (let seed = 1; seed <= 24; seed++) {
    const table = withBall(mkBall(SAUCER.x, SAUCER.y), seed);
    const { S, rnd } = table;
    S.saucerLit = 2;
    let seconds = 0;
    for (; S.phase === 'play' && seconds < 300; seconds += DT) {
      if (rnd() < 0.02) table.keys[rnd() < 0.5 ? 'L' : 'R'] = rnd() < 0.3;
      if (S.balls_.length === 1 && !S.multiball) S.save = 0;
      step(table, DT);
      if (!S.balls_.every(onTable)) expect.fail(JSON.stringify([seed, S.balls_]));
    }
    expect([seed, S.phase]).toEqual([seed, 'bonus']);
  }
});
