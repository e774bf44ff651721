/*
 * Keeps the score and decides how a game proceeds, by changing the game state and adding events
 * for the page. The physics reports hits, rollovers, finished ramps, captures and lost balls to
 * the exported functions. Points from play go through one function that applies cruise doubling,
 * while the end-of-ball bonus bypasses it. Delayed effects wait in the game's timer list, which
 * the physics counts down. A lost ball leads through the saver or the bonus pause to the next
 * ball, an extra ball or the end of the game.
 */
import { patch } from '../base/patch.ts';
import { LANE, LIGHTS, type Point, point, type Side, type Sling } from './field.ts';
import {
  type Ball,
  type Bumper,
  type Letter,
  type MissionId,
  mkBall,
  type Playing,
  type Table,
  type Target,
  type Word,
} from './table.ts';

// The rules of pinball: points, missions, bonuses and extra balls, and what happens when a ball is
// lost. The score is never converted into credits.

/** Bonus multipliers: each time the word BONUS is completed, the next one applies. */
export const BONUS_MULTIPLIERS = [1, 2, 3, 5, 10];
/** Points for hitting all targets, which rise each time until the last value. */
export const TARGET_POINTS = [10_000, 25_000, 50_000, 100_000, 250_000];

/**
 * Extra balls don't count towards this limit, because they leave `S.ball` unchanged.
 */
export const BALLS = 3;
/**
 * Bumper hits needed over the whole game; unlike the bonus statistics, this count carries on from
 * ball to ball.
 */
const DINER_HITS = 60;
/**
 * Ramps needed with one ball; a ball returned by the saver keeps its count.
 */
const CRUISE_RAMPS = 3;
const CRUISE_SECONDS = 20;
const CAPTURES = 3;

interface Mission {
  id: MissionId;
  name: string;
  text: string;
  points: number;
  /** Position of the mission's light on the playfield. */
  at: Point;
}

const mode = (id: MissionId, name: string, points: number, text: string): Mission => ({
  id,
  name,
  text,
  points,
  at: point(LIGHTS.missions.at[id]),
});

/** The missions in the order in which the page lists them. Each counts only once per game. */
export const MODES: readonly Mission[] = [
  mode(
    'cruise',
    'CRUISE MODE',
    50_000,
    `${CRUISE_RAMPS} rampe într-o bilă: ${CRUISE_SECONDS} de secunde cu punctaj dublu`,
  ),
  mode('eagle', 'EAGLE BONUS', 75_000, 'Aprinde literele B-O-N-U-S'),
  mode('multi', 'MULTIBALL', 100_000, `Trimite bila de ${CAPTURES} ori în gaura MULTIBALL`),
  mode('route', 'ROUTE 66 BONUS', 150_000, 'Doboară toate țintele R-O-U-T-E-6-6'),
  mode('diner', 'DINER BONUS', 100_000, `Lovește ciupercile de ${DINER_HITS} de ori`),
];

/**
 * Returns a fresh object each time, because the counters are changed in place.
 */
const noStats = () => ({ bump: 0, target: 0, ramp: 0, roll: 0 });

/**
 * Replaces the game state. The old timers go with it, so they can't reach into the new game.
 * Targets and letters belong to the table instead and must be reset separately.
 */
export function newGame(table: Table, stake: number, gid: string): void {
  table.S = {
    gid,
    stake,
    score: 0,
    ball: 1,
    balls: BALLS,
    extra: 0,
    phase: 'plunger',
    balls_: [],
    pull: 0,
    mult: 0,
    rIdx: 0,
    saucerLit: 0,
    multiball: false,
    jackpot: false,
    save: 0,
    saveUsed: false,
    cruise: 0,
    rampsBall: 0,
    bumpHits: 0,
    done: new Set(),
    stats: noStats(),
    extraGiven: false,
    timers: [],
  };
  for (const target of table.targets) target.down = false;
  for (const letter of [...table.letters.BONUS, ...table.letters.EXTRA]) letter.lit = false;
  newBallInLane(table as Playing, false);
  table.ev.push({ t: 'ball', ball: 1 });
}

/** Adds points to the score, doubled in cruise mode, and returns how many were added. */
function add({ S, ev }: Playing, points: number, label?: string): number {
  const given = S.cruise > 0 ? 2 * points : points;
  S.score += given;
  if (label) ev.push({ t: 'scored', label, points: given });
  return given;
}

