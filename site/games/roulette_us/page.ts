import { casinoPage } from '../../pages/markup/casino.ts';
import { rouletteMarkup, rouletteRules } from '../roulette/markup.ts';

export const page = casinoPage({
  heading: 'RULETĂ',
  title: 'Ruletă americană',
  switches: { RL_VARIANT: 'us' },
  logic: ['RouletteEngine'],
  sub: 'Ruletă americană, cu zero și dublu zero. Toți jucătorii de la masă pariază pe aceeași roată.',
  rulesTitle: 'PARIURI ȘI PLĂȚI',
  rules: rouletteRules('us'),
  markup: rouletteMarkup('us'),
  script: 'site/games/roulette/main.ts',
});
