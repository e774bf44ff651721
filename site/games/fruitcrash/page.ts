/*
 * Builds the slot page from its theme alone, without further options.
 */
import { fruitcrash } from '../../../logic/slots/themes/fruitcrash.ts';
import { slotPage } from '../../pages/markup/slots/page.ts';

export const page = slotPage(fruitcrash);
