import { ferma } from '../../../logic/slots/themes/ferma.ts';
import { slotPage } from '../../markup/slots/page.ts';

export const page = slotPage(ferma, {
  styles: ['site/games/ferma/ferma.css'],
  script: 'site/slots/main.ts',
});
