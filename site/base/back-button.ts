import { need } from './dom.ts';
import { goHome, leaveOnBack, setGuard, wouldLoseStake } from './navigation.ts';
import { stakesKnown, trackStake } from './pending-stakes.ts';
import { scope } from './scope.ts';

// While leaving would lose a stake, the browser's Back button must ask the same question as the
// game's Home button. A page can't stop Back, so it adds a second history entry for itself: Back
// only returns to the page's original entry, and the page can still react.
//
// On a slow connection, players see the page before the game has started. If they press Back or Home
// then, the page reacts as soon as it knows whether they have a stake.

let start = (): void => {};
void trackStake(
  new Promise<void>(done => {
    start = done;
  }),
);
// Without an account, the game never starts, and a message covers the page.
scope.VeskProfile?.ready().catch(start);

/** The button to the lobby that was pressed before the game has started. */
let pressed: HTMLElement | undefined;
const remember = ({ target }: Event): void => {
  pressed = (target as Element).closest<HTMLElement>('#btnHome, #lobbyHome') ?? pressed;
};
addEventListener('click', remember);

/**
 * Connects the Home button, and lets Back ask for confirmation while `wouldLose` returns true.
 * `home` has to ask for confirmation, too, and then return to the lobby. Call it once, when the game
 * starts. Returns the function that the Home button runs.
 */
export function guardLeaving(wouldLose: () => boolean, home: () => unknown): () => Promise<void> {
  let isWaiting = false;
  const leave = async (): Promise<void> => {
    if (isWaiting) return;
    isWaiting = true;
    await stakesKnown();
    isWaiting = false;
    home();
  };
  setGuard({ wouldLose, home });
  need('btnHome').addEventListener('click', leave);
  start();
  removeEventListener('click', remember);
  // The table list connects its own button to the lobby a moment later.
  setTimeout(() => pressed?.click());
  return leave;
}

const isOnAddedEntry = (): boolean => history.state?.backStays === true;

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

/** Whether Back was pressed, and the page is returning to its added entry. */
let isBackPressed = false;
addEventListener('popstate', () => {
  if (!isOnAddedEntry()) {
    // Another Back must not leave the page before the player has decided.
    isBackPressed = true;
    history.forward();
  } else if (isBackPressed) {
    isBackPressed = false;
    void leaveOnBack(() => (isFirst ? goHome() : history.go(-2)));
  }
});

// Before the first click, there is no added entry, so the browser has to ask.
addEventListener('beforeunload', event => {
  if (!isOnAddedEntry() && wouldLoseStake()) event.preventDefault();
});
