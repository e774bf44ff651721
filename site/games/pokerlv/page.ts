import { HOLDEM_RULES, pokerPage } from '../../pages/markup/poker.ts';

export const page = pokerPage({
  variant: 'lv',
  heading: 'POKER LAS VEGAS',
  sub: "Texas Hold'em la masa din Las Vegas, cu până la 10 jucători și oameni la masă. Alege o masă. Jetoanele se iau din creditul tău și se întorc în cont când te ridici.",
  rules: HOLDEM_RULES,
});
