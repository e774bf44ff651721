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

// All that a pinball table is at one moment. Velocities are pixels per second, times are seconds
// of the game, which stands still while nobody steps it.

export interface Ball extends Point {
  vx: number;
  vy: number;
  /** On a ramp: which one, how far along it, how fast. */
  ride: { k: Side; d: number; speed: number } | null;
  /** Time left in the saucer. */
  hold: number;
  /** In the launch lane. */
  lane: boolean;
  /** Countdown until the lane sends it up again by itself. */
  auto: number | null;
  /** The saucer lets it pass for so long. */
  noSaucer: number;
}

export interface Flipper {
  /** −1 left, +1 right. */
  side: number;
  px: number;
  py: number;
  len: number;
  /** Radius at the pivot and at the tip. */
  r1: number;
  r2: number;
  /** Angles from the horizontal towards the middle of the table, downwards. */
  rest: number;
  up: number;
  a: number;
  /** Radians per second over the last step. */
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
  /** It counts no ball for so long. */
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
  /** Extra balls earned and not yet played. */
  extra: number;
  phase: 'plunger' | 'play' | 'bonus' | 'over';
  balls_: Ball[];
  /** How far the plunger is drawn, up to 1. */
  pull: number;
  /** The step of the bonus multiplier. */
  mult: number;
  /** The step of the ladder that all targets pay next. */
  rIdx: number;
  /** Captures towards the next multiball. */
  saucerLit: number;
  multiball: boolean;
  /** The ramps pay jackpots. */
  jackpot: boolean;
  /** A ball lost within this time comes back. */
  save: number;
  saveUsed: boolean;
  /** Points count double for so long. */
  cruise: number;
  rampsBall: number;
  bumpHits: number;
  done: Set<MissionId>;
  /** What the current ball's bonus counts. */
  stats: { bump: number; target: number; ramp: number; roll: number };
  extraGiven: boolean;
  timers: { left: number; run: (table: Playing) => void }[];
}

/** What happened, for whoever shows it. */
export type PinballEvent =
  | { t: 'ball'; ball: number }
  | { t: 'extraBall' }
  | { t: 'saved' }
  | { t: 'pull' }
  | { t: 'launch'; power: number }
  /** The lane sends a ball up by itself. */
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
  /** The game played on it, or the last one; none before the first. */
  S: Game | null;
  /** Which controls are held: the flippers and the plunger. */
  keys: Record<Side | 'P', boolean>;
  FL: Flipper[];
  bumpers: Bumper[];
  targets: Target[];
  letters: Record<Word, Letter[]>;
  /** Whoever shows the table empties it. */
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
