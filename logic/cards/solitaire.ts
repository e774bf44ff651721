import type { CardText } from '../base/cards.ts';
import { type Rnd, shuffle } from '../base/chance.ts';
import { fieldOf, list, record } from '../base/input.ts';

// Klondike solitaire: seven columns, a stock, and four foundations built up from the ace. The page
// runs the clock and keeps earlier states for undo.

const ORDER = 'A23456789TJQK';

export interface PileCard {
  c: CardText;
  up: boolean;
}

export interface Solitaire {
  /** In this pile and all others, the last card is the top one. */
  stock: PileCard[];
  waste: PileCard[];
  found: PileCard[][];
  tab: PileCard[][];
  moves: number;
  score: number;
  /**
   * Start time of the running clock, set back by the time already played; 0 while the clock is
   * stopped.
   */
  t0: number;
  /** Playing time in seconds. */
  time: number;
  /** How many cards are turned over from the stock at once: 1 or 3. */
  draw: number;
  passes: number;
  won: boolean;
  bonus: number;
}

/** Name of a pile: "stock", "waste", "f0" to "f3" for foundations, "t0" to "t6" for columns. */
export type PileId = string;

/** The cards to move: the one at index `idx` of the pile and all cards on top of it. */
export interface Source {
  pile: PileId;
  idx: number;
}

export const FOUNDATIONS: PileId[] = ['f0', 'f1', 'f2', 'f3'];
export const COLUMNS: PileId[] = ['t0', 't1', 't2', 't3', 't4', 't5', 't6'];

const value = (card: CardText): number => ORDER.indexOf(card[0]) + 1;
const red = (card: CardText): boolean => 'hd'.includes(card[1]);
const top = <T>(pile: T[]): T | undefined => pile[pile.length - 1];

export function deal(draw: number, rnd: Rnd): Solitaire {
  const cards = shuffle(
    [...'shdc'].flatMap(suit => [...ORDER].map(rank => rank + suit)),
    rnd,
  );
  const tab: PileCard[][] = COLUMNS.map(() => []);
  for (let row = 0; row < tab.length; row++) {
    for (let column = row; column < tab.length; column++)
      tab[column].push({ c: cards.shift()!, up: column === row });
  }
  const stock = cards.map(c => ({ c, up: false }));
  const found: PileCard[][] = FOUNDATIONS.map(() => []);
  const counters = { moves: 0, score: 0, t0: 0, time: 0, passes: 0, bonus: 0 };
  return { stock, waste: [], found, tab, ...counters, draw, won: false };
}

export function pileOf(g: Solitaire, id: PileId): PileCard[] {
  if (id === 'stock') return g.stock;
  if (id === 'waste') return g.waste;
  return (id[0] === 'f' ? g.found : g.tab)[Number(id[1])];
}

function canFound(g: Solitaire, card: CardText, pile: PileId): boolean {
  const on = top(pileOf(g, pile));
  return on ? on.c[1] === card[1] && value(card) === value(on.c) + 1 : value(card) === 1;
}

function canTab(g: Solitaire, card: CardText, pile: PileId): boolean {
  const on = top(pileOf(g, pile));
  if (!on) return value(card) === 13;
  return on.up && red(on.c) !== red(card) && value(card) === value(on.c) - 1;
}

/** Returns where the card lies, or undefined if it can't be picked up. */
export function findCard(g: Solitaire, card: CardText): Source | undefined {
  for (const pile of ['waste', ...FOUNDATIONS]) {
    const cards = pileOf(g, pile);
    if (top(cards)?.c === card) return { pile, idx: cards.length - 1 };
  }
  for (const pile of COLUMNS) {
    const idx = pileOf(g, pile).findIndex(({ c, up }) => up && c === card);
    if (idx >= 0) return { pile, idx };
  }
  return undefined;
}

export function legal(g: Solitaire, from: Source, to: PileId): boolean {
  const moved = pileOf(g, from.pile).slice(from.idx);
  if (to === from.pile || moved.length === 0) return false;
  if (to[0] === 'f') return moved.length === 1 && canFound(g, moved[0].c, to);
  return to[0] === 't' && canTab(g, moved[0].c, to);
}

/** Moves cards to a pile that accepts them. Returns whether this turned over a face-down card. */
export function move(g: Solitaire, from: Source, to: PileId): { turned: boolean } {
  const left = pileOf(g, from.pile);
  pileOf(g, to).push(...left.splice(from.idx));
  g.moves++;
  if (to[0] === 'f') g.score += 10;
  else if (from.pile === 'waste') g.score += 5;
  else if (from.pile[0] === 'f') g.score = Math.max(0, g.score - 15);
  const hidden = from.pile[0] === 't' ? top(left) : undefined;
  if (!hidden || hidden.up) return { turned: false };
  hidden.up = true;
  g.score += 5;
  return { turned: true };
}

