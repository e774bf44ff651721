/*
 * Builds the slot page for this theme with its own stylesheet.
 */
import { ferma } from '../../../logic/slots/themes/ferma.ts';
import { slotPage } from '../../pages/markup/slots/page.ts';

export const page = slotPage(ferma, {
  styles: ['site/games/ferma/ferma.css'],
  script: 'site/screens/slots/main.ts',
});
