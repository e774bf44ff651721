import { sapte } from '../../../logic/slots/themes/sapte.ts';
import { transparentButton } from '../../pages/markup/slots/extras.ts';
import { slotPage } from '../../pages/markup/slots/page.ts';

export const page = slotPage(sapte, {
  styles: ['site/games/sapte/sapte.css'],
  extras:
    transparentButton('s7I1', 'Tabel de câștiguri și liniile') +
    transparentButton('s7I2', 'Tabel de câștiguri și liniile'),
});
