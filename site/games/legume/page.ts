/*
 * Combines the theme with its stylesheet and the shared slot script.
 */
import { legume } from '../../../logic/slots/themes/legume.ts';
import { slotPage } from '../../pages/markup/slots/page.ts';

export const page = slotPage(legume, {
  styles: ['site/games/legume/legume.css'],
  script: 'site/screens/slots/main.ts',
});
