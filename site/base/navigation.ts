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

/** Gives up the seat. Returns false if the player would have lost a stake and decided to stay. */
async function giveUpSeat(): Promise<boolean> {
  if ((await scope.VeskTables?.leave?.()) === false) return false;
  // The table's next state, which no longer contains the player, may arrive later. Until then, the
  // browser would ask for confirmation.
  setInRound(false);
  return true;
}

/** Leaves the table. Returns false if the player would have lost a stake and decided to stay. */
export async function leaveSeat(): Promise<boolean> {
  await stakesKnown();
  return giveUpSeat();
}

/**
 * Leaves the table and then runs `go`. If the player would lose a stake, a question comes first,
 * and the player can stay.
 */
export async function afterLeavingSeat(go: () => void): Promise<void> {
  if (await leaveSeat()) go();
}

interface Guard {
  /** Returns whether the player would lose a stake by leaving now. */
  wouldLose(): boolean;
  /** Asks for confirmation and then returns to the lobby, as the Home button does. */
  home(): void;
}

let guard: Guard | undefined;

export function setGuard(next: Guard): void {
  guard = next;
}

export const wouldLoseStake = (): boolean => guard?.wouldLose() === true;

/** Whether Back was pressed and the seat isn't given up yet, which may take seconds. */
let leaving = false;

/**
 * Gives up the seat because Back was pressed, and then runs `go`. If the player would lose a stake,
 * a question comes first, and the player can stay.
 */
export async function leaveOnBack(go: () => void): Promise<void> {
  if (leaving) return;
  leaving = true;
  // If a message covers the page, for example without a connection, the game may never start.
  if (!byId('vqBlocker')) await stakesKnown();
  const asks = wouldLoseStake();
  if (asks) guard!.home();
  const hasLeft = !asks && (await giveUpSeat());
  leaving = false;
  if (hasLeft) go();
}
