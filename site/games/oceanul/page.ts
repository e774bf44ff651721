/*
 * Builds the slot page from its theme, with an extra stylesheet and script.
 */
import { oceanul } from '../../../logic/slots/themes/oceanul.ts';
import { slotPage } from '../../pages/markup/slots/page.ts';

export const page = slotPage(oceanul, {
  styles: ['site/screens/slots/air.css'],
  script: 'site/screens/slots/main.ts',
});
