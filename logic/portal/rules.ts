import { bonusText, claimTimed, launchBonus, timedBonus } from './bonus.ts';
import { levelInfo, maxBet, progress, recordSpin } from './levels.ts';
import { DEFAULTS, merge } from './settings.ts';

export const VeskRules = {
  DEFAULTS,
  merge,
  levelInfo,
  maxBet,
  progress,
  recordSpin,
  launchBonus,
  timedBonus,
  claimTimed,
  bonusText,
};