/** Returns whether a click on the stock does anything: not if stock and waste are both empty. */
export const canDraw = (g: Solitaire): boolean => g.stock.length + g.waste.length > 0;

export function drawStock(g: Solitaire): 'turned' | 'recycled' {
  g.moves++;
  if (g.stock.length > 0) {
    const turned = g.stock.splice(-g.draw).reverse();
    g.waste.push(...turned.map(({ c }) => ({ c, up: true })));
    return 'turned';
  }
  g.stock = g.waste.reverse().map(({ c }) => ({ c, up: false }));
  g.waste = [];
  g.passes++;
  if (g.draw === 1) g.score = Math.max(0, g.score - 100);
  return 'recycled';
}

/**
 * Returns the pile to which a tapped card moves: a foundation if possible, else a column, empty
 * ones last.
 */
export function bestTarget(g: Solitaire, from: Source): PileId | undefined {
  const home = from.pile[0] !== 'f' && FOUNDATIONS.find(pile => legal(g, from, pile));
  if (home) return home;
  const open = COLUMNS.filter(pile => legal(g, from, pile));
  const onCards = open.find(pile => pileOf(g, pile).length > 0);
  // A king that already begins a column gains nothing by moving to an empty column.
  const heads = from.pile[0] === 't' && from.idx === 0;
  return onCards ?? (heads ? undefined : open[0]);
}

/**
 * Returns whether the rest of the game can be played automatically: stock and waste are empty, and
 * all cards are face up.
 */
export const canFinish = (g: Solitaire): boolean =>
  !g.won &&
  !canDraw(g) &&
  g.tab.some(column => column.length > 0) &&
  g.tab.every(column => column.every(({ up }) => up));

/** Returns the next automatic move to a foundation, with the lowest card that fits. */
export function finishStep(g: Solitaire): { from: Source; to: PileId } | undefined {
  const steps = COLUMNS.flatMap(pile => {
    const idx = pileOf(g, pile).length - 1;
    const from = { pile, idx };
    const to = idx >= 0 && FOUNDATIONS.find(home => legal(g, from, home));
    return to ? [{ from, to, rank: value(pileOf(g, pile)[idx].c) }] : [];
  });
  return steps.sort((a, b) => a.rank - b.rank)[0];
}

export const isComplete = (g: Solitaire): boolean => g.found.every(pile => pile.length === 13);

/**
 * Marks the game as won and adds a time bonus: the faster, the higher, but none for 30 seconds or
 * less.
 */
export function win(g: Solitaire): void {
  g.won = true;
  g.t0 = 0;
  g.bonus = g.time > 30 ? Math.round(700_000 / g.time) : 0;
  g.score += g.bonus;
}

interface Stats {
  best: number;
  /** Shortest winning time in whole seconds; 0 before the first win. */
  bestTime: number;
  wins: number;
  games: number;
}

/** Adds a won game to the statistics and returns whether its score is a new record. */
export function countWin(stats: Stats, g: Solitaire): boolean {
  const time = Math.round(g.time);
  const record = g.score > stats.best;
  stats.wins++;
  if (record) stats.best = g.score;
  if (stats.bestTime === 0 || time < stats.bestTime) stats.bestTime = time;
  return record;
}

const count = (value: unknown): number =>
  typeof value === 'number' && value >= 0 && Number.isFinite(value) ? value : 0;

export function readStats(stored: unknown): Stats {
  const { best, bestTime, wins, games } = record(stored);
  return { best: count(best), bestTime: count(bestTime), wins: count(wins), games: count(games) };
}

const readPile = (stored: unknown): PileCard[] | undefined => {
  const cards = list(stored).map(card => ({
    c: fieldOf(card, 'c'),
    up: fieldOf(card, 'up') === true,
  }));
  const known = cards.every(({ c }) => typeof c === 'string' && /^[A2-9TJQK][shdc]$/.test(c));
  return Array.isArray(stored) && known ? (cards as PileCard[]) : undefined;
};

/** Reads a stored game. Returns undefined if it is already won or the data is damaged. */
export function readGame(stored: unknown): Solitaire | undefined {
  const { stock, waste, found, tab, won, draw, ...rest } = record(stored);
  const piles = [stock, waste, ...list(found), ...list(tab)].map(readPile);
  const whole = list(found).length === FOUNDATIONS.length && list(tab).length === COLUMNS.length;
  if (won || !whole || piles.some(pile => !pile)) return undefined;
  const [first, second, ...others] = piles as PileCard[][];
  return {
    stock: first,
    waste: second,
    found: others.slice(0, FOUNDATIONS.length),
    tab: others.slice(FOUNDATIONS.length),
    moves: count(rest.moves),
    score: count(rest.score),
    time: count(rest.time),
    passes: count(rest.passes),
    draw: draw === 3 ? 3 : 1,
    t0: 0,
    won: false,
    bonus: 0,
  };
}
