import { type Rnd, randomInt } from '../../base/chance.ts';
import { fieldOf, list, record, wholeFromText } from '../../base/input.ts';
import {
  type Action,
  type Game,
  type GameConfig,
  type MatchPlayer,
  type Outcome,
  type Reply,
  refuse,
} from '../../match/game.ts';
import { LENGTHS } from '../backgammon.facts.ts';
import { apply, type Board, CHECKERS, freshBoard, pips, type Step, single } from './board.ts';
import { boardKey, requiredMoves, type Sequence, sameStep, sequences } from './plays.ts';
import { botPick } from './think.ts';

interface LastTurn {
  seat: number;
  /** The moves that were played; empty if the dice allowed none. */
  moves: Step[];
  dice: number[];
}

interface LastHand {
  winner: number;
  pts: number;
  /** Whether the loser had not borne off any checker (a gammon), which counts double. */
  marte: boolean;
  hand: number;
}

export interface TableMatch {
  s: Board;
  turn: number;
  dice: number[] | null;
  /** Whether the player whose turn it is has rolled the dice and must now move. */
  rolled: boolean;
  last: LastTurn | null;
  /** Points needed to win the match; 1 means that a single hand decides it. */
  target: number;
  score: number[];
  hand: number;
  lastHand: LastHand | null;
  ev: TableGameEvent[];
}

export type TableGameEvent =
  | { t: 'opening'; dice: number[]; first: number }
  | { t: 'roll' | 'nomove'; seat: number; dice: number[] }
  | { t: 'moved'; seat: number; moves: Step[]; hits: number[] }
  | (LastHand & { t: 'hand'; score: number[]; target: number });

export type TableGameAction = { type: 'roll' } | { type: 'play'; moves: Step[] };
export type TableGameView = ReturnType<typeof view>;

const THROW_MS = 20_000;

const throwDice = (rnd: Rnd): number[] => [1 + randomInt(6, rnd), 1 + randomInt(6, rnd)];

function newGame(
  _players: MatchPlayer[],
  rnd: Rnd = Math.random,
  cfg: GameConfig = {},
): TableMatch {
  let dice = throwDice(rnd);
  while (dice[0] === dice[1]) dice = throwDice(rnd);
  const first = dice[0] > dice[1] ? 0 : 1;
  const points = wholeFromText(cfg.points) ?? 1;
  return {
    s: freshBoard(),
    turn: first,
    dice,
    rolled: true,
    last: null,
    target: LENGTHS.includes(points) ? points : 1,
    score: [0, 0],
    hand: 1,
    lastHand: null,
    ev: [{ t: 'opening', dice, first }],
  };
}

function act(g: TableMatch, seat: number, action: Action, rnd: Rnd = Math.random): Reply {
  if (seat !== g.turn) return refuse('Nu e rândul tău.');
  const { type, moves } = record(action);

  if (type === 'roll') {
    if (g.rolled) return refuse('Ai dat deja cu zarurile.');
    const dice = throwDice(rnd);
    g.dice = dice;
    g.rolled = true;
    g.ev.push({ t: 'roll', seat, dice });
    if (requiredMoves(g.s, seat, dice) === 0) {
      g.ev.push({ t: 'nomove', seat, dice });
      pass(g, { seat, moves: [], dice });
    }
    return { ok: true };
  }

  if (type === 'play') {
    if (!g.rolled || !g.dice) return refuse('Dă întâi cu zarurile.');
    const play = legalPlay(g.s, seat, g.dice, list(moves));
    if (!play) return refuse('Mutare nepermisă. Trebuie folosite cât mai multe zaruri.');
    const steps = play.moves.map(({ from, to }) => ({ from, to }));
    const hits: number[] = [];
    for (const step of steps) {
      const { s, hit } = apply(g.s, seat, step);
      g.s = s;
      if (hit) hits.push(Number(step.to));
    }
    g.ev.push({ t: 'moved', seat, moves: steps, hits });
    pass(g, { seat, moves: steps, dice: g.dice });
    if (g.target > 1 && g.s.off[seat] === CHECKERS) endHand(g, seat);
    return { ok: true };
  }

  return refuse('Acțiune necunoscută.');
}

