/*
 * Handles a new level: it stops auto-play, brings credit and stake up to date, tells listeners and
 * opens a window. The caller passes in how to continue, which happens only after that window
 * closes.
 */
import type { LevelUp } from '../../../logic/base/records.ts';
import { scope } from '../../base/scope.ts';
import { fmt } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { autoOff } from './auto.ts';
import { syncCredit } from './credit.ts';
import { showModal } from './message.ts';
import { emit } from './published-events.ts';
import { limitStake } from './stake.ts';
import { S } from './state.ts';
import { showState } from './view.ts';

/** Announces a new level. Auto-play pauses until the player closes the window. */
export function showLevelUp({ level, bonus }: LevelUp, goOn: () => void): void {
  // Read before autoOff(), because the button's callback needs the earlier value to decide whether
  // to call goOn.
  const wasAuto = S.auto;
  autoOff();
  syncCredit();
  emit('levelup', { level, bonus });
  scope.VeskAds?.interstitial('levelup');
  limitStake();
  const text = `Ai ajuns la nivelul ${level}. Bonus: +${fmt(bonus)} credite. Pariul maxim este acum ${VeskProfile.maxBet()}.`;
  showModal('NIVEL NOU!', text, 'CONTINUĂ', () => {
    showState();
    if (wasAuto) goOn();
  });
  showState();
}
