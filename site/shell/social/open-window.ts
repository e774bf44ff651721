import { patch } from '../../../logic/base/patch.ts';
import type { Message } from '../../../logic/portal/account.ts';
import { VeskProfile } from '../../player/profile.ts';

type Sent = Partial<Message> & { kind?: string };

/** Event handlers of the open SOCIAL window; reset when the window closes. */
export const openWindow = {
  /** Id of the player whose conversation is open; 0 if there is none. */
  chat: 0,
  onMessage: undefined as ((message: Sent) => void) | undefined,
  refresh: undefined as (() => void) | undefined,
  onUnread: undefined as ((unread: number) => void) | undefined,
};

export function resetOpenWindow(): void {
  patch(openWindow, { chat: 0, onMessage: undefined, refresh: undefined, onUnread: undefined });
}

VeskProfile.on('inbox', ({ msg }) => {
  if (msg?.kind === 'chat' && openWindow.chat) openWindow.onMessage?.(msg);
  else openWindow.refresh?.();
});
VeskProfile.on('inviteOver', () => openWindow.refresh?.());
// A message that this player has sent from another page or device.
VeskProfile.on('dmSent', ({ msg }) => {
  if (openWindow.chat) openWindow.onMessage?.(msg);
});
VeskProfile.on('unread', ({ n }) => openWindow.onUnread?.(Number(n) || 0));