/** Runs a function after this many seconds of game time, unless a new game has begun by then. */
const later = ({ S }: Playing, left: number, run: (table: Playing) => void): void =>
  void S.timers.push({ left, run });

/**
 * Pays a mission the first time its goal is met and ignores later calls, so callers needn't check.
 * Cruise mode doubles these points, too. `quiet` leaves out the event for a caller that sends its
 * own.
 */
function mission(table: Playing, id: MissionId, quiet = false): void {
  const { S, ev } = table;
  if (S.done.has(id)) return;
  S.done.add(id);
  add(table, MODES.find(each => each.id === id)!.points);
  if (!quiet) ev.push({ t: 'mission', id });
}

export function hitSling(table: Playing, id: Sling): void {
  add(table, 110);
  table.ev.push({ t: 'sling', id });
}

export function hitBumper(table: Playing, bumper: Bumper): void {
  const { S, ev } = table;
  bumper.flash = 0.16;
  S.stats.bump++;
  S.bumpHits++;
  add(table, 1000);
  ev.push({ t: 'bumper' });
  // This is called at every hit from the 60th on; the set of completed missions keeps it from
  // paying again.
  if (S.bumpHits >= DINER_HITS) mission(table, 'diner');
}

export function hitTarget(table: Playing, target: Target): void {
  const { S, ev, targets } = table;
  target.down = true;
  target.flash = 0.4;
  S.stats.target++;
  add(table, 5000, target.letter);
  ev.push({ t: 'target' });
  if (targets.some(({ down }) => !down)) return;

  // `add` runs before the push, so the `scored` event comes first and `points` is the amount after
  // doubling.
  ev.push({ t: 'route', points: add(table, TARGET_POINTS[S.rIdx], 'ROUTE 66') });
  // The index stops at 4, so the fifth and all later rounds pay 250,000.
  S.rIdx = Math.min(S.rIdx + 1, TARGET_POINTS.length - 1);
  mission(table, 'route');
  // Until then all targets stay down, and the physics ignores targets that are down.
  later(table, 0.9, () => {
    for (const each of targets) patch(each, { down: false, flash: 0.5 });
  });
}

export function rollOver(table: Playing, word: Word, letter: Letter): void {
  const { S, ev, letters } = table;
  // Passing a lit letter counts as well, so it also raises the end-of-ball bonus.
  S.stats.roll++;
  if (letter.lit) {
    add(table, 500);
    return;
  }
  letter.lit = true;
  letter.flash = 0.6;
  add(table, 2500, letter.letter);
  ev.push({ t: 'letter' });
  if (letters[word].some(({ lit }) => !lit)) return;

  // Turning the letters off lets the word be spelled again.
  for (const each of letters[word]) patch(each, { lit: false, flash: 0.8 });
  if (word === 'BONUS') completeBonus(table);
  else completeExtra(table);
}

function completeBonus(table: Playing): void {
  const { S, ev } = table;
  S.mult = Math.min(S.mult + 1, BONUS_MULTIPLIERS.length - 1);
  add(table, 50_000);
  ev.push({ t: 'bonusWord', mult: BONUS_MULTIPLIERS[S.mult] });
  mission(table, 'eagle');
}

/**
 * Gives an extra ball the first time in a game and points after that; only a new game resets
 * `extraGiven`.
 */
function completeExtra(table: Playing): void {
  const { S, ev } = table;
  const ball = !S.extraGiven;
  if (ball) {
    S.extra++;
    S.extraGiven = true;
  } else add(table, 100_000);
  ev.push({ t: 'extraWord', ball });
}

export function rampDone(table: Playing, ramp: Side): void {
  const { S, ev } = table;
  S.stats.ramp++;
  S.rampsBall++;
  if (S.jackpot)
    ev.push({ t: 'jackpot', ramp, points: add(table, ramp === 'L' ? 500_000 : 1_000_000) });
  else add(table, 25_000, ramp === 'L' ? 'RAMPA STÂNGĂ' : 'RAMPA DREAPTĂ');

  // The ramp count goes on rising past three, so it is the set of completed missions that limits
  // cruise mode to once per game.
  if (S.rampsBall < CRUISE_RAMPS || S.cruise > 0 || S.done.has('cruise')) return;
  mission(table, 'cruise'); // first, because cruise mode would double its points
  S.cruise = CRUISE_SECONDS;
  ev.push({ t: 'cruise' });
}

