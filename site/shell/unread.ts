import { VeskProfile } from '../player/profile.ts';

let count = 0;

VeskProfile.on('unread', ({ n }) => {
  count = Number(n) || 0;
});

/** Unread messages and notices; also for a social layer that was loaded after the news came. */
export const unreadCount = (): number => count;
