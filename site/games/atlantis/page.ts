/*
 * Builds the slot page from its theme, with shared script and styles.
 */
import { atlantis } from '../../../logic/slots/themes/atlantis.ts';
import { slotPage } from '../../pages/markup/slots/page.ts';

export const page = slotPage(atlantis, {
  styles: ['site/screens/slots/air.css'],
  script: 'site/screens/slots/main.ts',
});
