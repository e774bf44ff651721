import { HOLDEM_RULES, pokerPage } from '../../pages/markup/poker.ts';

export const page = pokerPage({
  heading: "TEXAS HOLD'EM",
  sub: 'Două cărți ale tale și cinci pe masă. Alege o masă: jetoanele se iau din creditul tău și se întorc în cont când te ridici.',
  rules: HOLDEM_RULES,
});
