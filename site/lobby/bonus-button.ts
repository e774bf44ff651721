import { need } from '../base/dom.ts';
import { fmt, setText } from '../base/text.ts';
import { VeskProfile } from '../player/profile.ts';

/** Formats a duration as hours:minutes:seconds, rounded up to full seconds. */
export function countdown(ms: number): string {
  const seconds = Math.ceil(ms / 1000);
  const parts = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60];
  return parts.map(part => String(part).padStart(2, '0')).join(':');
}

/** Shows the amount of the timed bonus and the time until it can be collected. */
export function bonusTick(): void {
  const bonus = VeskProfile.timedBonus();
  const { ready, left, amount } = bonus;
  need('bonusBtn').classList.toggle('ready', ready);
  setText(
    need('bonusSub'),
    bonus.ready
      ? `+${fmt(amount)} credite te așteaptă`
      : `Următoarele +${fmt(amount)}: ${bonus.nextLabel || 'în curând'}`,
  );
  setText(need('bonusTime'), ready ? 'COLECTEAZĂ' : countdown(left));
}
