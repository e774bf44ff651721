import { lobbyHref } from './addresses.ts';
import { byId } from './dom.ts';
import { stakesKnown } from './pending-stakes.ts';
import { setInRound } from './round.ts';
import { scope } from './scope.ts';

/**
 * Opens another page of the portal. If this page has a curtain (the overlay for page changes), it
 * closes first.
 */
export function openPage(address: string): void {
  if (scope.VeskFx) scope.VeskFx.go(address);
  else location.href = address;
}

export const goHome = (): void => openPage(lobbyHref());

/** Whether the player has left the table, and the next page is loading. */
let isPageChanging = false;
addEventListener('pageshow', () => {
  isPageChanging = false;
});

/**
 * Keeps the player at the table if the next page is still loading. Call this when a match begins: a
 * player who has taken a seat again on a slow connection would lose it unseen. Reloading replaces the
 * page change; `stop()` would only cancel it if it wasn't caused by Back.
 */
export function stayForMatch(): void {
  if (isPageChanging) location.reload();
}

/**
 * Leaves the table. Returns false if the player would have lost a stake and decided to stay. `way`
 * names the function of `VeskTables` that gives up the seat.
 */
export async function leaveSeat(way: 'leave' | 'leaveForLobby' = 'leave'): Promise<boolean> {
  await stakesKnown();
  if ((await scope.VeskTables?.[way]?.()) === false) return false;
  // The table's next state, which no longer contains the player, may arrive later. Until then, the
  // browser would ask for confirmation.
  setInRound(false);
  isPageChanging = true;
  return true;
}

/**
 * Leaves the table and then runs `go`. If the player would lose a stake, a question comes first,
 * and the player can stay.
 */
export async function afterLeavingSeat(go: () => void): Promise<void> {
  if (await leaveSeat()) go();
}

const openLobby = (): void => (scope.VeskTables?.home ?? goHome)();

/** Whether a press on Home or Back is still being handled. Further presses are then ignored. */
let isLeaving = false;

/**
 * Leaves the table because the player has pressed Home or Back, and then opens the lobby or runs
 * `go`.
 */
export async function leaveForLobby(go = openLobby): Promise<void> {
  // While a message covers the page, the player can neither play on nor see a question.
  if (byId('vqBlocker')) {
    setInRound(false);
    return go();
  }
  if (isLeaving) return;
  isLeaving = true;
  const hasLeft = await leaveSeat('leaveForLobby');
  isLeaving = false;
  if (hasLeft) go();
}
