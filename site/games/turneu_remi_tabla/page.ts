/*
 * Passes the texts of the 'remi_tabla' tournament to knockoutPage; the number of players and the
 * rounds are plain description text.
 */
import { knockoutPage } from '../../pages/markup/tournament.ts';

export const page = knockoutPage('remi_tabla', {
  heading: 'Turneu de Remi pe tablă',
  ranking: 'Clasamentul turneelor de Remi pe tablă',
  description:
    'Turneu de Remi pe tablă în fiecare zi: 32 de jucători, Optimi, Sferturi, Semifinale și Finală, cu premii în puncte virtuale.',
  related: { heading: 'Jocuri de remi', games: 'remi_tabla remi remi101 remiro remi_cob' },
});
