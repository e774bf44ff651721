// Makes everything behind an open window or list unreachable for the keyboard and screen readers.

const coveredBy = new WeakMap<Element, Set<Element>>();

/** Status messages and other live regions always stay accessible. */
const LIVE_REGIONS = '[role="status"], [role="log"], [aria-live]';

const layer = (element: Element): number => Number(getComputedStyle(element).zIndex) || 0;

/**
 * Returns whether `box` is drawn over its neighbour: by z-index or, if equal, by document order.
 */
function liesOver(box: Element, each: Element): boolean {
  const [upper, lower] = [layer(box), layer(each)];
  const after = box.compareDocumentPosition(each) & Node.DOCUMENT_POSITION_FOLLOWING;
  return upper > lower || (upper === lower && !after);
}

/**
 * Makes all elements that are drawn behind `box` inert, except live regions and elements that match
 * `free`. Returns a function that makes them accessible again.
 */
export function makeInertUnder(box: Element, free = ''): () => void {
  const under: HTMLElement[] = [];
  // Also compares the box's ancestors with their neighbours, because an ancestor may cover them,
  // too.
  for (let over = box; over !== document.body && over.parentElement; over = over.parentElement)
    for (const each of over.parentElement.children) {
      if (each === over || !(each instanceof HTMLElement) || !liesOver(over, each)) continue;
      if (each.matches(LIVE_REGIONS) || (free && each.matches(free))) continue;
      const boxes = coveredBy.get(each) ?? new Set();
      coveredBy.set(each, boxes.add(box));
      each.inert = true;
      under.push(each);
    }
  return () => {
    for (const each of under) {
      const over = coveredBy.get(each);
      over?.delete(box);
      each.inert = Boolean(over?.size);
    }
  };
}

/**
 * Makes all elements behind `box` inert whenever its `hidden` attribute is removed, and accessible
 * again when it is set.
 */
export function makeInertWhileShown(box: HTMLElement, free = ''): void {
  let release: (() => void) | undefined;
  const follow = () => {
    release?.();
    release = box.hidden ? undefined : makeInertUnder(box, free);
  };
  new MutationObserver(follow).observe(box, { attributes: true, attributeFilter: ['hidden'] });
  // Waits for the first frame, because the page is still being built.
  requestAnimationFrame(follow);
}
