/*
 * Passes the texts of the chess tournament to knockoutPage; the hour, clock and number of players
 * are plain description text.
 */
import { knockoutPage } from '../../pages/markup/tournament.ts';

export const page = knockoutPage('sah', {
  heading: 'Turneu de Șah',
  ranking: 'Clasamentul turneelor de Șah',
  description:
    'Turneu de șah online în fiecare zi la 17:00: 16 jucători, ceas de 5 minute, Optimi, Sferturi, Semifinale și Finală, cu premii în puncte virtuale.',
  related: {
    heading: 'Jocuri de societate',
    games: 'sah moara nutesupara avioane navala bingo arena fazan',
  },
});
