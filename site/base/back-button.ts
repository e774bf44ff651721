import { need } from './dom.ts';

// While leaving would lose a stake, the browser's Back button must ask the same question as the
// page's Home button. A page can't stop Back, so it adds a second history entry for itself: the
// first Back only returns to the page's original entry, and the page can still react.

let wouldLose = (): boolean => false;

const isOnAddedEntry = (): boolean => history.state?.backStays === true;

/**
 * Clicks the Home button if it would ask for confirmation now. Returns false if nothing would be
 * lost.
 */
export function askBeforeLeaving(): boolean {
  const asks = wouldLose();
  if (asks) need('btnHome').click();
  return asks;
}

/**
 * Lets the browser's Back button ask for confirmation while `asks` returns true. Call it once per
 * page.
 */
export function guardBackButton(asks: () => boolean): void {
  wouldLose = asks;
  let added = isOnAddedEntry();

  // Back skips entries that were added without a user action; in Safari, the last action must be
  // less than 10 seconds old. A match may begin later than that, so any click adds the entry.
  const add = ({ isTrusted }: Event): void => {
    if (added || !isTrusted) return;
    history.pushState({ backStays: true }, '');
    added = true;
  };
  addEventListener('click', add, { capture: true });

  addEventListener('popstate', () => {
    const wasAdded = added;
    added = isOnAddedEntry();
    if (wasAdded && !added && !askBeforeLeaving()) history.back();
  });

  // Until the next click, another Back would leave the page, so the browser has to ask.
  addEventListener('beforeunload', event => {
    if (!added && asks()) event.preventDefault();
  });
}
