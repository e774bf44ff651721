/*
 * Builds the page from the shared stud markup with its own title.
 */
import { studPage } from '../caribbean/markup.ts';

export const page = studPage('OASIS POKER', 'oasis');
