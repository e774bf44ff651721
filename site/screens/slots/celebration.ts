import { need } from '../../base/dom.ts';
import { restartAnimation } from '../../base/motion.ts';
import { showCelebration, type Tier } from './celebration-window.ts';
import { FX } from './particles.ts';
import { S, totalBet } from './state.ts';
import { showWin } from './win-roll.ts';

/** Shows a text for a moment, or counts an amount up while coins rain down. */
export async function celebrate(tier: Tier, shown: string | number): Promise<void> {
  S.celebrating = true;
  if (typeof shown === 'string') {
    FX.fountain(40);
    await showCelebration({ ...tier, content: shown, ms: 1800, stayMs: 1300 });
  } else {
    FX.rain(70);
    FX.fountain(30);
    const pulse = setInterval(() => {
      restartAnimation(need('bwAmt'), 'pop');
      FX.rain(12);
    }, 700);
    const counted = (amount: number) => {
      showWin(amount);
      if (amount === shown) clearInterval(pulse);
    };
    const ms = Math.min(4200, 1600 + (shown / totalBet()) * 40);
    await showCelebration({ ...tier, content: shown, ms, stayMs: 1300, onCount: counted });
  }
  // Coins that are still falling would cover the buttons that the player needs next.
  FX.clear();
  S.celebrating = false;
}
