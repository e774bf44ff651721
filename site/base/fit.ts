import { nextFrame } from './motion.ts';

/**
 * Keeps a text on one line: letters that would not fit shrink, down to this part of their size.
 * It follows every new text, a translated one too.
 */
export function fitLine(line: HTMLElement, least = 0.5): void {
  const shrink = () => {
    line.style.fontSize = '';
    const part = line.clientWidth / line.scrollWidth;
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
  const parts = all.map(line => line.clientWidth / line.scrollWidth);
  all.forEach((line, i) => {
    if (!(parts[i] < 1)) return; // fits, or doesn't show
    const size = Number.parseFloat(getComputedStyle(line).fontSize);
    line.style.fontSize = `${Math.floor(size * parts[i])}px`;
  });
}
