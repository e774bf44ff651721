import type { Rnd } from '../../base/chance.ts';
import { patch } from '../../base/patch.ts';
import { oneOf } from '../../match/facts.ts';
import type { Action, Game, Reply } from '../../match/game.ts';
import { copyBall, type PoolBall, type ShotEvents } from '../physics.ts';
import {
  opening,
  type Point,
  type PoolMatch,
  playShot,
  type Result,
  type ShotAction,
  type ShotRecord,
  sharedGame,
} from '../shot.ts';
import { REDS } from '../snooker.facts.ts';
import { botShot } from './computer.ts';
import { leaveJaws } from './jaws.ts';
import {
  BLACK,
  CUE_START,
  geo,
  isColor,
  isRed,
  NAME,
  rack,
  respot,
  simulate,
  VAL,
  validCue,
} from './table.ts';
import { onTable, targets } from './targets.ts';

/**
 * What the player must hit next: a red, any colour (after potting a red), or the colours in
 * sequence.
 */
type Phase = 'red' | 'color' | 'seq';

interface LastShot extends ShotRecord {
  /** Penalty points that the opponent gets for a foul. */
  pen: number;
  pts: number;
}

type Shot = { t: 'shot'; phase: Phase } & Pick<
  LastShot,
  'seat' | 'potted' | 'foul' | 'pen' | 'pts' | 'keep' | 'id'
>;
export type SnookerEvent = { t: 'first'; seat: number } | Shot;

export interface SnookerGame extends PoolMatch<LastShot, Shot> {
  reds: number;
  scores: [number, number];
  phase: Phase;
  inHand: 'D' | null;
  /** Points that the current player has scored since coming to the table. */
  brkPts: number;
  best: [number, number];
}

export interface SnookerView
  extends Pick<
    SnookerGame,
    | 'turn'
    | 'phase'
    | 'inHand'
    | 'brkPts'
    | 'shotId'
    | 'last'
    | 'shots'
    | 'animMs'
    | 'scores'
    | 'best'
    | 'reds'
  > {
  exact: PoolBall[];
  redsTotal: number;
  target: number;
  remaining: number;
}

const MOST_SHOTS = 400;

export const ballsOf = ({ exact }: Pick<SnookerView, 'exact'>): PoolBall[] => exact.map(copyBall);

function foulOf({ first, potted }: ShotEvents, phase: Phase, legal: number[]): string {
  if (potted.includes(0)) return 'bila albă a intrat în buzunar';
  if (first === -1) return 'bila albă n-a atins nicio bilă';
  if (!legal.includes(first)) {
    if (phase === 'red') return 'trebuia atinsă întâi o bilă roșie';
    if (phase === 'color') return 'trebuia atinsă întâi o culoare';
    return `trebuia atinsă întâi bila ${NAME[legal[0]]}`;
  }
  if (phase === 'red') return potted.some(isColor) ? 'a intrat o culoare în locul unei roșii' : '';
  if (potted.every(n => n === first)) return '';
  return phase === 'color'
    ? 'a intrat altă bilă decât culoarea lovită'
    : 'a intrat altă bilă decât cea cerută';
}

function resultOf([a, b]: [number, number]): Result {
  if (a === b) return { draw: true, reason: `egalitate ${a}–${b}` };
  const reason = `partida s-a terminat ${Math.max(a, b)}–${Math.min(a, b)}`;
  return { winner: a > b ? 0 : 1, reason };
}

function act(g: SnookerGame, seat: number, action?: Action): Reply {
  const { phase } = g;
  const legal = targets(g);
  const mayStand = ({ x, y }: Point) =>
    validCue(g, x, y, true) ? undefined : 'Bila albă se pune în semicercul „D”, pe un loc liber.';
  const played = playShot(g, seat, action, simulate, g.inHand ? mayStand : undefined);
  if ('ok' in played) return played;

  const { aim, pre, ev } = played;
  const { balls } = g;
  leaveJaws(balls);
  const { first } = ev;
  const potted = ev.potted.filter(n => n !== 0);
  const foul = foulOf(ev, phase, legal);
  g.inHand = null;

  const ended = phase === 'seq' && legal[0] === BLACK && potted.includes(BLACK);
  let pen = 0;
  let pts = 0;
  if (foul) {
    const free = VAL(isColor(first) ? first : BLACK);
    const due = phase === 'color' ? free : VAL(legal[0]);
    pen = Math.max(4, due, VAL(first), ...potted.map(VAL));
    g.scores[1 - seat] += pen;
  } else {
    pts = potted.reduce((sum, n) => sum + VAL(n), 0);
    g.scores[seat] += pts;
  }
  if (!ended && (foul || phase === 'color')) {
    for (const n of potted) if (isColor(n)) respot(balls, n);
  }

  const keep = pts > 0;
  if (keep) {
    g.brkPts += pts;
    g.best[seat] = Math.max(g.best[seat], g.brkPts);
  } else {
    g.turn = 1 - seat;
    g.brkPts = 0;
  }
  if (keep && phase === 'red') g.phase = 'color';
  else g.phase = onTable(balls, isRed).length ? 'red' : 'seq';
  if (ev.potted.includes(0)) {
    const { x, y } = CUE_START;
    const back = validCue(g, x, y, true) ? CUE_START : { x: geo.BAULK - 90, y: geo.CY - 60 };
    patch(balls[0], { ...back, in: false });
    g.inHand = 'D';
  }

  const id = g.shotId;
  g.last = { id, seat, pre, ...aim, potted, foul, pen, pts, keep, first };
  g.ev.push({ t: 'shot', seat, potted, foul, pen, pts, keep, id, phase: g.phase });
  if (ended || g.shots >= MOST_SHOTS) g.result = resultOf(g.scores);
  return { ok: true };
}

export const game = {
  id: 'snooker',
  ...sharedGame,
  geo,
  newGame(_players, rnd: Rnd = Math.random, cfg = {}): SnookerGame {
    const reds = oneOf(cfg.reds, REDS);
    return {
      ...opening(rnd),
      reds,
      balls: rack(reds),
      scores: [0, 0],
      phase: 'red',
      inHand: 'D',
      brkPts: 0,
      best: [0, 0],
    };
  },
  botDelay: g => g.animMs + 1100 + Math.floor(Math.random() * 900),
  act,
  auto: (g, _seat, rnd) => botShot(g, rnd, 1),
  bot: (g, _seat, rnd) => botShot(g, rnd, 2),
  view(g): SnookerView {
    const reds = onTable(g.balls, isRed).length;
    const colours = onTable(g.balls, isColor);
    return {
      exact: g.balls.map(copyBall),
      turn: g.turn,
      phase: g.phase,
      inHand: g.inHand,
      brkPts: g.brkPts,
      shotId: g.shotId,
      last: g.last,
      shots: g.shots,
      animMs: g.animMs,
      scores: [...g.scores],
      best: [...g.best],
      redsTotal: g.reds,
      reds,
      target: g.phase === 'seq' ? (colours[0] ?? -1) : -1,
      // Points still on the table: for each red its own point and the black that may follow, then
      // all colours.
      remaining: (1 + VAL(BLACK)) * reds + colours.reduce((sum, n) => sum + VAL(n), 0),
    };
  },
  drain: g => g.ev.splice(0),
} satisfies Game<SnookerGame, SnookerView, SnookerEvent, ShotAction> & { geo: typeof geo };
