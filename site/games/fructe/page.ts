/*
 * Builds the slot page from its theme, adding a stylesheet and the transparent menu button that
 * main.ts pairs with btnInfo.
 */
import { fructe } from '../../../logic/slots/themes/fructe.ts';
import { transparentButton } from '../../pages/markup/slots/extras.ts';
import { slotPage } from '../../pages/markup/slots/page.ts';

export const page = slotPage(fructe, {
  styles: ['site/games/fructe/fructe.css'],
  extras: transparentButton('btnMenu', 'Meniu: tabel de câștiguri și reguli', 'MENIU'),
});
