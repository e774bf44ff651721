import { el, need } from '../../base/dom.ts';
import { cardEl } from '../cards/card.ts';

const RANKS: [name: string, cards: string][] = [
  ['Chintă roială', 'Ah Kh Qh Jh Th'],
  ['Chintă de culoare', '9s 8s 7s 6s 5s'],
  ['Careu', 'Kc Kd Kh Ks 2d'],
  ['Full House', 'Qh Qs Qd 7c 7h'],
  ['Culoare', 'Ad Jd 8d 6d 2d'],
  ['Chintă', 'Tc 9h 8s 7d 6c'],
  ['Trei de un fel', '8h 8c 8s Kd 3c'],
  ['Două perechi', 'Ah As 5d 5c 9s'],
  ['Pereche', 'Jh Js Ad 7c 4s'],
  ['Carte mare', 'Ac Qd 9h 6s 3c'],
];

/** Fills the window that lists all poker hands, from the strongest to the weakest. */
export function showHandRanking(): void {
  need('ranks').replaceChildren(
    ...RANKS.map(([name, cards]) =>
      el(
        'li',
        {},
        el('b', {}, name),
        el('span', {}, ...cards.split(' ').map(card => cardEl(card))),
      ),
    ),
  );
}
