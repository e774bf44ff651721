import { el } from '../../../base/dom.ts';
import { setText } from '../../../base/text.ts';
import type { Plate } from '../../tables/plate.ts';

interface Shown {
  /** Text of the badge, which is hidden if there is none. */
  badge?: string;
  tip: string;
  look?: 'good' | 'bad' | '';
  dealer: boolean;
  /** Number of cards in the player's hand; 0 for the viewer, whose cards are visible. */
  cards: number;
}

function build({ root }: Plate) {
  const badge = el('span', { class: 'badge' });
  const dealer = el('span', { class: 'deals', title: 'Împarte' }, 'D');
  const count = el('b');
  const cards = el('span', { class: 'held', title: 'cărți în mână' }, count);
  root.append(badge, dealer, cards);
  return { badge, dealer, cards, count };
}

/**
 * Returns a function that updates the marks on a player's plate: the badge with the tricks, the
 * dealer's disc and the number of cards left.
 */
export function seatMarks() {
  const made = new WeakMap<Plate, ReturnType<typeof build>>();
  return (plate: Plate, shown: Shown): void => {
    const marks = made.get(plate) ?? build(plate);
    made.set(plate, marks);
    const { badge, dealer, cards, count } = marks;
    badge.hidden = !shown.badge;
    badge.className = `badge ${shown.look ?? ''}`;
    badge.title = shown.tip;
    setText(badge, shown.badge ?? '');
    dealer.hidden = !shown.dealer;
    cards.hidden = shown.cards === 0;
    setText(count, shown.cards);
  };
}
