import type { LogicContext, ProfileSnapshot, Settings } from '../base/records.ts';
import type { Grid } from './engine.ts';
import type { GambleCard } from './gamble.ts';
import type { SlotTheme } from './theme.ts';

/** The state of a player's slot game that is stored between two requests. */
export interface ReelSession {
  grid: Grid | null;
  holdAllowed: boolean;
  inFS: boolean;
  fsLeft: number;
  fsTotal: number;
  fsWin: number;
  fsLines: number;
  fsBet: number;
  fsCount: number;
  /** Pending win, which has not been paid out yet. */
  win: number;
  gStep: number;
  gHist: string[];
  /** The next gamble card, if it was already drawn to give a hint. */
  gNext?: GambleCard | null;
  meter?: number;
  /**
   * Sum of the meter's points, each multiplied by the line bet at which it was won. Divided by the
   * number of points, it gives the average bet.
   */
  meterStake?: number;
}

export const newSession = (): ReelSession => ({
  grid: null,
  holdAllowed: false,
  inFS: false,
  fsLeft: 0,
  fsTotal: 0,
  fsWin: 0,
  fsLines: 0,
  fsBet: 0,
  fsCount: 0,
  win: 0,
  gStep: 0,
  gHist: [],
});

export type SlotContext = LogicContext & { theme: SlotTheme };

/** Returns the bets per line that players may choose. */
export const lineBets = ({ bets }: Settings): number[] =>
  Array.isArray(bets) && bets.length > 0 ? bets : [1, 2, 3, 4, 5, 10, 20];

export function pay(p: ProfileSnapshot, amount: number): void {
  p.credit += amount;
  p.bestWin = Math.max(p.bestWin, amount);
}
