import { el, need } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';
import { showFace } from '../../screens/match/rummy/tile.ts';

const FULL_SET = 106;
const LAYER = 3;

/** Divides the remaining tiles into up to ten stacks; returns the number of tiles in each. */
export function stacksOf(left: number): number[] {
  const each = Math.max(8, Math.ceil(left / 10));
  const count = Math.min(10, Math.ceil(left / each));
  return Array.from({ length: count }, (_, i) => Math.min(each, left - i * each));
}

/**
 * Shows the stock as a button: as one pile with a count or, if `stacked`, as several stacks that
 * get lower.
 */
export function stock(stacked: boolean, draw: () => void) {
  const button = need<HTMLButtonElement>('bDeck');
  const count = el('b', { class: 'number' });
  const pile = el('span', { class: 'pile' });
  button.append(pile, count, el('small', {}, stacked ? 'PIESE' : 'PACHET'));
  button.addEventListener('click', draw);
  let drawn = '';

  const build = (heights: number[]) => {
    if (drawn === heights.join()) return;
    drawn = heights.join();
    const stacks = heights.map(high => {
      const top = el('span');
      showFace(top, null);
      top.style.setProperty('--layers', `${high * LAYER}px`);
      return top;
    });
    pile.replaceChildren(...stacks);
  };

  return {
    show(left = FULL_SET, mayDraw = false): void {
      setText(count, left);
      build(stacked ? stacksOf(left) : [Math.ceil(left / 12)]);
      button.disabled = !mayDraw;
      button.classList.toggle('may', mayDraw);
    },
  };
}