function pass(g: TableMatch, last: LastTurn): void {
  g.last = last;
  g.turn = 1 - last.seat;
  g.rolled = false;
  g.dice = null;
}

/** Reads a move sent by a client. Point numbers may come as strings. */
function readStep(sent: unknown): Step | undefined {
  const [from, to] = [fieldOf(sent, 'from'), fieldOf(sent, 'to')];
  const start = from === 'bar' ? from : wholeFromText(from);
  const end = to === 'off' ? to : wholeFromText(to);
  return start === undefined || end === undefined ? undefined : { from: start, to: end };
}

/**
 * Returns the legal sequence for the moves that a client sent: the same moves, or others that lead
 * to the same position.
 */
function legalPlay(
  board: Board,
  seat: number,
  dice: number[],
  sent: unknown[],
): Sequence | undefined {
  const plays = sequences(board, seat, dice);
  if (sent.length !== plays[0].moves.length) return undefined;
  const steps = sent.map(readStep).filter(step => step !== undefined);
  if (steps.length < sent.length) return undefined;
  const exact = plays.find(({ moves }) => moves.every((move, i) => sameStep(move, steps[i])));
  if (exact) return exact;

  let reached = board;
  for (const step of steps) {
    const legal = dice.some(die => single(reached, seat, die).some(move => sameStep(move, step)));
    if (!legal) return undefined;
    reached = apply(reached, seat, step).s;
  }
  const end = boardKey(reached);
  return plays.find(({ state }) => boardKey(state) === end);
}

/** Returns the points for winning a hand: 2 if the loser hasn't borne off any checker, else 1. */
function handPoints(g: TableMatch, winner: number): { marte: boolean; pts: number } {
  const marte = g.s.off[1 - winner] === 0;
  return { marte, pts: marte ? 2 : 1 };
}

function endHand(g: TableMatch, winner: number): void {
  const { marte, pts } = handPoints(g, winner);
  g.score = g.score.with(winner, g.score[winner] + pts);
  g.lastHand = { winner, pts, marte, hand: g.hand };
  g.ev.push({ t: 'hand', ...g.lastHand, score: g.score, target: g.target });
  if (g.score[winner] >= g.target) return;
  g.hand++;
  g.s = freshBoard();
  g.turn = winner;
  g.last = null;
}

function over(g: TableMatch): Outcome | null {
  if (g.target > 1) {
    const winner = g.score.findIndex(points => points >= g.target);
    if (winner < 0) return null;
    const marte = g.lastHand?.marte ? ', ultima mână cu marte' : '';
    const score = `${g.score[winner]}–${g.score[1 - winner]}`;
    return { winner, mult: 1, reason: `partida s-a terminat ${score}${marte}` };
  }
  const winner = g.s.off.indexOf(CHECKERS);
  if (winner < 0) return null;
  const { marte, pts } = handPoints(g, winner);
  return { winner, mult: pts, reason: marte ? 'marte' : '' };
}

function view(g: TableMatch, seat: number) {
  const { s, turn, dice, rolled, last } = g;
  // Callers may pass a record without these match fields, so they have defaults.
  const { target = 1, score = [0, 0], hand = 1, lastHand = null } = g;
  return {
    ...s,
    turn,
    dice,
    rolled,
    last,
    pips: [pips(s, 0), pips(s, 1)],
    need: seat === turn && rolled && dice ? requiredMoves(s, seat, dice) : 0,
    target,
    score,
    hand,
    lastHand,
  };
}

const computer = (g: TableMatch, seat: number, rnd: Rnd): TableGameAction =>
  g.rolled && g.dice ? { type: 'play', moves: botPick(g.s, seat, g.dice, rnd) } : { type: 'roll' };

export const game: Game<TableMatch, TableGameView, TableGameEvent, TableGameAction> = {
  id: 'table',
  minSeats: 2,
  newGame,
  current: g => g.turn,
  turnMs: ({ rolled }, { turnMs = 30_000 }) => (rolled ? turnMs : Math.min(turnMs, THROW_MS)),
  botDelay: ({ rolled }) => (rolled ? 1100 : 700),
  act,
  auto: computer,
  bot: computer,
  over,
  view,
  drain: g => g.ev.splice(0),
};
