/*
 * Builds the slot page from its theme, adding the container that embers.ts fills.
 */
import { fructe2 } from '../../../logic/slots/themes/fructe2.ts';
import { slotPage } from '../../pages/markup/slots/page.ts';

export const page = slotPage(fructe2, {
  styles: ['site/games/fructe2/fructe2.css'],
  extras: '<div id="embers" aria-hidden="true"></div>',
});
