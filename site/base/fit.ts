// Reduces the font size of a text that is too long for its line, before it is cut off with an
// ellipsis. Names can have sixteen letters, and the length of words differs between languages.

/** Minimum font size in pixels of the stage, which phones show at about a third of its size. */
const MIN_FONT_SIZE = 22;

/** Returns the available width divided by the text's width; NaN while the line is hidden. */
function widthRatio(line: HTMLElement): number {
  const text = document.createRange();
  text.selectNodeContents(line);
  // clientWidth and scrollWidth are rounded and hide an overflow of less than one pixel, which
  // would still cut off letters.
  const exact = line.getBoundingClientRect().width / text.getBoundingClientRect().width;
  return Math.min(exact, line.clientWidth / line.scrollWidth);
}

const waiting = new Set<HTMLElement>();

/**
 * Shrinks lines that are too long and returns those it changed. Measures all of them first, to
 * avoid a reflow per line.
 */
function shrink(lines: HTMLElement[]): HTMLElement[] {
  const sizes = lines.map(line => {
    const size = Number.parseFloat(getComputedStyle(line).fontSize);
    return [size, Math.max(Math.min(size, MIN_FONT_SIZE), Math.floor(size * widthRatio(line)))];
  });
  return lines.filter((line, i) => {
    const [size, fitting] = sizes[i];
    if (!(fitting < size)) return false;
    line.style.fontSize = `${fitting}px`;
    return true;
  });
}

function fitWaiting(): void {
  const lines = [...waiting];
  waiting.clear();
  for (const line of lines) line.style.fontSize = '';
  // The width of a text doesn't shrink exactly like its font size, so a second pass corrects the
  // first.
  shrink(shrink(lines));
  // If measuring has started the download of a web font, fits the lines again once it has loaded,
  // because it makes the texts wider.
  if (document.fonts?.status === 'loading')
    void document.fonts.ready.then(() => lines.forEach(scheduleFit));
}

function scheduleFit(line: HTMLElement): void {
  if (waiting.size === 0) requestAnimationFrame(fitWaiting);
  waiting.add(line);
}

const widths = new WeakMap<Element, number>();
let resizeObserver: ResizeObserver | undefined;

/**
 * Fits a line again when its width changes. Changes of height are ignored: they result from the
 * smaller font size.
 */
function fitOnResize(line: HTMLElement): void {
  resizeObserver ??= new ResizeObserver(changes => {
    for (const { target, contentRect } of changes) {
      if (widths.get(target) === contentRect.width) continue;
      widths.set(target, contentRect.width);
      scheduleFit(target as HTMLElement);
    }
  });
  resizeObserver.observe(line);
}

/**
 * Keeps an element's text on one line by reducing its font size; repeats this when the text or the
 * available width changes.
 */
export function fitLine<Line extends HTMLElement>(line: Line): Line {
  new MutationObserver(() => scheduleFit(line)).observe(line, {
    childList: true,
    characterData: true,
    subtree: true,
  });
  fitOnResize(line);
  return line;
}
