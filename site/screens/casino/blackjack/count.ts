import { restartAnimation } from '../../../base/motion.ts';
import { setText } from '../../../base/text.ts';
import type { HandView, View } from './net.ts';

/**
 * Returns the text for a hand's total. If an ace can still count as 1 or 11, it shows both totals.
 */
export function handCount({ value, soft, bj, bust, done }: HandView): string {
  if (bj) return 'BLACKJACK';
  if (bust) return `${value} · PESTE`;
  return soft && value < 21 && !done ? `${value - 10}/${value}` : `${value}`;
}

export function dealerCount({ cards, value, bj }: View['dealer']): string {
  if (cards.length === 0) return '';
  if (bj) return 'BLACKJACK';
  return value > 21 ? `${value} · PESTE` : `${value}`;
}

/** Shows a hand's total after its cards have been dealt. */
export function showCount(badge: HTMLElement, text: string, afterMs: number): void {
  badge.hidden = text === '';
  if (badge.dataset.count === text) return;
  badge.dataset.count = text;
  badge.style.setProperty('--after', `${afterMs}ms`);
  setText(badge, text);
  restartAnimation(badge, 'told');
}
