/*
 * Checks the rules by calling them directly on a seeded table, mostly without moving a ball, so
 * that the expected scores can be worked out by hand. Each test starts from a freshly launched
 * ball and uses small helpers to spell words, fell targets or lose the ball. Whatever depends on a
 * timer needs simulation steps in between, since timers only count down there. The table's event
 * list shows what the rules announced.
 */
import { expect, test } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { DT, launch, step } from './physics.ts';
import { drain, hitBumper, hitTarget, newGame, rampDone, rollOver, saucer } from './rules.ts';
import { newTable, type PinballEvent, type Playing, type Word } from './table.ts';

/** Creates a game whose first ball has just been launched. */
function begun(): Playing {
  const table = newTable(seeded(1));
  newGame(table, 50, 'g');
  launch(table);
  table.ev = [];
  return table as Playing;
}

const seen = (table: Playing, t: PinballEvent['t']) => table.ev.filter(each => each.t === t);
const times = (n: number, run: () => void) => Array.from({ length: n }, run);

/** Lets game time pass without any balls on the table, then puts them back. */
function pass(table: Playing, seconds: number): void {
  const { balls_ } = table.S;
  table.S.balls_ = [];
  // The extra step makes up for rounding when `dt` is subtracted again and again: 0.9 seconds take
  // 432 steps, and one more ensures that the timer has run out.
  for (let i = 0; i < Math.ceil(seconds / DT) + 1; i++) step(table, DT);
  // A timer may have put a new ball in the lane meanwhile, which the old list mustn't replace.
  if (table.S.balls_.length === 0) table.S.balls_ = balls_;
}

const spell = (table: Playing, word: Word) => {
  for (const letter of table.letters[word]) rollOver(table, word, letter);
};
const fell = (table: Playing) => {
  for (const target of table.targets) hitTarget(table, target);
};
/** Drains the ball. The ball saver brings it back only if `saved` is true. */
function lose(table: Playing, saved = false): void {
  // The launch may have started the ball saver, which would bring the ball back.
  if (!saved) table.S.save = 0;
  drain(table, table.S.balls_[0]);
}

test('hitting all targets pays more each time, raises them again and completes the mission only once', () => {
  const table = begun();
  const paid = [];
  for (let i = 0; i < 6; i++) {
    const { score } = table.S;
    fell(table);
    // Seven targets at 5000 each make 35,000. The rest is the pay for the whole set: in the first
    // round 10,000 plus 150,000 for the mission.
    paid.push(table.S.score - score - 35_000);
    expect(table.targets.every(({ down }) => down)).toBe(true);
    pass(table, 0.9);
    expect(table.targets.some(({ down }) => down)).toBe(false);
  }
  expect(paid).toEqual([160_000, 25_000, 50_000, 100_000, 250_000, 250_000]);
  expect(seen(table, 'route')).toHaveLength(6);
});

test('BONUS raises the multiplier up to 10; EXTRA gives one extra ball, then points', () => {
  const table = begun();
  times(6, () => spell(table, 'BONUS'));
  expect(seen(table, 'bonusWord').map(each => 'mult' in each && each.mult)).toEqual([
    2, 3, 5, 10, 10, 10,
  ]);
  // Each round pays 12,500 for five letters and 50,000 for the word; the mission adds 75,000 once,
  // which makes 450,000.
  expect(table.S.score).toBe(6 * (5 * 2500 + 50_000) + 75_000);
  expect(table.letters.BONUS.some(({ lit }) => lit)).toBe(false);

  table.S.score = 0;
  spell(table, 'EXTRA');
  expect(table.S).toMatchObject({ score: 12_500, extra: 1 });
  spell(table, 'EXTRA');
  expect(table.S).toMatchObject({ score: 125_000, extra: 1 });
  const [letter] = table.letters.EXTRA;
  // The first pass lights the letter for 2500, the second finds it lit and pays 500.
  times(2, () => rollOver(table, 'EXTRA', letter));
  expect(table.S.score).toBe(128_000);
});

