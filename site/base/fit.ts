import { nextFrame } from './motion.ts';

/** How much of a line's text has room; no number while it doesn't show. */
function roomFor(line: HTMLElement): number {
  const text = document.createRange();
  text.selectNodeContents(line);
  // Lengths in whole pixels hide an overflow of less than one, which still cuts off letters.
  const exact = line.getBoundingClientRect().width / text.getBoundingClientRect().width;
  return Math.min(exact, line.clientWidth / line.scrollWidth);
}

/**
 * Keeps a text on one line: letters that would not fit shrink, down to this part of their size.
 * It follows every new text, a translated one too.
 */
export function fitLine(line: HTMLElement, least = 0.5): void {
  const shrink = () => {
    line.style.fontSize = '';
    const part = roomFor(line);
    if (!(part < 1)) return;
    const size = Number.parseFloat(getComputedStyle(line).fontSize);
    line.style.fontSize = `${Math.floor(size * Math.max(least, part))}px`;
  };
  // Within the next frame: measuring at once would lay out the page once more.
  const soon = () => void requestAnimationFrame(shrink);
  new MutationObserver(soon).observe(line, {
    childList: true,
    characterData: true,
    subtree: true,
  });
  addEventListener('resize', shrink);
  // Before its type has arrived, a text has another width.
  document.fonts?.ready.then(soon);
  soon();
}

/**
 * Makes the type of one-line texts as small as their room asks for. Words differ in length from
 * language to language, so this measures what stands there once the page has been translated.
 */
export async function fitLines(lines: Iterable<HTMLElement>): Promise<void> {
  await nextFrame();
  await document.fonts.ready;
  const all = [...lines];
  for (const line of all) line.style.fontSize = '';
  const parts = all.map(roomFor);
  all.forEach((line, i) => {
    if (!(parts[i] < 1)) return; // fits, or doesn't show
    const size = Number.parseFloat(getComputedStyle(line).fontSize);
    line.style.fontSize = `${Math.floor(size * parts[i])}px`;
  });
}
