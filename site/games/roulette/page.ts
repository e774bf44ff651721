import { casinoPage } from '../../pages/markup/casino.ts';
import { rouletteMarkup, rouletteRules } from './markup.ts';

export const page = casinoPage({
  heading: 'RULETĂ',
  title: 'Ruletă',
  logic: ['RouletteEngine'],
  sub: 'Ruletă europeană, cu un singur zero. Toți jucătorii de la masă pariază pe aceeași roată.',
  rulesTitle: 'PARIURI ȘI PLĂȚI',
  rules: rouletteRules('eu'),
  markup: rouletteMarkup('eu'),
});
