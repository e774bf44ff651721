/*
 * Passes the texts of the backgammon tournament to knockoutPage, with related games for two
 * players named in one string.
 */
import { knockoutPage } from '../../pages/markup/tournament.ts';

export const page = knockoutPage('table', {
  heading: 'Turneu de Table',
  ranking: 'Clasamentul turneelor de Table',
  description:
    'Turneu de Table (backgammon) în fiecare zi: 16 jucători, Optimi, Sferturi, Semifinale și Finală, cu premii în puncte virtuale.',
  related: { heading: 'Table și alte jocuri 1 la 1', games: 'table_ro table sah moara nutesupara' },
});
