import type { Grid } from '../../../logic/slots/engine.ts';
import { VeskProfile } from '../../player/profile.ts';

export const S = {
  /** `showing` means that a win is displayed, which the player can collect or gamble. */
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
  /**
   * Win that the player has collected but the server hasn't credited yet. The next spin may already
   * stake it.
   */
  uncredited: 0,
  celebrating: false,
};

export const player = VeskProfile.get();

export const totalBet = (): number => S.lines * S.bet;

/** Returns the credit that the player can stake now. */
export const availableCredit = (): number => player.credit + S.uncredited;
