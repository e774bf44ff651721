/*
 * Applies the rules of eight-ball to shots. `act` first notes which balls are legal and whether
 * the seat is down to the 8, then has `playShot` run the simulation, and finally turns the
 * reported events into foul, groups, next turn and result. All of this is written into the one
 * `EightBallGame` object, which also queues events until `drain` empties the queue. `view` takes a
 * snapshot of that object, with ball positions both rounded and exact.
 */
import type { Rnd } from '../../base/chance.ts';
import { patch } from '../../base/patch.ts';
import type { Action, Game, Reply } from '../../match/game.ts';
import { copyBall, type PoolBall } from '../physics.ts';
import {
  opening,
  type Point,
  type PoolMatch,
  playShot,
  type Result,
  type ShotAction,
  type ShotRecord,
  sharedGame,
  squaredDistance,
} from '../shot.ts';
import { botShot } from './computer.ts';
import { fullRack, type Group, geo, kind, simulate, validCue } from './table.ts';
import { isCleared, targets } from './targets.ts';

interface LastShot extends ShotRecord {
  cuePotted: boolean;
  /** The group (solids or stripes) that this shot assigned to its player, if any. */
  assigned: Group | null;
}

type Shot = { t: 'shot' } & Pick<LastShot, 'seat' | 'potted' | 'foul' | 'assigned' | 'keep' | 'id'>;
export type EightBallEvent = { t: 'first'; seat: number } | Shot;

export interface EightBallGame extends PoolMatch<LastShot, Shot> {
  groups: [Group | null, Group | null];
  /** Whether solids and stripes have not been assigned to the players yet. */
  open: boolean;
  /**
   * True until the first shot has been played; an action that `playShot` answers with a reply
   * leaves it true.
   */
  break: boolean;
  /**
   * Where the player may place the cue ball before the next shot; null if it must be played from
   * where it lies.
   */
  inHand: 'kitchen' | 'any' | null;
}

/** A ball in the compact list of the view: number, position, and 1 if it is potted. */
type CompactBall = [n: number, x: number, y: number, potted: 0 | 1];

export interface EightBallView
  extends Pick<
    EightBallGame,
    'turn' | 'groups' | 'open' | 'inHand' | 'shotId' | 'last' | 'shots' | 'animMs'
  > {
  balls: CompactBall[];
  exact?: PoolBall[];
  brk: boolean;
}

const MOST_SHOTS = 300;

/**
 * Prefers the exact positions, because a simulation fed with rounded ones can end differently.
 */
export const ballsOf = ({ exact, balls }: EightBallView): PoolBall[] =>
  exact?.map(copyBall) ?? balls.map(([n, x, y, potted]) => ({ n, x, y, in: potted === 1 }));

/** Returns whether the seat has only the 8 left to pot, for screens, which know only the view. */
export const cleared = (view: EightBallView, seat: number): boolean =>
  isCleared({ groups: view.groups, balls: ballsOf(view) }, seat);

/**
 * Puts the 8 back on the foot spot or, if that is taken, on the first free place towards the right
 * cushion, in steps of 2. A ball lying exactly on the spot at x = 1257 moves it to 1303, where the
 * centres are 2 × 23 = 46 apart and no longer overlap. If there is no room up to `X1 - R`, it goes
 * on the foot spot regardless.
 */
function spotEight(balls: PoolBall[]): void {
  const eight = balls.find(ball => ball.n === 8) as PoolBall;
  const { FOOT, CY, X1, R } = geo;
  const taken = (x: number) =>
    balls.some(b => b !== eight && !b.in && squaredDistance(b, { x, y: CY }) < 4 * R * R);
  let x: number = FOOT;
  while (x <= X1 - R && taken(x)) x += 2;
  patch(eight, { x: x > X1 - R ? FOOT : x, y: CY, in: false });
}

function foulOf(
  { first, potted, railAfter }: ReturnType<typeof simulate>['ev'],
  legal: number[],
  breaking: boolean,
): string {
  // The first rule that matches names the foul, and an empty string means none. A complete miss
  // must be tested before the legal balls, since −1 is never among them.
  if (potted.includes(0)) return 'bila albă a intrat în buzunar';
  if (first === -1) return 'bila albă n-a atins nicio bilă';
  if (!legal.includes(first)) {
    return first === 8 ? 'ai atins întâi bila 8' : 'ai atins întâi o bilă care nu e a ta';
  }
  const dull = !breaking && !potted.length && !railAfter;
  return dull ? 'nicio bilă n-a atins mantinela după lovire' : '';
}

