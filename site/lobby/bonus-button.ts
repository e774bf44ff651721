import { need } from '../base/dom.ts';
import { fmt, setText } from '../base/text.ts';
import { VeskProfile } from '../player/profile.ts';

/** Hours, minutes and seconds; the last second counts until it is over. */
export function countdown(ms: number): string {
  const seconds = Math.ceil(ms / 1000);
  const parts = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60];
  return parts.map(part => String(part).padStart(2, '0')).join(':');
}

/** Shows what the timed bonus is worth and when it comes. */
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
