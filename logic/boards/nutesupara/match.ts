/*
 * Runs a Ludo match as a state machine on one mutable object. `act` checks the seat and passes the
 * action on to `roll` or `move`, which take the legal moves from the board rules and either keep
 * the turn or hand it on. `dice` tells the two phases apart: null means a roll is due, a number
 * means a move is due. Each change also queues events, which `drain` hands over, while `view`
 * builds a separate copy of the state for display.
 */
import { type Rnd, randomInt } from '../../base/chance.ts';
import { record, wholeFromText } from '../../base/input.ts';
import {
  type Action,
  type Game,
  type MatchPlayer,
  type Outcome,
  type Reply,
  refuse,
} from '../../match/game.ts';
import { colorsFor, type Move, moves, N, type Position, stuck, TRACK } from './board.ts';
import { botPick } from './think.ts';

export interface LudoMatch {
  s: Position;
  /** Number of seats. */
  n: number;
  turn: number;
  /** The rolled number that the player must now play; null before the roll. */
  dice: number | null;
  /** How many more times the current player may roll. */
  tries: number;
  last: (Move & { seat: number }) | null;
  result: { winner: number; reason: string } | null;
  ev: LudoEvent[];
}

/**
 * In a roll, `v` is the number rolled and `n` the count of legal moves it allows. In a move,
 * `home` is true only when the piece enters the home column, not when it advances inside it.
 */
export type LudoEvent =
  | { t: 'first' | 'pass' | 'again'; seat: number }
  | { t: 'roll'; seat: number; v: number; n: number; tries: number }
  | ({ t: 'move'; seat: number; d: number; home: boolean } & Move);

export type LudoAction = { type: 'roll' } | { type: 'move'; piece: number; auto?: true };
export type LudoView = ReturnType<typeof view>;

const homeOf = (s: Position, seat: number): number => s.pcs[seat].filter(at => at >= TRACK).length;

function newGame(players: MatchPlayer[], rnd: Rnd = Math.random): LudoMatch {
  const n = players.length;
  // The remainder keeps the seat below `n` even if the draw were to return `n` itself.
  const turn = randomInt(n, rnd) % n;
  const g: LudoMatch = {
    s: { pcs: players.map(() => Array(N).fill(-1)), col: colorsFor(n) },
    n,
    turn,
    dice: null,
    tries: 0,
    last: null,
    result: null,
    ev: [{ t: 'first', seat: turn }],
  };
  begin(g);
  return g;
}

/** Lets the current player roll. A player who can only move with a six gets three tries. */
function begin(g: LudoMatch): void {
  g.dice = null;
  g.tries = stuck(g.s, g.turn) ? 3 : 1;
}

/**
 * Queues no event itself; `roll` adds one when a turn ends without a move.
 */
function pass(g: LudoMatch): Reply {
  g.turn = (g.turn + 1) % g.n;
  begin(g);
  return { ok: true };
}

function act(g: LudoMatch, seat: number, action: Action, rnd: Rnd = Math.random): Reply {
  if (g.result) return refuse('Partida s-a terminat.');
  if (seat !== g.turn) return refuse('Nu e rândul tău.');
  const { type, piece } = record(action);
  if (type === 'roll') return roll(g, seat, rnd);
  if (type === 'move') return move(g, seat, wholeFromText(piece));
  return refuse('Acțiune necunoscută.');
}

function roll(g: LudoMatch, seat: number, rnd: Rnd): Reply {
  if (g.dice) return refuse('Ai aruncat deja: mută o piesă.');
  const v = 1 + Math.min(5, randomInt(6, rnd));
  const n = moves(g.s, seat, v).length;
  g.dice = v;
  g.tries--;
  g.ev.push({ t: 'roll', seat, v, n, tries: g.tries });
  if (n > 0) return { ok: true };
  // A six without a legal move still earns a new roll, with the tries counted afresh. Otherwise
  // the remaining tries are used up before the turn passes.
  if (v === 6) begin(g);
  else if (g.tries > 0) g.dice = null;
  else {
    g.ev.push({ t: 'pass', seat });
    pass(g);
  }
  return { ok: true };
}

/**
 * Input that yields no number becomes −1, which matches no piece and so gets the general refusal.
 */
function move(g: LudoMatch, seat: number, piece = -1): Reply {
  const { s, dice } = g;
  if (!dice) return refuse('Întâi aruncă zarul.');
  const made = moves(s, seat, dice).find(each => each.piece === piece);
  if (!made) {
    const waits = s.pcs[seat][piece] === -1;
    return refuse(waits ? 'Din bază ieși doar cu 6.' : `Piesa asta nu poate muta cu ${dice}.`);
  }
  const { from, to, cap } = made;
  s.pcs[seat][piece] = to;
  // `cap` was worked out before the piece moved and holds only other seats' pieces, so the moved
  // piece is never sent back.
  for (const hit of cap) s.pcs[hit.seat][hit.piece] = -1;
  g.last = { seat, ...made };
  g.ev.push({ t: 'move', seat, ...made, d: dice, home: to >= TRACK && from < TRACK });
  // Winning is checked before the six, so a final move made with a six ends the match instead of
  // granting another roll.
  if (homeOf(s, seat) === N) {
    g.dice = null;
    g.result = { winner: seat, reason: `toate cele ${N} piese au ajuns în casă` };
  } else if (dice === 6) {
    begin(g);
    g.ev.push({ t: 'again', seat });
  } else pass(g);
  return { ok: true };
}

const over = ({ result }: LudoMatch): Outcome | null => result && { mult: 1, ...result };

const copyOf = (move: Move): Move => ({ ...move, cap: move.cap.map(hit => ({ ...hit })) });

function view(g: LudoMatch) {
  const { s, turn, dice, tries, last } = g;
  const open = dice && !g.result ? moves(s, turn, dice) : [];
  return {
    pcs: s.pcs.map(pieces => [...pieces]),
    col: [...s.col],
    turn,
    dice,
    tries,
    last: last && { seat: last.seat, ...copyOf(last) },
    home: s.pcs.map((_, seat) => homeOf(s, seat)),
    can: open.map(({ piece, to, cap }) => ({ piece, to, cap: cap.length })),
  };
}

export const fromView = ({ pcs, col }: Pick<LudoView, 'pcs' | 'col'>): Position => ({
  pcs: pcs.map(pieces => [...pieces]),
  col: [...col],
});

/**
 * While `dice` is set there is at least one legal move, since `roll` clears it otherwise.
 */
const computer = (g: LudoMatch, seat: number, rnd: Rnd = Math.random): LudoAction =>
  g.dice ? { type: 'move', piece: botPick(g.s, seat, g.dice, rnd)?.piece ?? 0 } : { type: 'roll' };

export const game: Game<LudoMatch, LudoView, LudoEvent, LudoAction> & {
  begin: typeof begin;
  pass: typeof pass;
} = {
  id: 'nutesupara',
  minSeats: 2,
  newGame,
  begin,
  current: g => (g.result ? -1 : g.turn),
  botDelay: ({ dice }) =>
    dice ? 750 + randomInt(400, Math.random) : 650 + randomInt(450, Math.random),
  act,
  pass,
  auto: computer,
  bot: computer,
  over,
  view,
  // Empties the queue in place and returns its contents, so each event is delivered once.
  drain: g => g.ev.splice(0),
};
