// A text too long for its line gets smaller letters before it gets three dots: names may have
// sixteen letters, and words differ in length from language to language.

/** In points of the stage; phones show a third of that. */
const SMALLEST = 22;

/** How much of a line's text has room; no number while it doesn't show. */
function roomFor(line: HTMLElement): number {
  const text = document.createRange();
  text.selectNodeContents(line);
  // Lengths in whole pixels hide an overflow of less than one, which still cuts off letters.
  const exact = line.getBoundingClientRect().width / text.getBoundingClientRect().width;
  return Math.min(exact, line.clientWidth / line.scrollWidth);
}

const waiting = new Set<HTMLElement>();

/** Answers the lines that got smaller. It measures all before it changes any: each would lay out the page anew. */
function shrink(lines: HTMLElement[]): HTMLElement[] {
  const sizes = lines.map(line => {
    const size = Number.parseFloat(getComputedStyle(line).fontSize);
    return [size, Math.max(Math.min(size, SMALLEST), Math.floor(size * roomFor(line)))];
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
  // Letters don't shrink quite as their size says: the second look corrects the first.
  shrink(shrink(lines));
  // Measuring may have been the first to ask for their type, in which they are wider.
  if (document.fonts?.status === 'loading')
    void document.fonts.ready.then(() => lines.forEach(soon));
}

function soon(line: HTMLElement): void {
  if (waiting.size === 0) requestAnimationFrame(fitWaiting);
  waiting.add(line);
}

const widths = new WeakMap<Element, number>();
let rooms: ResizeObserver | undefined;

/** Its own smaller letters change a line's height, but not the room that it has. */
function watchRoom(line: HTMLElement): void {
  rooms ??= new ResizeObserver(changes => {
    for (const { target, contentRect } of changes) {
      if (widths.get(target) === contentRect.width) continue;
      widths.set(target, contentRect.width);
      soon(target as HTMLElement);
    }
  });
  rooms.observe(line);
}

/** Keeps an element's text on one line, also when it is translated, changed or shown later. */
export function fitLine<Line extends HTMLElement>(line: Line): Line {
  new MutationObserver(() => soon(line)).observe(line, {
    childList: true,
    characterData: true,
    subtree: true,
  });
  watchRoom(line);
  return line;
}
