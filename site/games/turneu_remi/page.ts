/*
 * Passes the texts of the 'remi' tournament to knockoutPage; the related games are one string of
 * names separated by spaces.
 */
import { knockoutPage } from '../../pages/markup/tournament.ts';

export const page = knockoutPage('remi', {
  heading: 'Turneu de Remi Etalat',
  ranking: 'Clasamentul turneelor de Remi Etalat',
  description:
    'Turneu de Remi Etalat în fiecare zi: 32 de jucători, Optimi, Sferturi, Semifinale și Finală, cu premii în puncte virtuale.',
  related: { heading: 'Jocuri de remi', games: 'remi remi101 remiro remi_tabla remi_cob' },
});