export function saucer(table: Playing): void {
  const { S, ev } = table;
  add(table, 50_000, 'DINER');
  // During a multiball, a capture pays but doesn't count towards the next one.
  if (S.multiball) return;
  S.saucerLit++;
  ev.push({ t: 'saucer', lit: S.saucerLit });
  if (S.saucerLit < CAPTURES) return;
  S.saucerLit = 0;
  startMultiball(table);
}

function startMultiball(table: Playing): void {
  const { S, ev } = table;
  S.multiball = true;
  S.jackpot = true;
  S.save = 10;
  mission(table, 'multi', true);
  ev.push({ t: 'multiball' });
  later(table, 0.4, () => launchExtraBall(table, 0));
  later(table, 1.1, () => launchExtraBall(table, 60));
}

/** Launches an additional ball from `above` pixels above the plunger. */
function launchExtraBall({ S, ev, rnd }: Playing, above: number): void {
  if (S.phase === 'over') return;
  const ball = mkBall(LANE.x, LANE.y - above, 0, -(2500 + 400 * rnd()));
  // With this flag, the physics relaunches the ball if it falls back without ever leaving the
  // lane.
  ball.lane = true;
  S.balls_.push(ball);
  ev.push({ t: 'serve' });
}

/**
 * Removes a lost ball and decides what follows. The ball must be in the list, because an index of
 * −1 would make `splice` remove the last one. While other balls remain, the saver isn't used up; a
 * multiball ends when one is left.
 */
export function drain(table: Playing, ball: Ball): void {
  const { S, ev } = table;
  S.balls_.splice(S.balls_.indexOf(ball), 1);
  if (S.balls_.length > 0) {
    if (!S.multiball || S.balls_.length > 1) return;
    S.multiball = false;
    S.jackpot = false;
    ev.push({ t: 'multiballOver' });
  } else if (S.save > 0) {
    S.save = 0;
    // Keeps `launch` from starting the saver again for the same ball.
    S.saveUsed = true;
    newBallInLane(table, true);
    ev.push({ t: 'saved' });
  } else {
    S.multiball = false;
    S.jackpot = false;
    // No `cruiseOver` event follows, because the physics sends it only when the time itself runs
    // down.
    S.cruise = 0;
    ev.push({ t: 'drain' });
    endOfBall(table);
  }
}

/**
 * Puts a single ball on the plunger and returns to the phase in which `launch` works. A saved ball
 * is still the same ball, so it keeps its ramp count and its used saver; otherwise both start
 * afresh.
 */
function newBallInLane({ S }: Playing, saved: boolean): void {
  const ball = mkBall(LANE.x, LANE.y);
  ball.lane = true;
  S.balls_ = [ball];
  S.phase = 'plunger';
  S.pull = 0;
  if (saved) return;
  S.rampsBall = 0;
  S.saveUsed = false;
}

function endOfBall(table: Playing): void {
  const { S, ev } = table;
  const { bump, target, ramp, roll } = S.stats;
  // Only full tens of bumper hits count: 15 letters, one target, one ramp and 25 hits give 15,000
  // + 2000 + 5000 + 2000 = 24,000.
  const base = 1000 * roll + 2000 * target + 5000 * ramp + 1000 * Math.floor(bump / 10);
  const mult = BONUS_MULTIPLIERS[S.mult];
  S.phase = 'bonus';
  S.score += base * mult;
  S.stats = noStats();
  ev.push({ t: 'bonus', base, mult });
  later(table, 2.5, nextBall);
}

/**
 * Runs when the bonus pause is over. Extra balls come first, even after the third ball, and keep
 * the multiplier and captures; a regular next ball loses both.
 */
function nextBall(table: Playing): void {
  const { S, ev, keys } = table;
  if (S.extra > 0) {
    S.extra--;
    newBallInLane(table, false);
    ev.push({ t: 'extraBall' });
  } else if (S.ball >= S.balls) {
    S.phase = 'over';
    // A key held at this moment could otherwise still count as held in the next game.
    patch(keys, { L: false, R: false, P: false });
    ev.push({ t: 'over' });
  } else {
    S.ball++;
    S.mult = 0;
    S.saucerLit = 0;
    newBallInLane(table, false);
    ev.push({ t: 'ball', ball: S.ball });
  }
}
