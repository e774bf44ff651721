import { numberOf } from '../base/input.ts';
import { type Action, type Outcome, type Reply, refuse } from '../match/game.ts';
import type { PoolBall, PoolGeometry } from './physics.ts';

// What both pool games share: the shot that a seat asks for, and how a match ends.

export type ShotAction = {
  type: 'shot';
  dx: number;
  dy: number;
  power: number;
  /** Where the cue ball goes while it is in hand. */
  cx?: number;
  cy?: number;
};

export interface Point {
  x: number;
  y: number;
}

export type Result = { winner: number; reason: string } | { draw: true; reason: string };

export interface Turn {
  turn: number;
  result: Result | null;
}

export const current = (g: Turn): number => (g.result ? -1 : g.turn);

export function over({ result }: Turn): Outcome | null {
  if (!result) return null;
  const { reason } = result;
  return 'draw' in result
    ? { winner: 0, winners: [0, 1], draw: true, mult: 1, reason }
    : { winner: result.winner, mult: 1, reason };
}

type Aim = Pick<ShotAction, 'dx' | 'dy' | 'power'>;

export function readShot(g: Turn, seat: number, action?: Action): Aim | Reply {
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

/** Where the action puts the cue ball; nothing when it leaves it where it lies. */
export const readPlace = ({ cx, cy }: Action): Point | undefined =>
  cx === undefined || cx === null ? undefined : { x: numberOf(cx), y: numberOf(cy) };

export const squared = (a: Point, b: Point): number =>
  (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y);

/** Whether a ball may stand there without touching another one; `n` is its own number. */
export const isFree = (balls: readonly PoolBall[], at: Point, R: number, n = 0): boolean =>
  balls.every(ball => ball.in || ball.n === n || squared(ball, at) >= 4 * R * R + 1);

export const onCloth = ({ X0, X1, Y0, Y1, R }: PoolGeometry, { x, y }: Point): boolean =>
  x >= X0 + R && x <= X1 - R && y >= Y0 + R && y <= Y1 - R;
