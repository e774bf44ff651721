import { HOLDEM_RULES, pokerPage } from '../../markup/poker.ts';

export const page = pokerPage({
  variant: 'ro',
  heading: 'POKER ROMÂNIA',
  sub: "Texas Hold'em la masa românească, cu până la 10 jucători. Alege o masă. Jetoanele se iau din creditul tău și se întorc în cont când te ridici.",
  rules: HOLDEM_RULES,
});
