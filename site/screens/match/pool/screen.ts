import type { TableEvent } from '../../../../logic/match/table.ts';
import { need } from '../../../base/dom.ts';
import { followAction, REACTION_MS } from '../../../base/noticed.ts';
import { tone } from '../../../base/sound.ts';
import { gameKeys } from '../../house/keys.ts';
import type { TableState } from '../types.ts';
import { aiming } from './aiming.ts';
import { ballSet } from './balls.ts';
import { tableCanvas } from './canvas.ts';
import { hallTable } from './hall.ts';
import { poolHud } from './hud.ts';
import { replays } from './replay.ts';
import { drawStick, thrust } from './stick.ts';
import type { Point, PoolEvent, PoolGame, PoolUi, PoolView, ShotOf } from './types.ts';
import { poolViews } from './views.ts';

/**
 * The screen of both pool games. It never decides the result of a shot: it replays the shots that
 * the table sends.
 */
export function poolScreen<V extends PoolView, E extends PoolEvent>(game: PoolGame<V, E>) {
  const { geo, ballsOf } = game.engine;
  let ui: PoolUi | undefined;
  let S: TableState<V, E> | undefined;
  /** The state before the shot that is being animated. */
  let before: TableState<V, E> | undefined;
  /**
   * Id of the last shot shown; −1 before the first state, 0 if no shot has been played in this
   * match.
   */
  let shownShot = -1;
  /** The player's last shot; it animates the stick while the shot is being sent. */
  let stroke: { cue: Point; aim: Point; power: number; at: number } | undefined;

  const viewSeat = () => Math.max(0, S?.me ?? 0);
  const nameOf = (seat: number) => S?.seats[seat]?.name ?? '';
  const mayPlay = (): boolean => Boolean(ui?.mayAct() && S?.game && !replay.running());
  const mayAim = (): boolean => mayPlay() && views.atTable();
  /** A press right as the turn begins must not play a shot that the player hasn't aimed. */
  const shooting = followAction();

  // ---- the balls, from above and in the hall

  const set = ballSet({ skin: game.skin, cloth: game.picture.cloth, R: geo.R });
  const replay = replays(game.engine, set, {
    pot() {
      ui?.play('pot');
      draw();
    },
    // The click of two colliding balls: high and short, and louder the faster they are.
    click: speed => tone({ hz: 2300, toHz: 1500, ms: 28, volume: Math.min(0.16, speed / 160) }),
  });
  const hall = hallTable(game, set);
  const canvas = tableCanvas({
    picture: game.picture,
    resized(scale) {
      set.resize(scale);
      hall.resize();
    },
    draw(pen, now) {
      const rolling = replay.advance(now);
      const lying = replay.balls();
      const balls = lying ? shotControls.withCueBall(lying) : [];
      if (!views.atTable()) hall.draw(balls, now);
      if (!lying) return false;
      const mine = mayAim();
      const sending = Boolean(ui?.sending());
      if (mine) shotControls.drawZone(pen);
      const sinking = set.draw(pen, balls, now);
      if (mine) shotControls.draw(pen);
      else if (sending && stroke) {
        drawStick(pen, stroke.cue, stroke.aim, thrust(geo, stroke.power, now - stroke.at));
      } else replay.drawStick(pen, now);
      return rolling || sinking || sending;
    },
  });
  const shotControls = aiming(game, {
    canvas,
    view: () => S?.game,
    balls: replay.balls,
    seat: viewSeat,
    open: mayAim,
    hasKeys: () => views.hasKeys(),
  });

  const showExact = () => {
    replay.showBalls(S?.game ? ballsOf(S.game) : undefined);
    canvas.redraw();
  };

  /** Resets the screen for a new match or another table. */
  const reset = () => {
    shownShot = -1;
    shotControls.reset();
    replay.showBalls(undefined);
    set.reset();
  };

  /**
   * Animates the table's latest shot. `event` is missing if the shot was played before this page
   * joined.
   */
  const showShot = (view: V, event?: ShotOf<E>) => {
    const { last } = view;
    if (!last || last.id === shownShot) return;
    const joined = !replay.balls() || (shownShot < 0 && !event);
    shownShot = last.id;
    if (joined) return showExact();
    shotControls.drop();
    ui?.play('cue');
    replay.play(last, () => {
      const rolled = replay.balls();
      showExact();
      const lying = replay.balls();
      if (rolled && lying) set.settle(rolled, lying, performance.now());
      const notice = event && S && game.shotNotice(event, S);
      if (notice) ui?.toast(...notice);
      shotControls.prepare(S?.game?.turn === S?.me);
      draw();
    });
    canvas.redraw();
  };

  const strike = async ({ timeStamp }: Event) => {
    if (!mayAim() || !ui || !shooting.isNoticed(timeStamp)) return;
    const shot = shotControls.shot();
    if (!shot) return ui.toast('Mută bila albă pe un loc liber.', 2000);
    stroke = { ...shotControls.stick(), at: performance.now() };
    const answer = ui.act(shot);
    draw();
    canvas.redraw();
    if ((await answer).ok) return;
    draw();
    canvas.redraw();
  };
  need('btnHit').addEventListener('click', event => void strike(event));
  need('powAim').addEventListener('click', () => {
    if (!mayAim()) return;
    ui?.play('cue');
    shotControls.aimBest();
  });
  gameKeys({
    press: event => void (views.hasKeys() && strike(event)),
    ignoredAfterClick: 'button',
  });

  // ---- views, plates and texts

  const views = poolViews(view => {
    ui?.play(view === 'joc' ? 'zin' : 'zout');
    draw();
    canvas.redraw();
  });
  const hud = poolHud(game);

  /**
   * Returns the state for the panels. While a shot is animated, they still show the state before
   * it, except for whose turn is next.
   */
  const panelState = (now: TableState<V, E>): TableState<V, E> => {
    if (!before || !replay.running()) return now;
    const { phase, game: view, current } = before;
    return { ...now, phase, game: view, current: now.current < 0 ? current : now.current };
  };

  const draw = () => {
    if (!S || !ui) return;
    shooting.changeTo(String(mayAim()), REACTION_MS);
    hud.show(panelState(S), ui, {
      balls: replay.balls(),
      rolling: replay.running(),
      sending: ui.sending(),
      mine: mayPlay(),
    });
  };

  return {
    tick: hud.tick,
    /** Delays the result until the last shot has been animated. */
    resultDelay({ game: view }: TableState<V, E>): number {
      const comes = view?.last && view.last.id !== shownShot;
      const left = comes ? view.animMs : replay.msLeft();
      return left && left + 600;
    },
    render(next: TableState<V, E>, events: (TableEvent | E)[], handle: PoolUi) {
      ui = handle;
      if (S?.id !== next.id) reset();
      const { id = shownShot } = next.game?.last ?? {};
      if (id !== shownShot) before = S;
      S = next;
      let shot: ShotOf<E> | undefined;
      for (const event of events) {
        if (event.t === 'start') reset();
        else if (event.t === 'first') {
          const mine = event.seat === next.me;
          handle.toast(game.openingNotice(mine ? undefined : nameOf(event.seat)), 2400);
        } else if (event.t === 'shot') shot = event as ShotOf<E>;
      }
      const view = next.game;
      if (view) showShot(view, shot?.id === view.last?.id ? shot : undefined);
      if (!replay.running()) {
        showExact();
        if (view && !view.last) shownShot = 0;
        shotControls.prepare(view?.turn === next.me);
      }
      draw();
    },
  };
}
