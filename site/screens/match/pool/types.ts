import type { PoolBall, PoolGeometry, Simulate } from '../../../../logic/pool/physics.ts';
import type { Point, ShotRecord } from '../../../../logic/pool/shot.ts';
import type { TableState, Ui } from '../types.ts';
import type { Skin } from './ball.ts';

export type { Point };

/**
 * A shot as sent by the table. Simulating it again from the balls in `pre` gives the same result.
 */
export type Strike = Pick<ShotRecord, 'id' | 'seat' | 'pre' | 'dx' | 'dy' | 'power'>;

/** Fields that the states of both pool games have in common. */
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

/** What the strip in the top bar shows beside a player's name. */
export interface Standing {
  /** Number of the ball that represents the player's group (solids or stripes). */
  mark?: number;
  count?: number | string;
}

/** What each of the two pool games provides for the shared screen. */
export interface PoolGame<V extends PoolView, E extends PoolEvent> {
  engine: { geo: PoolGeometry; simulate: Simulate; ballsOf(view: V): PoolBall[] };
  /** Size of the table's picture, and the colour that its cloth reflects onto the balls. */
  picture: { width: number; height: number; cloth: string };
  skin(n: number): Skin;
  /** Returns the balls that the player in this seat may hit first. */
  targets(balls: PoolBall[], view: V, seat: number): number[];

  /**
   * Whether a cue ball in hand may be placed at this point. `nearestAllowed` returns the nearest
   * point in the permitted area.
   */
  mayPlace(balls: PoolBall[], view: V, at: Point): boolean;
  nearestAllowed(view: V, at: Point): Point;
  drawZone(pen: CanvasRenderingContext2D, view: V): void;
  /**
   * Default position of a cue ball in hand after it was potted. If it is occupied, `spots` are
   * tried.
   */
  spot: Point;
  spots: readonly Point[];
  /** Starting point of the aiming line while no cue ball is on the table. */
  start: Point;
  /** Returns the preset power for the first shot of a match, otherwise undefined. */
  openingPower(view: V): number | undefined;

  /** Returns the notice of who plays first; without `name`, the viewer does. */
  openingNotice(name?: string): string;
  /** Returns the notice about the result of a shot, and how long it is shown. */
  shotNotice(shot: ShotOf<E>, S: TableState<V, E>): [text: string, ms: number] | undefined;
  /** Returns the text that says whose turn it is; without `name`, the viewer's. */
  turn(name?: string): string;
  /** Returns the text that tells the player what to do. */
  task(view: V): string;
  /** Fills the line under the name on a player's plate in the hall. */
  line(host: HTMLElement, seat: number, view: V, balls: PoolBall[]): void;
  standing(seat: number, view: V, balls: PoolBall[]): Standing;
  /** Updates elements that only this game has. */
  show?(S: TableState<V, E>, near: number): void;
}
