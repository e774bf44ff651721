/*
 * Describes the game's page for the slot template, adding a ribbon and two transparent buttons
 * whose clicks main.ts passes on to the info button.
 */
import { luckydrop } from '../../../logic/slots/themes/luckydrop.ts';
import { transparentButton } from '../../pages/markup/slots/extras.ts';
import { slotPage } from '../../pages/markup/slots/page.ts';

export const page = slotPage(luckydrop, {
  styles: ['site/games/luckydrop/luckydrop.css'],
  extras: `
${transparentButton('luHelp', 'Reguli și tabel de câștiguri')}${transparentButton('luInfo', 'Tabel de câștiguri')}
<p id="luRibbon">3+ simboluri<b>BONUS PLINKO</b>= premii mari!</p>`,
});
