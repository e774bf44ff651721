import { el } from '../../base/dom.ts';
import { cardEl } from './card.ts';

interface FanOptions {
  /** Maximum number of cards that are drawn. */
  limit?: number;
  /** Shows the number of cards on the fan if there are more than `limit`. */
  showCount?: boolean;
  /** Angle between neighbouring cards, in degrees. */
  tilt?: number;
  /**
   * Distance between neighbouring cards (`step`) and maximum distance between the first and the
   * last (`maxWidth`), in stage pixels.
   */
  step?: number;
  maxWidth?: number;
  /**
   * Cards near the ends of the fan lie lower: by this many pixels for each degree of their angle.
   */
  sink?: number;
}

/**
 * Draws another player's hand as a fan of face-down cards. The CSS variable --card is their width.
 */
export function fan(
  cards: number,
  {
    limit = 12,
    showCount = false,
    tilt = 4,
    step = 34,
    maxWidth = 300,
    sink = 0.9,
  }: FanOptions = {},
): HTMLElement {
  const count = Math.min(cards, limit);
  const apart = count > 1 ? Math.min(step, maxWidth / (count - 1)) : 0;
  const backs = Array.from({ length: count }, (_, i) => {
    const lean = (i - (count - 1) / 2) * tilt;
    const back = cardEl();
    back.removeAttribute('role');
    back.removeAttribute('aria-label');
    back.style.setProperty('--i', String(i));
    back.style.transform = `translateY(${Math.abs(lean) * sink}px) rotate(${lean}deg)`;
    return back;
  });
  return el(
    'span',
    { class: 'card-fan', style: `--count:${count};--step:${apart}px`, 'aria-hidden': 'true' },
    ...backs,
    showCount && cards > limit && el('b', {}, cards),
  );
}
