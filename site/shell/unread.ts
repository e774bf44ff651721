import { VeskProfile } from '../player/profile.ts';

let unread = 0;

VeskProfile.on('unread', ({ n }) => {
  unread = Number(n) || 0;
});

/**
 * Returns the number of unread messages and notifications. It is stored here because the server may
 * report it before the social windows are loaded.
 */
export const unreadCount = (): number => unread;

/** Shows a number on a badge: nothing for 0, "9+" for more than 9. */
export function showCount(bubble: HTMLElement, count: number): void {
  bubble.hidden = !(count > 0);
  bubble.textContent = count > 9 ? '9+' : String(count);
}