test('the third ramp doubles all points for 20 seconds, except those of its own mission', () => {
  const table = begun();
  rampDone(table, 'L');
  lose(table, true);
  expect(table.S).toMatchObject({ phase: 'plunger', ball: 1, rampsBall: 1 });
  launch(table);
  expect(table.S.save).toBe(0); // each ball is saved only once
  times(2, () => rampDone(table, 'R'));
  // Three ramps at 25,000 and the mission's 50,000 make 125,000, because cruise mode starts only
  // after they are added.
  expect(table.S).toMatchObject({ score: 125_000, cruise: 20 });

  table.S.jackpot = true;
  rampDone(table, 'R');
  expect(table.S.score).toBe(2_125_000);
  expect(seen(table, 'jackpot')).toEqual([{ t: 'jackpot', ramp: 'R', points: 2_000_000 }]);
  for (let i = 0; i < 60; i++) hitBumper(table, table.bumpers[0]);
  // Cruise mode doubles both the 60 hits at 1000 and the 100,000 of the mission that the last hit
  // completes.
  expect(table.S.score).toBe(2_125_000 + 120_000 + 200_000);

  pass(table, 20);
  expect(seen(table, 'cruiseOver')).toHaveLength(1);
  times(3, () => rampDone(table, 'L'));
  expect(table.S.cruise).toBe(0); // cruise mode comes only once per game
});

test('three captured balls start a multiball, which lasts until one ball is left', () => {
  const table = begun();
  times(3, () => saucer(table));
  const { S } = table;
  expect(S).toMatchObject({ multiball: true, jackpot: true, saucerLit: 0, save: 10 });
  expect(S.score).toBe(250_000);
  // The long hold keeps this ball out of play while the timers at 0.4 and 1.1 seconds add the
  // other two.
  Object.assign(S.balls_[0], { x: 470, y: 356, vx: 0, vy: 0, hold: 9, lane: false });
  for (let i = 0; i < 1.2 / DT; i++) step(table, DT);
  expect(S.balls_).toHaveLength(3);
  saucer(table);
  expect(S).toMatchObject({ saucerLit: 0, score: 300_000 });

  drain(table, S.balls_[1]);
  expect(S.multiball).toBe(true);
  // The list has closed up, so the same index now means the other added ball.
  drain(table, S.balls_[1]);
  expect(S).toMatchObject({ multiball: false, jackpot: false, phase: 'play' });
  drain(table, S.balls_[0]);
  expect(S).toMatchObject({ phase: 'plunger', ball: 1, saveUsed: true });
  times(3, () => saucer(table));
  expect(S.score).toBe(450_000); // the multiball mission pays only once
});

test('each ball ends with its bonus; an extra ball keeps the multiplier and captures, the next ball loses them', () => {
  const table = begun();
  const { S } = table;
  times(2, () => spell(table, 'BONUS'));
  spell(table, 'EXTRA');
  saucer(table);
  for (let i = 0; i < 25; i++) hitBumper(table, table.bumpers[0]);
  hitTarget(table, table.targets[0]);
  rampDone(table, 'L');
  // The bonus must stay undoubled, and cruise mode must end with the ball.
  S.cruise = 5;
  const { score } = S;
  lose(table);
  // The bonus counts 15 letters (1000 each), a target (2000), a ramp (5000) and two times ten
  // bumper hits (1000 each).
  expect(seen(table, 'bonus')).toEqual([{ t: 'bonus', base: 24_000, mult: 3 }]);
  expect(S).toMatchObject({ phase: 'bonus', score: score + 72_000, cruise: 0 });
  expect(table.targets[0].down).toBe(true);

  pass(table, 2.5);
  expect(S).toMatchObject({ phase: 'plunger', ball: 1, extra: 0, mult: 2, saucerLit: 1 });
  launch(table);
  expect(S.save).toBe(8);
  lose(table);
  pass(table, 2.5);
  expect(S).toMatchObject({ phase: 'plunger', ball: 2, mult: 0, saucerLit: 0 });

  for (const ball of [2, 3]) {
    expect(S.ball).toBe(ball);
    launch(table);
    lose(table);
    table.keys.L = true;
    pass(table, 2.5);
  }
  // The later balls scored nothing, so their bonuses are 0 and only the first 72,000 was added.
  expect(S).toMatchObject({ phase: 'over', score: score + 72_000 });
  expect(table.keys.L).toBe(false);
  expect(table.ev.at(-1)).toEqual({ t: 'over' });

  newGame(table, 50, 'h');
  expect(table.S).toMatchObject({ gid: 'h', score: 0, ball: 1 });
  expect(table.targets[0].down).toBe(false);
});

test('a new game cancels the timers of the previous one', () => {
  const table = begun();
  fell(table);
  newGame(table, 50, 'h');
  hitTarget(table, table.targets[2]);
  // One second is longer than the 0.9 after which the old timer would have raised the target.
  pass(table, 1);
  expect(table.targets[2].down).toBe(true);
});
