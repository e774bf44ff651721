import type { Rnd } from '../base/chance.ts';
import { numberOf } from '../base/input.ts';
import { type Action, type GameConfig, type Outcome, type Reply, refuse } from '../match/game.ts';
import {
  copyBall,
  type PoolBall,
  type PoolGeometry,
  type ShotEvents,
  type Simulate,
} from './physics.ts';

// What eight-ball and snooker share: how a match begins and ends, and how a shot is played.

export type ShotAction = {
  type: 'shot';
  dx: number;
  dy: number;
  power: number;
  /** Position for the cue ball, if the player may place it before the shot. */
  cx?: number;
  cy?: number;
};

export interface Point {
  x: number;
  y: number;
}

export type Result = { winner: number; reason: string } | { draw: true; reason: string };

/** The latest shot and how the rules judged it. */
export interface ShotRecord extends Aim {
  id: number;
  seat: number;
  /** All balls just before the shot, from which a page can replay it exactly. */
  pre: PoolBall[];
  /** Potted balls in the order in which they dropped, without the cue ball. */
  potted: number[];
  foul: string;
  first: number;
  keep: boolean;
}

/** The state that eight-ball and snooker matches have in common. */
export interface PoolMatch<Last extends ShotRecord, Event> {
  balls: PoolBall[];
  turn: number;
  shots: number;
  shotId: number;
  last: Last | null;
  /** How long the animation of the latest shot takes. */
  animMs: number;
  result: Result | null;
  ev: (Event | { t: 'first'; seat: number })[];
}

// biome-ignore lint/suspicious/noExplicitAny: each game has its own shot and event types
type AnyMatch = PoolMatch<any, any>;

export function opening(rnd: Rnd) {
  const turn = rnd() < 0.5 ? 0 : 1;
  const ev = [{ t: 'first' as const, seat: turn }];
  return { turn, shots: 0, shotId: 0, last: null, animMs: 0, result: null, ev };
}

function over({ result }: AnyMatch): Outcome | null {
  if (!result) return null;
  const { reason } = result;
  return 'draw' in result
    ? { winner: 0, winners: [0, 1], draw: true, mult: 1, reason }
    : { winner: result.winner, mult: 1, reason };
}

/** The parts of the `Game` interface that are the same in eight-ball and snooker. */
export const sharedGame = {
  minSeats: 2,
  slowBot: true,
  current: (g: AnyMatch): number => (g.result ? -1 : g.turn),
  over,
  // The next turn begins while the last shot is still being shown, so the player gets that time in
  // addition.
  turnMs: (g: AnyMatch, cfg: GameConfig): number => (cfg.turnMs ?? 0) + g.animMs,
  showMs: (g: AnyMatch): number => g.animMs,
};

type Aim = Pick<ShotAction, 'dx' | 'dy' | 'power'>;

function readShot(g: AnyMatch, seat: number, action?: Action): Aim | Reply {
  if (g.result) return refuse('Partida s-a terminat.');
  if (seat !== g.turn) return refuse('Nu e rândul tău.');
  if (action?.type !== 'shot') return refuse('Acțiune necunoscută.');
  const dx = numberOf(action.dx);
  const dy = numberOf(action.dy);
  const power = numberOf(action.power);
  if (![dx, dy, power].every(Number.isFinite) || (dx === 0 && dy === 0)) {
    return refuse('Lovitură nevalidă.');
  }
  return { dx, dy, power: Math.min(1, Math.max(0.02, power)) };
}

interface Played {
  aim: Aim;
  pre: PoolBall[];
  ev: ShotEvents;
}

/**
 * Plays a shot, or refuses it without changing anything. Pass `mayStand` only if the player may
 * place the cue ball: it checks the chosen position and returns an error message if that isn't
 * allowed.
 */
export function playShot(
  g: AnyMatch,
  seat: number,
  action: Action | undefined,
  simulate: Simulate,
  mayStand?: (at: Point) => string | undefined,
): Reply | Played {
  const aim = readShot(g, seat, action);
  if ('ok' in aim) return aim;
  const { cx, cy } = action as Action;
  if (mayStand && cx !== undefined && cx !== null) {
    const position = { x: numberOf(cx), y: numberOf(cy) };
    const error = mayStand(position);
    if (error) return refuse(error);
    Object.assign(g.balls[0], position);
  }
  const pre = g.balls.map(copyBall);
  const { balls, ev, dur } = simulate(pre, aim.dx, aim.dy, aim.power);
  g.balls = balls;
  g.shots++;
  g.shotId++;
  g.animMs = Math.round(dur * 1000);
  return { aim, pre, ev };
}

export const squaredDistance = (a: Point, b: Point): number =>
  (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y);

/** Returns whether ball number `n` can lie at this position without touching another ball. */
export const isFree = (balls: readonly PoolBall[], at: Point, R: number, n = 0): boolean =>
  balls.every(ball => ball.in || ball.n === n || squaredDistance(ball, at) >= 4 * R * R + 1);

export const onCloth = ({ X0, X1, Y0, Y1, R }: PoolGeometry, { x, y }: Point): boolean =>
  x >= X0 + R && x <= X1 - R && y >= Y0 + R && y <= Y1 - R;
