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

// Keeps the current game, its clock and the moves that can be undone. Stores the game, the
// statistics and the chosen draw mode on the device.

const STORAGE_KEYS = { game: 'vq_sol_game', stats: 'vq_sol_stats', draw: 'vq_sol_draw' };
const MOST_STEPS = 200;

export const stats = readStats(device.readJson(STORAGE_KEYS.stats));
const stored = readGame(device.readJson(STORAGE_KEYS.game));
let game: Solitaire | undefined = stored;
let steps: Solitaire[] = [];
let chosen = stored?.draw ?? (device.read(STORAGE_KEYS.draw) === '3' ? 3 : 1);

/** While cards are being dealt or moved automatically, the player can't play. */
export const busy = { dealing: false, finishing: false };

export const currentGame = (): Solitaire => game!;
export const isStored = (): boolean => stored !== undefined;
export const blocked = (): boolean => busy.dealing || busy.finishing || currentGame().won;
export const canUndo = (): boolean => steps.length > 0 && !blocked();
export const offersFinish = (): boolean => !busy.finishing && canFinish(currentGame());

export const draws = (): number => chosen;
export const chooseDraws = (draw: number): void => {
  chosen = draw;
};
export const storeDraws = (): void => device.write(STORAGE_KEYS.draw, String(chosen));

/** Updates the time played, if the clock is running. */
export function updateTime(): void {
  const g = currentGame();
  if (g.t0 && !document.hidden) g.time = (Date.now() - g.t0) / 1000;
}

/**
 * Continues the clock when a hidden page becomes visible again, without counting the time between.
 */
export function resumeClock(): void {
  const g = currentGame();
  if (g.t0) g.t0 = Date.now() - g.time * 1000;
}

export function save(): void {
  if (!game || game.won) return;
  device.writeJson(STORAGE_KEYS.game, game);
}

export const forget = (): void => device.remove(STORAGE_KEYS.game);

export function newGame(): void {
  game = deal(chosen, Math.random);
  steps = [];
  stats.games++;
  device.writeJson(STORAGE_KEYS.stats, stats);
}

function step(): void {
  const g = currentGame();
  steps.push(structuredClone(g));
  if (steps.length > MOST_STEPS) steps.shift();
  if (!g.t0) g.t0 = Date.now() - g.time * 1000;
}

export function play(from: Source, to: PileId): { turned: boolean; won: boolean; record: boolean } {
  step();
  const { turned } = move(currentGame(), from, to);
  const won = isComplete(currentGame());
  if (!won) {
    save();
    return { turned, won, record: false };
  }
  updateTime();
  win(currentGame());
  const record = countWin(stats, currentGame());
  device.writeJson(STORAGE_KEYS.stats, stats);
  forget();
  return { turned, won, record };
}

export function turnStock(): 'turned' | 'recycled' {
  step();
  const done = drawStock(currentGame());
  save();
  return done;
}

/** Takes back one move, but not the time it took. */
export function undo(): void {
  const { time, t0 } = currentGame();
  const before = steps.pop();
  if (!before) return;
  game = { ...before, time, t0 };
  save();
}
