import { nextFrame } from '../base/motion.ts';

/**
 * Makes the type of one-line texts as small as their room asks for. Words differ in length from
 * language to language, so this measures what stands there once the page has been translated.
 */
export async function fitLines(lines: Iterable<HTMLElement>): Promise<void> {
  await nextFrame();
  await document.fonts.ready;
  const all = [...lines];
  for (const line of all) line.style.fontSize = '';
  const parts = all.map(line => line.clientWidth / line.scrollWidth);
  all.forEach((line, i) => {
    if (!(parts[i] < 1)) return; // fits, or doesn't show
    const size = Number.parseFloat(getComputedStyle(line).fontSize);
    line.style.fontSize = `${Math.floor(size * parts[i])}px`;
  });
}

/** The tiles' big words: they can be measured only while the categories show. */
export const fitTiles = (): Promise<void> =>
  fitLines(document.querySelectorAll<HTMLElement>('#hub .word'));

/** Titles below the rows, and what the next level brings. */
export const fitWidgets = (): Promise<void> =>
  fitLines(document.querySelectorAll<HTMLElement>('.widgets .title, #nextLvl'));
