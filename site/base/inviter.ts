import { device } from './storage.ts';

const KEY = 'vq_ref';

/**
 * If the page was opened from an invitation link, stores who sent it. Only the first invitation on
 * this device counts.
 */
export function noteInviter(): void {
  const ref = Number(new URLSearchParams(location.search).get('ref'));
  if (Number.isSafeInteger(ref) && ref > 0 && !device.read(KEY)) device.write(KEY, String(ref));
}

/** Returns the id of the player whose invitation link was first opened on this device, if any. */
export const invitedBy = (): string | undefined => device.read(KEY) ?? undefined;
