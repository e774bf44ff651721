/*
 * Combines this game's own heading and turn rule with rule texts from the markup module, kept in
 * display order.
 */
import { COMPOSE, END, MELDS, OPENING, remiPage } from './markup.ts';

export const page = remiPage('remi', {
  heading: 'REMI',
  intro: 'Remi pe tablă, 2 sau 4 jucători. Miză egală, câștigătorul ia potul.',
  rules: [
    '<b>Tura:</b> tragi o piesă din pachet sau iei piesa aruncată; așezi formații, dacă vrei; arunci o piesă.',
    MELDS,
    OPENING,
    COMPOSE,
    END,
  ],
});
