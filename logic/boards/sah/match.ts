/*
 * Runs a chess match between two seats on top of the rules and the computer player. `turnMs`
 * starts the clock of the player to move, and `act` then charges the time used, checks the action
 * and either ends the match or plays the move. Playing a move updates the position, the history,
 * the repetition counts and the events before the result is decided. Everything lives in one
 * `ChessMatch` object that these functions change in place, while `view` builds a separate picture
 * of it.
 */
import { type Rnd, randomInt } from '../../base/chance.ts';
import { wholeFromText } from '../../base/input.ts';
import { now } from '../../base/platform.ts';
import { oneOf } from '../../match/facts.ts';
import {
  type Action,
  type Game,
  type GameConfig,
  type MatchPlayer,
  type Outcome,
  type Reply,
  refuse,
} from '../../match/game.ts';
import { BOT_LEVELS, CLOCK } from '../sah.facts.ts';
import { type ChessPosition, parseFen, posKey, QUIET_MOVES, toFen } from './position.ts';
import { type ChessMove, type End, inCheck, legal, make, san, status } from './rules.ts';
import { botMove, botMoveLv, fromOldLevel, TOP_LEVEL } from './think.ts';

/**
 * Squares count row by row from a8 = 0 to h1 = 63, so e1 is 60.
 */
interface Played {
  from: number;
  to: number;
  seat: number;
}

export interface ChessMatch {
  s: ChessPosition;
  /** The seat that plays White. */
  white: number;
  botLv10: number;
  last: Played | null;
  hist: string[];
  /** How often each position has occurred, for the draw by repetition. */
  seen: Record<string, number>;
  /**
   * Pieces taken by each colour: `w` lists what White has captured.
   */
  caps: { w: string[]; b: string[] };
  /**
   * Stays null while the match is running; once it is set, `act` refuses everything.
   */
  result: { winner: number; reason: string } | { draw: true; reason: string } | null;
  /**
   * Events collect here until `drain` hands them over.
   */
  ev: SahEvent[];
  /** Time that each seat has left, in milliseconds. */
  clock: number[];
  clockMs: number;
  /** When the clock of the player to move was started; 0 before the first turn. */
  tick: number;
  /** Whether this is a tournament match, which must have a winner even after a draw. */
  tour: boolean;
}

export type SahEvent =
  | { t: 'first' | 'resign' | 'flag'; seat: number }
  | ({ t: 'move'; san: string; promo: string } & Played &
      Record<'cap' | 'castle' | 'check' | 'ep', boolean>);

/**
 * A timeout may carry a move, which is played if the player turns out to have time left.
 */
export type SahAction =
  | { type: 'move'; from: number; to: number; promo: string }
  | { type: 'resign' }
  | { type: 'timeout'; from?: number; to?: number; promo?: string };

export type SahView = ReturnType<typeof view>;

const MINUTE = 60_000;
/**
 * When the table's timer fires, a player with less time left than this has lost on time, because
 * timer and chess clock may differ slightly.
 */
const TIMEOUT_TOLERANCE_MS = 1000;

/**
 * The type demands a text for each drawn ending, so a new kind of `End` won't compile without one.
 */
const DRAWS: Record<Exclude<End, '' | 'mate'>, string> = {
  stalemate: 'remiză: pat (nu mai poate muta, dar nu e în șah)',
  material: 'remiză: material insuficient pentru mat',
  fifty: `remiză: ${QUIET_MOVES} de mutări fără captură sau mutare de pion`,
  repeat: 'remiză: aceeași poziție de 3 ori',
};
const BLACK_GOES_ON = ' · la turneu, la remiză merge mai departe jucătorul cu negrele';

