import {
  canFinish,
  countWin,
  deal,
  drawStock,
  isComplete,
  move,
  type PileId,
  readGame,
  readStats,
  type Solitaire,
  type Source,
  win,
} from '../../../logic/cards/solitaire.ts';
import { device } from '../../base/storage.ts';

// The current game with its clock and the moves that can be undone, and what the device stores of
// it.

const KEPT = { game: 'vq_sol_game', stats: 'vq_sol_stats', draw: 'vq_sol_draw' };
const MOST_STEPS = 200;

export const stats = readStats(device.readJson(KEPT.stats));
const stored = readGame(device.readJson(KEPT.game));
let game: Solitaire | undefined = stored;
let steps: Solitaire[] = [];
let chosen = stored?.draw ?? (device.read(KEPT.draw) === '3' ? 3 : 1);

/** While cards are being dealt or moved automatically, the player can't play. */
export const busy = { dealing: false, finishing: false };

export const now = (): Solitaire => game!;
export const isStored = (): boolean => stored !== undefined;
export const blocked = (): boolean => busy.dealing || busy.finishing || now().won;
export const canUndo = (): boolean => steps.length > 0 && !blocked();
export const offersFinish = (): boolean => !busy.finishing && canFinish(now());

export const draws = (): number => chosen;
export const chooseDraws = (draw: number): void => {
  chosen = draw;
};
export const keepDraws = (): void => device.write(KEPT.draw, String(chosen));

/** Updates the time played, if the clock is running. */
export function measure(): void {
  const g = now();
  if (g.t0 && !document.hidden) g.time = (Date.now() - g.t0) / 1000;
}

/**
 * Continues the clock when a hidden page becomes visible again, without counting the time between.
 */
export function resumeClock(): void {
  const g = now();
  if (g.t0) g.t0 = Date.now() - g.time * 1000;
}

export function save(): void {
  if (!game || game.won) return;
  device.writeJson(KEPT.game, game);
}

export const forget = (): void => device.remove(KEPT.game);

export function newGame(): void {
  game = deal(chosen, Math.random);
  steps = [];
  stats.games++;
  device.writeJson(KEPT.stats, stats);
}

function step(): void {
  const g = now();
  steps.push(structuredClone(g));
  if (steps.length > MOST_STEPS) steps.shift();
  if (!g.t0) g.t0 = Date.now() - g.time * 1000;
}

export function play(from: Source, to: PileId): { turned: boolean; won: boolean; record: boolean } {
  step();
  const { turned } = move(now(), from, to);
  const won = isComplete(now());
  if (!won) {
    save();
    return { turned, won, record: false };
  }
  measure();
  win(now());
  const record = countWin(stats, now());
  device.writeJson(KEPT.stats, stats);
  forget();
  return { turned, won, record };
}

export function turnStock(): 'turned' | 'recycled' {
  step();
  const done = drawStock(now());
  save();
  return done;
}

/** Takes back one move, but not the time it took. */
export function undo(): void {
  const { time, t0 } = now();
  const before = steps.pop();
  if (!before) return;
  game = { ...before, time, t0 };
  save();
}