function act(g: EightBallGame, seat: number, action?: Action): Reply {
  const breaking = g.break;
  const other = 1 - seat;
  // Taken before the shot, so potting the last ball of the group together with the 8 still loses.
  const finishing = isCleared(g, seat);
  const legal = targets(g, seat);
  const kitchen = g.inHand === 'kitchen';
  const mayStand = ({ x, y }: Point) => {
    if (validCue(g, x, y, kitchen)) return undefined;
    return kitchen
      ? 'La spargere, bila albă stă în stânga liniei.'
      : 'Bila albă nu poate sta acolo.';
  };
  const played = playShot(g, seat, action, simulate, g.inHand ? mayStand : undefined);
  if ('ok' in played) return played;

  const { aim, pre, ev } = played;
  const { balls } = g;
  const foul = foulOf(ev, legal, breaking);
  const potted = ev.potted.filter(n => n !== 0);
  const cuePotted = ev.potted.includes(0);
  g.break = false;

  let assigned: Group | null = null;
  let keep = false;
  let result: Result | null = null;
  // An 8 potted on the break neither wins nor loses: it is spotted again in the other branch.
  if (potted.includes(8) && !breaking) {
    if (foul) result = { winner: other, reason: 'bila 8 a intrat cu greșeală' };
    else if (finishing) result = { winner: seat, reason: 'a băgat bila 8 la final' };
    else result = { winner: other, reason: 'bila 8 a intrat înainte de terminarea grupei' };
  } else {
    if (potted.includes(8)) spotEight(balls);
    const real = potted.filter(n => n !== 8);
    if (!foul && real.length && !breaking && g.open) {
      // The ball that dropped first decides: 11 before 3 gives the seat the stripes and the
      // opponent the solids.
      assigned = kind(real[0]) as Group;
      g.groups[seat] = assigned;
      g.groups[other] = assigned === 'solid' ? 'stripe' : 'solid';
      g.open = false;
    }
    // Must follow the assignment above, so that the ball that decided the group also keeps the
    // turn.
    keep = !foul && real.some(n => breaking || kind(n) === g.groups[seat]);
  }
  if (cuePotted) patch(balls[0], { x: geo.HEAD, y: geo.CY, in: false });

  const id = g.shotId;
  g.last = { id, seat, pre, ...aim, potted, foul, cuePotted, first: ev.first, assigned, keep };
  g.ev.push({ t: 'shot', seat, potted, foul, assigned, keep, id });
  g.result = result;
  if (result) return { ok: true };
  // Also ends the kitchen rule after the break. A decided game has already returned, so its turn
  // stays with the last shooter.
  g.inHand = foul ? 'any' : null;
  if (!keep) g.turn = other;
  if (g.shots >= MOST_SHOTS) g.result = { draw: true, reason: 'remiză: prea multe lovituri' };
  return { ok: true };
}

const hundredths = (value: number) => Math.round(value * 100) / 100;

export const game = {
  id: 'biliard',
  ...sharedGame,
  geo,
  newGame(_players, rnd: Rnd = Math.random): EightBallGame {
    return {
      ...opening(rnd),
      balls: fullRack(rnd),
      groups: [null, null],
      open: true,
      break: true,
      inHand: 'kitchen',
    };
  },
  // Waits for the animation, then another 1200 to 2099 ms.
  botDelay: g => g.animMs + 1200 + Math.floor(Math.random() * 900),
  act,
  auto: (g, seat, rnd) => botShot(g, seat, rnd, 1),
  bot: (g, seat, rnd) => botShot(g, seat, rnd, 2),
  view: (g): EightBallView => ({
    balls: g.balls.map(b => [b.n, hundredths(b.x), hundredths(b.y), b.in ? 1 : 0]),
    exact: g.balls.map(copyBall),
    turn: g.turn,
    groups: [...g.groups],
    open: g.open,
    brk: g.break,
    inHand: g.inHand,
    shotId: g.shotId,
    last: g.last,
    shots: g.shots,
    animMs: g.animMs,
  }),
  drain: g => g.ev.splice(0),
} satisfies Game<EightBallGame, EightBallView, EightBallEvent, ShotAction> & { geo: typeof geo };
