// What a window or a list covers must be out of reach for the keyboard and for screen readers too.

const covers = new WeakMap<Element, Set<Element>>();

/** What is read out or floats over everything stays, wherever it stands in the page. */
const FREE = '[role="status"], [role="log"], [aria-live]';

const layer = (element: Element): number => Number(getComputedStyle(element).zIndex) || 0;

/** Whether the box lies over its neighbour: by its layer, in the same one by the page's order. */
function liesOver(box: Element, each: Element): boolean {
  const [upper, lower] = [layer(box), layer(each)];
  const after = box.compareDocumentPosition(each) & Node.DOCUMENT_POSITION_FOLLOWING;
  return upper > lower || (upper === lower && !after);
}

/**
 * Puts all that lies under `box` out of reach, but for what matches `free`; answers what lets go
 * of it.
 */
export function cover(box: Element, free = ''): () => void {
  const under: HTMLElement[] = [];
  // It may stand inside a layer of its own, which has neighbours, too.
  for (let over = box; over !== document.body && over.parentElement; over = over.parentElement)
    for (const each of over.parentElement.children) {
      if (each === over || !(each instanceof HTMLElement) || !liesOver(over, each)) continue;
      if (each.matches(FREE) || (free && each.matches(free))) continue;
      const boxes = covers.get(each) ?? new Set();
      covers.set(each, boxes.add(box));
      each.inert = true;
      under.push(each);
    }
  return () => {
    for (const each of under) {
      const over = covers.get(each);
      over?.delete(box);
      each.inert = Boolean(over?.size);
    }
  };
}

/** The same for a part of the page that is shown and hidden by its attribute. */
export function coverWhileShown(box: HTMLElement, free = ''): void {
  let release: (() => void) | undefined;
  const follow = () => {
    release?.();
    release = box.hidden ? undefined : cover(box, free);
  };
  new MutationObserver(follow).observe(box, { attributes: true, attributeFilter: ['hidden'] });
  // With the first frame: the page is still being put together.
  requestAnimationFrame(follow);
}
