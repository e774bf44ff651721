/*
 * Builds the page of the rummy game in which formations are laid on the table, by passing its own
 * texts to the shared `remiPage`; melds, opening and end reuse common wording.
 */
import { END, MELDS, OPENING, remiPage } from '../remi/markup.ts';

export const page = remiPage('remi_cob', {
  heading: 'REMI COBORÂT',
  intro:
    'Cobori formații pe masă și poți lua orice piesă aruncată. 2 sau 4 jucători, miză egală, câștigătorul ia potul.',
  rules: [
    '<b>Tura:</b> ridici o piesă de pe masă sau iei din cele aruncate; cobori formații, dacă vrei; arunci o piesă.',
    MELDS,
    OPENING,
    '<b>Piesele aruncate</b> rămân toate la vedere. Poți lua oricare, dar vin cu ea și toate cele aruncate după ea: atinge piesa o dată ca s-o alegi și încă o dată ca s-o iei.',
    END,
  ],
});