function newGame(players: MatchPlayer[], rnd: Rnd = Math.random, cfg: GameConfig = {}): ChessMatch {
  const white = rnd() < 0.5 ? 0 : 1;
  // A missing, zero or unreadable value becomes 10 minutes before the limits apply; 200 becomes 90
  // and −5 becomes 1.
  const minutes = Math.min(CLOCK.max, Math.max(CLOCK.min, Number(cfg.clockMin) || 10));
  const s = parseFen();
  return {
    s,
    white,
    botLv10: levelOf(players, cfg),
    last: null,
    hist: [],
    seen: { [posKey(s)]: 1 },
    caps: { w: [], b: [] },
    result: null,
    ev: [{ t: 'first', seat: white }],
    clock: [minutes * MINUTE, minutes * MINUTE],
    clockMs: minutes * MINUTE,
    tick: 0,
    tour: Boolean(cfg.tourney),
  };
}

/** Returns the computer's level (1 to 10): the one that a player chose, else that of the table. */
function levelOf(players: MatchPlayer[], { botLevel }: GameConfig): number {
  // Bots count as 0, which is outside the valid range, so the first person with a valid level
  // decides.
  const chosen = players.map(({ bot, botLv }) => (bot ? 0 : Math.round(botLv)));
  return chosen.find(lv => lv >= 1 && lv <= TOP_LEVEL) ?? fromOldLevel(oneOf(botLevel, BOT_LEVELS));
}

/**
 * With White in seat 1, White's turn gives 1 and Black's gives 0.
 */
const toMove = (g: ChessMatch): number => (g.s.turn === 'w' ? g.white : 1 - g.white);
const current = (g: ChessMatch): number => (g.result ? -1 : toMove(g));

/** Starts the clock of the player to move and returns how long the table waits for the move. */
function turnMs(g: ChessMatch): number {
  g.tick = now();
  // The extra 250 ms let the clock reach zero before the timer fires. With nothing left, the wait
  // is still 550 ms.
  return Math.max(300, g.clock[toMove(g)]) + 250;
}

/**
 * Only the player to move loses time. After the end `current` is −1, so both clocks stand still.
 */
const timeLeft = (g: ChessMatch, seat: number, time: number): number =>
  g.tick && seat === current(g) ? Math.max(0, g.clock[seat] - (time - g.tick)) : g.clock[seat];

function updateClock(g: ChessMatch, seat: number): void {
  const time = now();
  g.clock[seat] = timeLeft(g, seat, time);
  // Moving the start forward keeps the same stretch of time from being charged twice.
  g.tick = time;
}

function act(g: ChessMatch, seat: number, action: Action): Reply {
  if (g.result) return refuse('Partida s-a terminat.');
  // This comes before the turn check, so a player may also resign while the opponent is thinking.
  if (action.type === 'resign') {
    g.result = { winner: 1 - seat, reason: 'partida s-a încheiat prin abandon' };
    g.ev.push({ t: 'resign', seat });
    return { ok: true };
  }
  if (seat !== toMove(g)) return refuse('Nu e rândul tău.');

  // Time is charged before the move is checked, so a refused move doesn't give it back.
  updateClock(g, seat);
  if (action.type === 'timeout' && g.clock[seat] <= TIMEOUT_TOLERANCE_MS) {
    g.clock[seat] = 0;
    g.result = { winner: 1 - seat, reason: 'timpul a expirat' };
    g.ev.push({ t: 'flag', seat });
    return { ok: true };
  }
  if (action.type !== 'move' && action.type !== 'timeout') return refuse('Acțiune necunoscută.');

  const all = legal(g.s);
  const move = find(all, action);
  if (!move) {
    return refuse(
      inCheck(g.s) ? 'Ești în șah: mutarea trebuie să-ți apere regele.' : 'Mutare nepermisă.',
    );
  }
  play(g, seat, move, all);
  return { ok: true };
}

/**
 * Moves that don't promote ignore `promo`. For a promotion a missing piece means a queen, and a
 * king matches no legal move.
 */
function find(all: ChessMove[], action: Action): ChessMove | undefined {
  const from = wholeFromText(action.from);
  const to = wholeFromText(action.to);
  const promo = String(action.promo || 'q').toLowerCase();
  return all.find(move => move.from === from && move.to === to && (move.promo ?? promo) === promo);
}

