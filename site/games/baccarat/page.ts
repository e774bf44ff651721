/*
 * Describes the baccarat page for casinoPage: headings, rules, markup and the engine it needs,
 * with the number of decks taken from the game logic.
 */
import { DECKS } from '../../../logic/casino/baccarat-coup.ts';
import { casinoPage } from '../../pages/markup/casino.ts';
import { baccaratMarkup, baccaratRules } from './markup.ts';

export const page = casinoPage({
  heading: 'BACCARAT',
  title: 'Baccarat',
  logic: ['BaccaratEngine'],
  sub: `Punto Banco cu ${DECKS} pachete. Pariezi pe Jucător, pe Bancher sau pe Egal; toți cei de la masă pariază pe aceeași mână.`,
  rulesTitle: 'REGULI ȘI PLĂȚI',
  rules: baccaratRules,
  markup: baccaratMarkup,
  texts: ['site/screens/cards'],
});
