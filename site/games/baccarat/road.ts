import type { BaccaratView, RoundResult } from '../../../logic/casino/baccarat.ts';
import { el, need } from '../../base/dom.ts';

// Shows the results of earlier rounds from this shoe.

const LETTERS = { P: 'J', B: 'B', T: 'E' };
const NAMES = { P: 'JUCĂTOR', B: 'BANCHER', T: 'EGALITATE' };
const SHOWN = 96;

export const bead = (winner: RoundResult['w'], more = '', title?: string): HTMLElement =>
  el('i', { class: `bead ${winner} ${more}`, title, 'data-noi18n': true }, LETTERS[winner]);

const coup = ({ w, p, b, pp, bp }: RoundResult): HTMLElement =>
  bead(w, `${pp ? 'pp' : ''} ${bp ? 'bp' : ''}`, `${p} – ${b}`);

export function coupRoad() {
  let drawn = '';
  let length = 0;

  return {
    /** Prepares the list for another table, whose latest result must not be highlighted as new. */
    reset(): void {
      drawn = '';
      length = -1;
    },
    show({ id, history, shoe }: BaccaratView): void {
      // Compares the whole history, because its length stops changing once it is full.
      const now = `${id} ${JSON.stringify(history)}`;
      if (now === drawn) return;
      const fresh = drawn !== '' && history.length > 0 && history.length - length <= 1;
      drawn = now;
      length = history.length;
      const beads = history.slice(-SHOWN).map(coup);
      if (fresh) beads.at(-1)?.classList.add('fresh');
      need('road').replaceChildren(...beads);
      const counts = (['P', 'B', 'T'] as const).map(winner =>
        el(
          'span',
          {},
          bead(winner),
          `${NAMES[winner]} ${history.filter(({ w }) => w === winner).length}`,
        ),
      );
      need('roadCount').replaceChildren(...counts, el('span', {}, `SABOT: ${shoe} CĂRȚI`));
    },
  };
}
