import type { PoolBall, PoolGeometry, Simulate } from '../../../../logic/pool/physics.ts';
import type { Point, ShotRecord } from '../../../../logic/pool/shot.ts';
import type { TableState, Ui } from '../types.ts';
import type { Skin } from './ball.ts';

export type { Point };

/** A shot as the table tells it: played again from `pre`, it ends where it ended. */
export type Strike = Pick<ShotRecord, 'id' | 'seat' | 'pre' | 'dx' | 'dy' | 'power'>;

/** What the views of both games have in common. */
export interface PoolView {
  turn: number;
  inHand: string | null;
  shotId: number;
  last: Strike | null;
  animMs: number;
}

export type PoolEvent =
  { t: 'first'; seat: number } | { t: 'shot'; seat: number; id: number; foul: string };

export type ShotOf<E> = Extract<E, { t: 'shot' }>;
export type PoolUi = Pick<
  Ui,
  'act' | 'toast' | 'play' | 'me' | 'myTurn' | 'mayAct' | 'sending' | 'sit' | 'timeLeft'
>;

/** What a seat's box in the strip over the table says beside the name. */
export interface Standing {
  /** The ball that stands for the player's group. */
  mark?: number;
  count?: number | string;
}

/** What one of the two games gives to the screen that they share. */
export interface PoolGame<V extends PoolView, E extends PoolEvent> {
  engine: { geo: PoolGeometry; simulate: Simulate; ballsOf(view: V): PoolBall[] };
  /** The table's picture: its size and the colour that its cloth throws on the balls. */
  picture: { width: number; height: number; cloth: string };
  skin(n: number): Skin;
  /** The balls that the seat may strike first. */
  targets(balls: PoolBall[], view: V, seat: number): number[];

  /** The cue ball in hand: whether it may stand there, and the nearest place in its zone. */
  mayStand(balls: PoolBall[], view: V, at: Point): boolean;
  within(view: V, at: Point): Point;
  drawZone(pen: CanvasRenderingContext2D, view: V): void;
  /** Where it waits after it has dropped, and places to try when that one is taken. */
  spot: Point;
  spots: readonly Point[];
  /** Where the aim starts while no cue ball is on the table. */
  start: Point;
  /** The power that the first shot of a match begins with. */
  openingPower(view: V): number | undefined;

  /** Who plays first; no name for the player. */
  opened(name?: string): string;
  /** What a shot has brought, and for how long it is shown. */
  told(shot: ShotOf<E>, S: TableState<V, E>): [text: string, ms: number] | undefined;
  /** Whose turn it is; no name for the player. */
  turn(name?: string): string;
  /** What the player is to do. */
  task(view: V): string;
  /** Fills the line on a seat's plate in the hall. */
  line(host: HTMLElement, seat: number, view: V, balls: PoolBall[]): void;
  standing(seat: number, view: V, balls: PoolBall[]): Standing;
  /** What only this game shows. */
  show?(S: TableState<V, E>, near: number): void;
}
