import { VeskProfile } from '../player/profile.ts';

let unread = 0;

VeskProfile.on('unread', ({ n }) => {
  unread = Number(n) || 0;
});

/** Unread messages and notices; also for a social layer that was loaded after the news came. */
export const unreadCount = (): number => unread;

/** Shows a count on a small red bubble: none at 0, "9+" above 9. */
export function showCount(bubble: HTMLElement, count: number): void {
  bubble.hidden = !(count > 0);
  bubble.textContent = count > 9 ? '9+' : String(count);
}
