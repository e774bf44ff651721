import { afterLeavingSeat } from './navigation.ts';

// While leaving would lose a stake, the browser's Back button must ask the same question as the
// game's Home button. A page can't stop Back, so it adds a second history entry for itself: the
// first Back only returns to the page's original entry, and the page can still react.

interface Guard {
  /** Returns whether the player would lose a stake by leaving now. */
  wouldLose(): boolean;
  /** Asks for confirmation and then returns to the lobby, as the Home button does. */
  home(): void;
}

let guard: Guard | undefined;

const isOnAddedEntry = (): boolean => history.state?.backStays === true;

/** Asks for confirmation if the player would lose a stake by leaving; otherwise returns false. */
export function askBeforeLeaving(): boolean {
  if (!guard?.wouldLose()) return false;
  guard.home();
  return true;
}

/** Lets Back ask for confirmation while `wouldLose` returns true. Call it once per page. */
export function guardBackButton(wouldLose: Guard['wouldLose'], home: Guard['home']): void {
  guard = { wouldLose, home };
  let added = isOnAddedEntry();

  // Back skips history entries that were added without a recent user action (in Safari, within the
  // last 10 seconds). A match may begin later than that, so the entry is already added at a click.
  const add = ({ isTrusted }: Event): void => {
    if (added || !isTrusted) return;
    history.pushState({ backStays: true }, '');
    added = true;
  };
  addEventListener('click', add, { capture: true });

  // Giving up the seat may take seconds. If the player has gone forward or clicked meanwhile, the
  // page stays open.
  const goBack = (): void => {
    if (!added) history.back();
  };
  addEventListener('popstate', () => {
    const wasAdded = added;
    added = isOnAddedEntry();
    if (wasAdded && !added && !askBeforeLeaving()) void afterLeavingSeat(goBack);
  });

  // Until the next click, another Back would leave the page, so the browser has to ask.
  addEventListener('beforeunload', event => {
    if (!added && wouldLose()) event.preventDefault();
  });
}
