import type { LogicContext, ProfileSnapshot, Settings } from '../base/records.ts';
import type { Grid } from './engine.ts';
import type { GambleCard } from './gamble.ts';
import type { SlotTheme } from './theme.ts';

/** What is kept of one player's slot game between two requests. */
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
  /** Won, not yet paid out. */
  win: number;
  gStep: number;
  gHist: string[];
  /** The next gamble card, drawn ahead. */
  gNext?: GambleCard | null;
  meter?: number;
  /** Points times line bet of all points on the meter: gives their average bet. */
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

/** The bets per line that the portal offers. */
export const lineBets = ({ bets }: Settings): number[] =>
  Array.isArray(bets) && bets.length > 0 ? bets : [1, 2, 3, 4, 5, 10, 20];

export function pay(p: ProfileSnapshot, amount: number): void {
  p.credit += amount;
  p.bestWin = Math.max(p.bestWin, amount);
}
