// What a window or a list covers must be out of reach for the keyboard and for screen readers too.

const covers = new WeakMap<Element, Set<Element>>();

/** What is read out or floats over everything stays, wherever it stands in the page. */
const FREE = '[role="status"], [role="log"], [aria-live]';

/**
 * Puts all that stands before `box` in the page out of reach, but for what matches `free`; answers
 * what lets go of it.
 */
export function cover(box: Element, free = ''): () => void {
  const under: HTMLElement[] = [];
  for (let each = box.previousElementSibling; each; each = each.previousElementSibling) {
    if (!(each instanceof HTMLElement) || each.matches(FREE) || (free && each.matches(free)))
      continue;
    const over = covers.get(each) ?? new Set();
    covers.set(each, over.add(box));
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
  follow();
}
