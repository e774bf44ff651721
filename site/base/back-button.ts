import { goHome, leaveSeat } from './navigation.ts';
import { stakesKnown } from './pending-stakes.ts';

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

/** Whether Back was pressed and the seat isn't given up yet, which may take seconds. */
let leaving = false;

const isOnAddedEntry = (): boolean => history.state?.backStays === true;

/**
 * Gives up the seat because Back was pressed, and then runs `go`. If the player would lose a stake,
 * a question comes first, and the player can stay.
 */
export async function leaveOnBack(go: () => void): Promise<void> {
  if (leaving) return;
  leaving = true;
  await stakesKnown();
  const asks = guard?.wouldLose() === true;
  if (asks) guard!.home();
  const hasLeft = !asks && (await leaveSeat());
  leaving = false;
  if (hasLeft) go();
}

/** Lets Back ask for confirmation while `wouldLose` returns true. Call it once per page. */
export function guardBackButton(wouldLose: Guard['wouldLose'], home: Guard['home']): void {
  guard = { wouldLose, home };
  // In a tab that opened with this page, for example from an invitation, there is no page to go back
  // to. The history entries keep this information, because the tab may return to this page later.
  const isFirst = history.length === 1 || history.state?.isFirst === true;
  if (isFirst) history.replaceState({ ...history.state, isFirst }, '');

  // Back skips history entries that were added without a recent user action (in Safari, within the
  // last 10 seconds). A match may begin later than that, so the entry is already added at a click.
  const add = ({ isTrusted }: Event): void => {
    if (isTrusted && !isOnAddedEntry()) history.pushState({ backStays: true, isFirst }, '');
  };
  addEventListener('click', add, { capture: true });

  /** Whether the browser may already be loading the previous page, because Back was pressed again. */
  let isRepeated = false;
  const goBack = (): void => {
    // One more step back could skip the previous page.
    if (isFirst || isRepeated) goHome();
    // A click or Forward may have led to the added entry again.
    else history.go(isOnAddedEntry() ? -2 : -1);
  };
  addEventListener('popstate', () => {
    if (isOnAddedEntry()) return;
    isRepeated = false;
    void leaveOnBack(goBack);
  });

  // Until the next click, another Back would leave the page, so the browser has to ask.
  addEventListener('beforeunload', event => {
    isRepeated = true;
    if (!isOnAddedEntry() && wouldLose()) event.preventDefault();
  });
}
