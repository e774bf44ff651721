import { atlantis } from '../../../logic/slots/themes/atlantis.ts';
import { slotPage } from '../../markup/slots/page.ts';

export const page = slotPage(atlantis, {
  styles: ['site/slots/air.css'],
  script: 'site/slots/main.ts',
});
