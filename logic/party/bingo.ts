import { type Rnd, shuffle } from '../base/chance.ts';
import { numberOf } from '../base/input.ts';
import { type Action, type Game, type GameConfig, type Reply, refuse } from '../match/game.ts';
import { DRAW_SEC, MAX_CARDS } from './bingo.facts.ts';
import { sharedOutcome } from './outcome.ts';

// 75-ball bingo. Players have nothing to do: the turns only set the pace of the balls, whose order
// is fixed when the match begins.

/**
 * The 25 numbers of a card, row by row. Each column has ascending numbers of its letter; 0 is the
 * free centre.
 */
export type BingoCard = number[];
export type BingoMode = 'linie' | 'plin';

interface BingoWin {
  seat: number;
  card: number;
  /** The cells of the completed line or card. */
  line: number[];
}

export interface BingoGame {
  n: number;
  mode: BingoMode;
  drawMs: number;
  nCards: number;
  /** All bingo cards, by seat. */
  cards: BingoCard[][];
  /** Balls still to be drawn; the next one is at the end of the list. */
  bag: number[];
  drawn: number[];
  caller: number;
  result: { winners: number[]; wins: BingoWin[]; reason: string } | null;
  first: boolean;
  ev: BingoEvent[];
}

export type BingoEvent =
  | { t: 'bingo_start'; mode: BingoMode; cards: number }
  | { t: 'ball'; n: number; letter: string; count: number }
  | { t: 'bingo'; seats: number[]; wins: BingoWin[] };
export type BingoView = ReturnType<typeof view>;

const LETTERS = 'BINGO';
const PER_LETTER = 15;
const BALLS = 75;
const CENTRE = 12;
/** Time to look at the cards before the first ball. */
const LOOK_MS = 2500;

const five = [0, 1, 2, 3, 4];
const LINES = [
  ...five.map(row => five.map(i => row * 5 + i)),
  ...five.map(column => five.map(i => i * 5 + column)),
  five.map(i => i * 6),
  five.map(i => (i + 1) * 4),
];
const ALL = Array.from({ length: 25 }, (_, cell) => cell);

const letterOf = (n: number): string => LETTERS[Math.floor((n - 1) / PER_LETTER)];

function makeCard(rnd: Rnd): BingoCard {
  const columns = five.map(column => {
    const numbers = Array.from({ length: PER_LETTER }, (_, i) => column * PER_LETTER + i + 1);
    return shuffle(numbers, rnd)
      .slice(0, 5)
      .sort((a, b) => a - b);
  });
  return ALL.map(cell => (cell === CENTRE ? 0 : columns[cell % 5][Math.floor(cell / 5)]));
}

const linesOf = (mode: BingoMode): number[][] => (mode === 'plin' ? [ALL] : LINES);

const missingCells = (card: BingoCard, line: number[], drawn: ReadonlySet<number>): number[] =>
  line.filter(cell => card[cell] !== 0 && !drawn.has(card[cell]));

/** Returns how many more numbers a card needs to win. */
const missing = (card: BingoCard, drawn: ReadonlySet<number>, mode: BingoMode): number =>
  Math.min(...linesOf(mode).map(line => missingCells(card, line, drawn).length));

/** Returns the cells that would win at once if their number were drawn next. */
const needed = (card: BingoCard, drawn: ReadonlySet<number>, mode: BingoMode): number[] =>
  linesOf(mode).flatMap(line => {
    const cells = missingCells(card, line, drawn);
    return cells.length === 1 ? cells : [];
  });

const winLine = (card: BingoCard, drawn: ReadonlySet<number>, mode: BingoMode): number[] | null =>
  linesOf(mode).find(line => missingCells(card, line, drawn).length === 0) ?? null;

const within = (value: number, min: number, max: number): number =>
  Math.min(max, Math.max(min, value));

function newGame(players: unknown[], rnd: Rnd = Math.random, cfg: GameConfig = {}): BingoGame {
  const nCards = within(Math.floor(numberOf(cfg.cards)) || 2, 1, MAX_CARDS);
  const mode = cfg.mode === 'plin' ? 'plin' : 'linie';
  const cards = players.map(() => Array.from({ length: nCards }, () => makeCard(rnd)));
  return {
    n: players.length,
    mode,
    drawMs: within((numberOf(cfg.drawSec) || 3) * 1000, 1500, 1000 * DRAW_SEC[1]),
    nCards,
    cards,
    bag: shuffle(
      Array.from({ length: BALLS }, (_, i) => i + 1),
      rnd,
    ),
    drawn: [],
    caller: 0,
    result: null,
    first: true,
    ev: [{ t: 'bingo_start', mode, cards: nCards }],
  };
}

function act(g: BingoGame, seat: number, action: Action): Reply {
  if (g.result) return refuse('Partida s-a terminat.');
  if (seat !== g.caller) return refuse('Bilele se extrag singure.');
  if (action?.type !== 'draw') return refuse('Acțiune necunoscută.');

  const ball = g.bag.pop()!;
  g.drawn.push(ball);
  g.first = false;
  const count = g.drawn.length;
  g.ev.push({ t: 'ball', n: ball, letter: letterOf(ball), count });

  const drawn = new Set(g.drawn);
  const wins = g.cards.flatMap((own, owner) =>
    own.flatMap((numbers, card) => {
      const line = winLine(numbers, drawn, g.mode);
      return line ? { seat: owner, card, line } : [];
    }),
  );
  if (wins.length > 0) {
    const winners = [...new Set(wins.map(win => win.seat))];
    g.result = { winners, wins, reason: `BINGO la bila ${count}` };
    g.ev.push({ t: 'bingo', seats: winners, wins });
  }
  g.caller = (g.caller + 1) % g.n;
  return { ok: true };
}

function view(g: BingoGame, seat: number) {
  const drawn = new Set(g.drawn);
  return {
    mode: g.mode,
    nCards: g.nCards,
    drawMs: g.drawMs,
    drawn: [...g.drawn],
    last: g.drawn.at(-1) ?? 0,
    cards: (g.cards[seat] ?? []).map(card => [...card]),
    /** For each seat, how many more numbers its best card needs to win. */
    best: g.cards.map(own => Math.min(...own.map(card => missing(card, drawn, g.mode)))),
    wins: (g.result?.wins ?? []).map(win => ({
      ...win,
      line: [...win.line],
      nums: [...g.cards[win.seat][win.card]],
    })),
    ended: g.result !== null,
  };
}

const draw = () => ({ type: 'draw' as const });
const turnMs = (g: BingoGame) => g.drawMs + (g.first ? LOOK_MS : 0);

const game: Game<BingoGame, BingoView, BingoEvent, { type: 'draw' }> = {
  id: 'bingo',
  minSeats: 2,
  quietTimeout: true,
  playsItself: true,
  newGame,
  current: g => (g.result ? -1 : g.caller),
  turnMs,
  botDelay: turnMs,
  act,
  auto: draw,
  bot: draw,
  over: g => (g.result ? sharedOutcome(g.result.winners, g.n, g.result.reason) : null),
  view,
  drain: g => g.ev.splice(0),
};

export const BingoEngine = {
  Game: game,
  makeCard,
  missing,
  needed,
  winLine,
  LINES,
  letterOf,
  LETTERS,
};
