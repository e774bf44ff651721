/*
 * Passes the heading, subtitle and rules of the `draw` variant to the shared poker page. Numbers
 * in the rules, such as the 20 seconds, are plain text.
 */
import { pokerPage } from '../../pages/markup/poker.ts';

export const page = pokerPage({
  variant: 'draw',
  heading: 'POKER 5 CĂRȚI',
  sub: 'Cinci cărți în mână, un singur schimb. Alege o masă: jetoanele se iau din creditul tău și se întorc în cont când te ridici.',
  rules:
    'Primești 5 cărți. După prima rundă de pariuri schimbi câte vrei, de la niciuna la toate 5, apoi se pariază încă o dată. La fiecare rundă poți: <b>FOLD</b> (renunți), <b>CHECK</b> (treci, dacă nu a pariat nimeni), <b>CALL</b> (egalezi pariul), <b>RAISE</b> (mărești). Ai 20 de secunde la fiecare rând. Jetoane virtuale, fără bani reali.',
});
