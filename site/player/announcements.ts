import type { Announcement } from '../../logic/portal/account.ts';
import { link, prof } from './player.ts';
import { keepPrefs } from './prefs.ts';

/** Returns the portal's announcements that this device has not shown yet. */
export const announcements = (): Announcement[] =>
  link.announcements.filter(({ id }) => !prof.seenAnn.includes(id));

export function markSeen(id: Announcement['id']): void {
  prof.seenAnn = [...prof.seenAnn, id].slice(-50);
  keepPrefs({ seenAnn: prof.seenAnn });
}
