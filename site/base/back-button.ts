import { need } from './dom.ts';
import { goHome, leaveForLobby } from './navigation.ts';
import { trackStake } from './pending-stakes.ts';
import { isInRound } from './round.ts';
import { scope } from './scope.ts';

// The Home and Back buttons of games in which leaving may lose a stake.
//
// On a slow connection, players see the page before the game has started. If they press a button
// then, the page reacts as soon as it knows whether they have a stake.

let start = (): void => {};
void trackStake(
  new Promise<void>(done => {
    start = done;
  }),
);
// Without an account, the game never starts, and a message covers the page.
scope.VeskProfile?.ready().catch(start);

/** Lets players leave. Call it when the game starts and is about to publish `VeskTables`. */
export const allowLeaving = (): void => start();

addEventListener('click', ({ target }) => {
  const button = (target as Element).closest('#btnHome, #lobbyHome');
  if (button?.id === 'lobbyHome') need('btnHome').click();
  else if (button) void leaveForLobby();
});

// A page can't stop Back, so it adds a second history entry for itself: Back only returns to the
// page's original entry, and the page can still react.

const isOnAddedEntry = (): boolean => history.state?.backStays === true;

// In a tab that opened with this page, for example from an invitation, there is no page to go back
// to. The history entries keep this information, because the tab may return to this page later.
const isFirst = history.length === 1 || history.state?.isFirst === true;
if (isFirst) history.replaceState({ ...history.state, isFirst }, '');

/** Returns to the previous page. If there is none, runs `otherwise`, which opens the lobby. */
export function goBack(otherwise = goHome): void {
  if (isFirst) otherwise();
  else history.go(isOnAddedEntry() ? -2 : -1);
}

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
    void leaveForLobby(goBack);
  }
});

// Before the first click, there is no added entry, so the browser has to ask.
addEventListener('beforeunload', event => {
  if (!isOnAddedEntry() && isInRound()) event.preventDefault();
});
