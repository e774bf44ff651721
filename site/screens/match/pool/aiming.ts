import { direction, ray, turned } from '../../../../logic/pool/path.ts';
import type { PoolBall } from '../../../../logic/pool/physics.ts';
import { squaredDistance } from '../../../../logic/pool/shot.ts';
import { isTyping } from '../../../base/dom.ts';
import { easiestAim, onStick, tipGap } from './aim.ts';
import type { tableCanvas } from './canvas.ts';
import { followPointer } from './pointer.ts';
import { holdButton, powerSlider } from './power.ts';
import { drawAimingLine, drawCueBallRing, drawStick } from './stick.ts';
import type { Point, PoolEvent, PoolGame, PoolView } from './types.ts';

const FINE = 0.004;
const COARSE = 0.02;
/** Keys that move a cue ball in hand, by their position on the keyboard, because layouts differ. */
const MOVES: Record<string, readonly [x: number, y: number]> = {
  KeyW: [0, -1],
  KeyA: [-1, 0],
  KeyS: [0, 1],
  KeyD: [1, 0],
};

interface Table<V> {
  canvas: ReturnType<typeof tableCanvas>;
  view(): V | null | undefined;
  balls(): PoolBall[] | undefined;
  /** The player's seat; 0 for spectators. */
  seat(): number;
  /** Whether the player may aim now. */
  open(): boolean;
  /** Whether key presses apply to the table, not to a window over it. */
  hasKeys(): boolean;
}

/**
 * Handles how the player prepares a shot: its direction, its power and the position of a cue ball
 * in hand.
 */
export function aiming<V extends PoolView, E extends PoolEvent>(
  game: PoolGame<V, E>,
  table: Table<V>,
) {
  const { geo } = game.engine;
  const { redraw } = table.canvas;
  let aim: Point = { x: 1, y: 0 };
  /** Whether the player has chosen the direction; false for the automatic aim. */
  let chosen = false;
  let cuePosition: Point | undefined;
  /** Whether the cue ball may be placed at its current position. */
  let allowed = true;
  /**
   * The opening shot of a match has a preset power; `usual` is the player's setting to restore
   * afterwards.
   */
  let powerPreset: { usual: number; opening: number } | undefined;
  /** Identifies the turn for which the aim was last prepared. */
  let preparedFor = '';

  const cueBall = (): Point =>
    cuePosition ?? table.balls()?.find(ball => ball.n === 0 && !ball.in) ?? game.start;

  const targets = (): number[] => {
    const [view, balls] = [table.view(), table.balls()];
    return view && balls ? game.targets(balls, view, table.seat()) : [];
  };

  const aimAt = (at: Point) => {
    if (squaredDistance(at, cueBall()) > 16) aim = direction(cueBall(), at);
    chosen = true;
    redraw();
  };
  const turnAim = (angle: number, from = aim) => {
    aim = turned(from, angle);
    chosen = true;
    redraw();
  };
  const aimBest = () => {
    aim = easiestAim(geo, table.balls() ?? [], targets(), cueBall()) ?? aim;
    chosen = false;
    redraw();
  };
  const putCue = (at: Point) => {
    const [view, balls] = [table.view(), table.balls()];
    if (!view || !balls) return;
    cuePosition = at;
    allowed = game.mayPlace(balls, view, at);
    if (!chosen) aimBest();
    redraw();
  };

  const moveCue = (at: Point) => {
    const view = table.view();
    if (view) putCue(game.nearestAllowed(view, at));
  };

  const power = powerSlider(redraw);
  holdButton('rotL', held => turnAim(held ? -1.5 * FINE : -FINE));
  holdButton('rotR', held => turnAim(held ? 1.5 * FINE : FINE));
  addEventListener('keydown', event => {
    if (!table.hasKeys() || isTyping() || event.altKey || event.ctrlKey || event.metaKey) return;
    const move = cuePosition && table.open() && MOVES[event.code];
    if (cuePosition && move) {
      const far = event.shiftKey ? 40 : 8;
      return moveCue({ x: cuePosition.x + move[0] * far, y: cuePosition.y + move[1] * far });
    }
    const step = event.shiftKey ? COARSE : FINE;
    const act = {
      ArrowLeft: () => turnAim(-step),
      ArrowRight: () => turnAim(step),
      ArrowUp: () => power.set(power.get() + 0.05),
      ArrowDown: () => power.set(power.get() - 0.05),
    }[event.key];
    if (!act) return;
    event.preventDefault();
    act();
  });
  followPointer({
    canvas: table.canvas,
    open: table.open,
    cue: cueBall,
    aim: () => aim,
    overCue: at =>
      cuePosition !== undefined && squaredDistance(at, cuePosition) < (2.6 * geo.R) ** 2,
    overStick: at => onStick(geo, cueBall(), aim, power.get(), at),
    put: moveCue,
    aimAt,
    turn: (from, angle) => turnAim(angle, from),
  });

  return {
    aimBest,
    /**
     * Makes `prepare` run again. Needed for a new match, because its turns are numbered from the
     * start again.
     */
    reset(): void {
      preparedFor = '';
    },
    /** Ends the placement of a cue ball in hand. Called when a shot is played. */
    drop(): void {
      cuePosition = undefined;
    },
    /**
     * Prepares the aim only once per turn, so that further states don't undo the player's changes.
     */
    prepare(mine: boolean): void {
      const [view, balls] = [table.view(), table.balls()];
      if (!view || !balls) return;
      const turn = `${view.shotId}:${view.turn}`;
      if (turn === preparedFor) return;
      preparedFor = turn;
      cuePosition = undefined;
      allowed = true;
      if (view.inHand && mine) {
        const [cue] = balls;
        const own = cue.in ? game.spot : { x: cue.x, y: cue.y };
        putCue([own, ...game.spots].find(at => game.mayPlace(balls, view, at)) ?? own);
      }
      aimBest();
      const opening = mine ? game.openingPower(view) : undefined;
      if (opening) {
        powerPreset = { usual: power.get(), opening };
        power.set(opening);
      } else if (powerPreset) {
        if (power.get() === powerPreset.opening) power.set(powerPreset.usual);
        powerPreset = undefined;
      }
    },
    /** Returns the shot to send, or undefined if the cue ball may not be placed where it is. */
    shot() {
      if (cuePosition && !allowed) return undefined;
      const put = cuePosition && { cx: cuePosition.x, cy: cuePosition.y };
      return { type: 'shot', dx: aim.x, dy: aim.y, power: power.get(), ...put };
    },
    /** Returns the balls with a cue ball in hand at the position chosen by the player. */
    withCueBall(balls: PoolBall[]): PoolBall[] {
      return cuePosition ? [{ n: 0, ...cuePosition, in: false }, ...balls.slice(1)] : balls;
    },
    /** Draws the area where the cue ball may be placed. Call it before drawing the balls. */
    drawZone(pen: CanvasRenderingContext2D): void {
      const view = table.view();
      if (view && cuePosition) game.drawZone(pen, view);
    },
    /** Draws the aiming line and the stick. Call it after drawing the balls. */
    draw(pen: CanvasRenderingContext2D): void {
      const cue = cueBall();
      const { t, hit } = ray(geo, table.balls() ?? [], cue, aim);
      if (cuePosition) drawCueBallRing(pen, geo, cue, allowed);
      drawAimingLine(pen, geo, {
        cue,
        aim,
        t,
        hit,
        legal: Boolean(hit && targets().includes(hit.n)),
      });
      drawStick(pen, cue, aim, tipGap(geo, power.get()));
    },
    stick: () => ({ cue: cueBall(), aim, power: power.get() }),
  };
}
