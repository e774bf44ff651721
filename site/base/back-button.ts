import { afterLeavingSeat, goHome } from './navigation.ts';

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
  // In a tab that opened with this page, for example from an invitation, there is no page to go back
  // to. The history entries keep this information, because the tab may return to this page later.
  const isFirst = history.length === 1 || history.state?.isFirst === true;
  if (isFirst) history.replaceState({ ...history.state, isFirst }, '');
  /** Whether Back was pressed and the seat isn't given up yet, which may take seconds. */
  let leaving = false;

  // Back skips history entries that were added without a recent user action (in Safari, within the
  // last 10 seconds). A match may begin later than that, so the entry is already added at a click.
  const add = ({ isTrusted }: Event): void => {
    // Clicks while the page is leaving, such as the answer to a question, don't keep it open.
    if (added || leaving || !isTrusted) return;
    history.pushState({ backStays: true, isFirst }, '');
    added = true;
  };
  addEventListener('click', add, { capture: true });

  const goBack = (): void => {
    // The player has gone forward meanwhile, so the page stays open.
    if (added) return;
    if (isFirst) goHome();
    else history.back();
  };
  addEventListener('popstate', async () => {
    const wasAdded = added;
    added = isOnAddedEntry();
    if (!wasAdded || added || askBeforeLeaving()) return;
    leaving = true;
    await afterLeavingSeat(goBack);
    leaving = false;
  });

  // Until the next click, another Back would leave the page, so the browser has to ask.
  addEventListener('beforeunload', event => {
    if (!added && wouldLose()) event.preventDefault();
  });
}
