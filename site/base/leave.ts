import { lobbyHref } from './addresses.ts';
import { scope } from './scope.ts';

/** Goes to another page of the portal, behind the curtain where the page has one. */
export function leaveFor(address: string): void {
  if (scope.VeskFx) scope.VeskFx.go(address);
  else location.href = address;
}

export const goHome = (): void => leaveFor(lobbyHref());

/** Gives up the seat at the page's table; false for whoever is asked about a stake and stays. */
export const leaveSeat = async (): Promise<boolean> =>
  (await scope.VeskTables?.leave?.()) !== false;

/** First leaves the seat at the page's table: no other way costs a match or chips unasked. */
export async function unlessSeated(go: () => void): Promise<void> {
  if (await leaveSeat()) go();
}