function play(g: ChessMatch, seat: number, move: ChessMove, all: ChessMove[]): void {
  const { from, to, cap, promo = '', flag } = move;
  // The name and the capture list need the position before the move, so both come before `make`;
  // afterwards `turn` is the opponent's.
  const name = san(g.s, move, all);
  if (cap) g.caps[g.s.turn].push(cap);
  g.s = make(g.s, move);
  g.last = { from, to, seat };
  g.hist.push(name);
  const key = posKey(g.s);
  // The new position must be counted before `verdict` reads `seen`, or the third repetition would
  // be noticed too late.
  g.seen[key] = (g.seen[key] ?? 0) + 1;
  g.ev.push({
    t: 'move',
    seat,
    from,
    to,
    san: name,
    cap: cap !== '',
    castle: flag === 'O-O' || flag === 'O-O-O',
    promo,
    check: inCheck(g.s),
    ep: flag === 'ep',
  });
  g.result = verdict(g, seat);
}

/**
 * After a move the opponent is to move, so a mate is always won by the mover.
 */
function verdict(g: ChessMatch, mover: number): ChessMatch['result'] {
  const { end } = status(g.s, g.seen);
  if (!end) return null;
  if (end === 'mate') return { winner: mover, reason: 'șah-mat' };
  if (g.tour) return { winner: 1 - g.white, reason: DRAWS[end] + BLACK_GOES_ON };
  return { draw: true, reason: DRAWS[end] };
}

function over({ result }: ChessMatch): Outcome | null {
  if (!result) return null;
  // A draw has no winner of its own, so `winner: 0` is only a filler and `winners` names both
  // seats.
  if ('draw' in result) return { winner: 0, winners: [0, 1], mult: 1, ...result };
  return { mult: 1, ...result };
}

/**
 * Lists are copied, so later moves don't alter a view already handed out. `check` is the square of
 * the threatened king or −1, and `run` is −1 when no clock is running.
 */
function view(g: ChessMatch) {
  const { s, white, last, hist, caps, result, clockMs } = g;
  const time = now();
  return {
    fen: toFen(s),
    board: [...s.b],
    turn: s.turn,
    cast: s.cast,
    ep: s.ep,
    half: s.half,
    full: s.full,
    white,
    last: last && { ...last },
    hist: [...hist],
    caps: { w: [...caps.w], b: [...caps.b] },
    check: inCheck(s) ? s.b.indexOf(s.turn === 'w' ? 'K' : 'k') : -1,
    ended: result !== null,
    botLv: g.botLv10,
    clock: g.clock.map((_, seat) => timeLeft(g, seat, time)),
    clockMs,
    run: g.tick ? current(g) : -1,
  };
}

const moveFields = ({ from, to, promo = '' }: ChessMove) => ({ from, to, promo });

/**
 * Offers a move but leaves the decision to `act`, which either declares the time lost or plays it.
 */
function auto(g: ChessMatch, _seat: number, rnd: Rnd): SahAction {
  const move = botMove(g.s, 0, rnd);
  return { type: 'timeout', ...(move && moveFields(move)) };
}

function bot(g: ChessMatch, _seat: number, rnd: Rnd): SahAction {
  const move = botMoveLv(g.s, g.botLv10, rnd);
  return move ? { type: 'move', ...moveFields(move) } : { type: 'resign' };
}

export const game: Game<ChessMatch, SahView, SahEvent, SahAction> = {
  id: 'sah',
  minSeats: 2,
  newGame,
  current,
  turnMs,
  // The pause grows by 400 ms once six moves, three by each side, have been played.
  botDelay: g => 700 + randomInt(900, Math.random) + (g.hist.length >= 6 ? 400 : 0),
  act,
  auto,
  bot,
  over,
  view,
  // Emptying the list while returning it delivers each event once.
  drain: g => g.ev.splice(0),
  slowBot: true,
  ownClocks: true,
};
