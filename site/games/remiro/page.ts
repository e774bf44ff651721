/*
 * Builds the page of `remiro` with the shared `remiPage`; only the turn rule is written here, the
 * other four are imported.
 */
import { COMPOSE, END, MELDS, OPENING, remiPage } from '../remi/markup.ts';

export const page = remiPage('remiro', {
  heading: 'REMI ROMÂNIA',
  intro: 'Remi cu piese, la masa românească: 2 sau 4 jucători, miză egală, câștigătorul ia potul.',
  rules: [
    '<b>Tura:</b> tragi o piesă din pachet sau iei piesa aruncată; așezi formații, dacă vrei; arunci o piesă.',
    MELDS,
    OPENING,
    COMPOSE,
    END,
  ],
});
