import { fitLines } from '../base/fit.ts';

/** The tiles' big words: they can be measured only while the categories show. */
export const fitTiles = (): Promise<void> =>
  fitLines(document.querySelectorAll<HTMLElement>('#hub .word'));

/** Titles below the rows, and what the next level brings. */
export const fitWidgets = (): Promise<void> =>
  fitLines(document.querySelectorAll<HTMLElement>('.widgets .title, #nextLvl'));
