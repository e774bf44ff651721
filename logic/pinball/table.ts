import type { Rnd } from '../base/chance.ts';
import {
  BUMPERS,
  FLIPPER,
  LETTERS,
  PIVOTS,
  type Point,
  point,
  type Side,
  type Sling,
  TARGETS,
} from './field.ts';

// The state of a pinball table. Velocities are in pixels per second. Times are in seconds of game
// time, which only advances with each simulation step.

export interface Ball extends Point {
  vx: number;
  vy: number;
  /** While the ball is on a ramp: which one (`k`), the distance covered (`d`) and the speed. */
  ride: { k: Side; d: number; speed: number } | null;
  /** Seconds for which the saucer still holds the ball. */
  hold: number;
  /** Whether the ball is in the launch lane. */
  lane: boolean;
  /**
   * Counts down by 1/60 in each simulation step until the ball is launched automatically; null if
   * no launch is due.
   */
  auto: number | null;
  /** Seconds for which the saucer still ignores the ball after throwing it out. */
  noSaucer: number;
}

export interface Flipper {
  /** −1 for the left flipper, +1 for the right one. */
  side: number;
  px: number;
  py: number;
  len: number;
  /** Radius of the flipper at its pivot; `r2` is the radius at its tip. */
  r1: number;
  r2: number;
  /**
   * Angle of the flipper at rest; `up` is the angle when raised, `a` the current one. An angle is
   * positive if the tip points down.
   */
  rest: number;
  up: number;
  a: number;
  /** Angular velocity during the last step, in radians per second. */
  w: number;
}

export interface Bumper extends Point {
  r: number;
  flash: number;
}

export interface Target extends Point {
  letter: string;
  down: boolean;
  flash: number;
}

export interface Letter extends Point {
  letter: string;
  lit: boolean;
  flash: number;
  /** Seconds for which the letter still ignores balls after one has passed over it. */
  cool: number;
}

export type Word = keyof typeof LETTERS;
export type MissionId = 'cruise' | 'eagle' | 'multi' | 'route' | 'diner';

/** One game of three balls. */
interface Game {
  gid: string;
  stake: number;
  score: number;
  ball: number;
  balls: number;
  /** Extra balls that the player has earned and not yet played. */
  extra: number;
  phase: 'plunger' | 'play' | 'bonus' | 'over';
  balls_: Ball[];
  /** How far the plunger is pulled back, from 0 to 1. */
  pull: number;
  /** Index of the current bonus multiplier in `BONUS_MULTIPLIERS`. */
  mult: number;
  /** Index in `TARGET_POINTS` of the points for hitting all targets the next time. */
  rIdx: number;
  /** Number of balls captured so far towards the next multiball. */
  saucerLit: number;
  multiball: boolean;
  /** Whether the ramps pay jackpots at the moment. */
  jackpot: boolean;
  /** Seconds for which the ball saver still returns a lost ball. */
  save: number;
  saveUsed: boolean;
  /** Seconds for which all points still count double (cruise mode). */
  cruise: number;
  rampsBall: number;
  bumpHits: number;
  done: Set<MissionId>;
  /** Number of hits with the current ball, from which its bonus is calculated. */
  stats: { bump: number; target: number; ramp: number; roll: number };
  extraGiven: boolean;
  timers: { left: number; run: (table: Playing) => void }[];
}

/** What happened on the table. The page shows these events and plays their sounds. */
export type PinballEvent =
  | { t: 'ball'; ball: number }
  | { t: 'extraBall' }
  | { t: 'saved' }
  | { t: 'pull' }
  | { t: 'launch'; power: number }
  /** A ball was launched automatically. */
  | { t: 'serve' }
  | { t: 'scored'; label: string; points: number }
  | { t: 'sling'; id: Sling }
  | { t: 'bumper' }
  | { t: 'target' }
  | { t: 'letter' }
  | { t: 'route'; points: number }
  | { t: 'bonusWord'; mult: number }
  | { t: 'extraWord'; ball: boolean }
  | { t: 'ramp' }
  | { t: 'jackpot'; ramp: Side; points: number }
  | { t: 'cruise' }
  | { t: 'cruiseOver' }
  | { t: 'saucer'; lit: number }
  | { t: 'multiball' }
  | { t: 'multiballOver' }
  | { t: 'mission'; id: MissionId }
  | { t: 'drain' }
  | { t: 'bonus'; base: number; mult: number }
  | { t: 'over' };

export interface Table {
  /** The current game or, after its end, the last one; null before the first game. */
  S: Game | null;
  /**
   * Whether the player is holding the left flipper (L), the right flipper (R) and the plunger (P).
   */
  keys: Record<Side | 'P', boolean>;
  FL: Flipper[];
  bumpers: Bumper[];
  targets: Target[];
  letters: Record<Word, Letter[]>;
  /** New events; the page removes them when it has shown them. */
  ev: PinballEvent[];
  rnd: Rnd;
}

export interface Playing extends Table {
  S: Game;
}

export const isPlaying = (table: Table): table is Playing => table.S !== null;

const wordOf = (word: Word): Letter[] =>
  LETTERS[word].map((at, i) => ({
    ...point(at),
    letter: word[i],
    lit: false,
    flash: 0,
    cool: 0,
  }));

export function newTable(rnd: Rnd): Table {
  const { long: len, thick: r1, tip: r2, rest, up } = FLIPPER;
  return {
    S: null,
    keys: { L: false, R: false, P: false },
    FL: PIVOTS.map(({ side, x: px, y: py }) => ({
      side,
      px,
      py,
      len,
      r1,
      r2,
      rest,
      up,
      a: rest,
      w: 0,
    })),
    bumpers: BUMPERS.map(bumper => ({ ...bumper, flash: 0 })),
    targets: TARGETS.x.map((x, i) => ({
      x,
      y: TARGETS.y,
      letter: TARGETS.word[i],
      down: false,
      flash: 0,
    })),
    letters: { BONUS: wordOf('BONUS'), EXTRA: wordOf('EXTRA') },
    ev: [],
    rnd,
  };
}

export const mkBall = (x: number, y: number, vx = 0, vy = 0): Ball => ({
  x,
  y,
  vx,
  vy,
  ride: null,
  hold: 0,
  lane: false,
  auto: null,
  noSaucer: 0,
});
