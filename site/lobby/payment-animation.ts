import { el, need } from '../base/dom.ts';
import { reducedMotion, restartAnimation } from '../base/motion.ts';
import { fmt } from '../base/text.ts';
import { VeskProfile } from '../player/profile.ts';
import { CoinFx } from './coins.ts';
import { creditAnimation, showCredit, showPlayer } from './credit-and-level.ts';

/**
 * Counts the shown credit up. This also runs with reduced motion, because it shows how much was
 * paid.
 */
function countCredit(from: number, to: number, ms: number): void {
  const start = performance.now();
  creditAnimation.counting = true;
  const step = (now: number) => {
    const part = Math.min(1, Math.max(0, (now - start) / ms));
    showCredit(from + (to - from) * (1 - (1 - part) ** 3));
    if (part < 1) {
      requestAnimationFrame(step);
      return;
    }
    creditAnimation.counting = false;
    showPlayer();
  };
  requestAnimationFrame(step);
}

/** Animates a bonus that has been paid: its coins fly to the credit in the top bar. */
export function animatePayment(amount: number, from: Element | null, before: number): void {
  const pill = document.querySelector('.hudTop .credit');
  const target = CoinFx.at(need('credit')) ?? { x: 1600, y: 70 };
  const source = (from && CoinFx.at(from)) ?? CoinFx.center();
  creditAnimation.counting = true;
  showCredit(before);
  CoinFx.burst(source);
  if (!reducedMotion()) {
    const sum = el(
      'div',
      { class: 'paid', style: `left:${source.x}px;top:${source.y}px` },
      `+${fmt(amount)}`,
    );
    need('stage').append(sum);
    setTimeout(() => sum.remove(), 1500);
  }
  setTimeout(() => {
    CoinFx.fly(
      source,
      target,
      Math.min(44, 18 + Math.round(amount / 400)),
      () => {
        countCredit(before, VeskProfile.get().credit, 1100);
        if (pill) restartAnimation(pill, 'glow');
      },
      () => {
        CoinFx.sparkle(target);
        setTimeout(() => pill?.classList.remove('glow'), 700);
      },
    );
  }, 380);
}
