import type { Grid } from '../../../logic/slots/engine.ts';
import { VeskProfile } from '../../player/profile.ts';

export const S = {
  /** Showing: a win waits on screen to be collected or gambled. */
  phase: 'idle' as 'idle' | 'spinning' | 'showing' | 'gamble',
  lines: 1,
  bet: 1,
  grid: [] as Grid,
  held: [false, false, false, false, false],
  holdAllowed: false,
  auto: false,
  inFS: false,
  fsLeft: 0,
  fsTotal: 0,
  fsWin: 0,
  fsCount: 0,
  fsLines: 0,
  fsBet: 0,
  win: 0,
  gStep: 0,
  /** Collected on screen, not yet on the account: the next spin may already stake it. */
  owed: 0,
  celebrating: false,
};

export const player = VeskProfile.get();

export const totalBet = (): number => S.lines * S.bet;

/** What the player can stake now. */
export const purse = (): number => player.credit + S.owed;
