import { el } from '../../base/dom.ts';
import { cardEl } from './card.ts';

interface FanLook {
  /** No more backs than these are drawn. */
  limit?: number;
  /** Writes the number of cards over the fan when there are more than it shows. */
  counted?: boolean;
  /** Degrees from one card to the next. */
  tilt?: number;
  /** Points from one card to the next, and between the first and the last. */
  step?: number;
  room?: number;
  /** How many points a card sinks for each degree that it leans. */
  sink?: number;
}

/** The cards of another player: backs in a fan. Their size is --card. */
export function fan(
  cards: number,
  { limit = 12, counted = false, tilt = 4, step = 34, room = 300, sink = 0.9 }: FanLook = {},
): HTMLElement {
  const count = Math.min(cards, limit);
  const apart = count > 1 ? Math.min(step, room / (count - 1)) : 0;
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
    counted && cards > limit && el('b', {}, cards),
  );
}
