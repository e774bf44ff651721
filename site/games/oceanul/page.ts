import { oceanul } from '../../../logic/slots/themes/oceanul.ts';
import { slotPage } from '../../markup/slots/page.ts';

export const page = slotPage(oceanul, {
  styles: ['site/slots/air.css'],
  script: 'site/slots/main.ts',
});
