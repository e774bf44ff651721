/*
 * Builds the page of the rummy game played on the rack, through the shared `remiPage`. Only the
 * meld rule is common wording; closing and winning are spelled out here, because nothing is laid
 * down.
 */
import { MELDS, remiPage } from '../remi/markup.ts';

export const page = remiPage('remi_tabla', {
  heading: 'REMI PE TABLĂ',
  intro:
    'Nu cobori nimic pe masă: îți aranjezi piesele pe tablă și închizi. 2 sau 4 jucători, miză egală, câștigătorul ia potul.',
  rules: [
    '<b>Tura:</b> ridici o piesă de pe masă sau iei piesa aruncată; îți aranjezi piesele; arunci una.',
    MELDS,
    '<b>Închiderea:</b> când toate piesele tale formează serii și chinte și îți rămâne una de aruncat, alege-o pe aceea și apasă <b>ÎNCHIDE</b>.',
    '<b>Câștigă</b> cine închide primul. Dacă se termină piesele de pe masă, câștigă cine are cele mai puține puncte în afara formațiilor. Credite virtuale, fără bani reali.',
  ],
});
