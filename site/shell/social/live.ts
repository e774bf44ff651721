import { patch } from '../../../logic/base/patch.ts';
import type { Message } from '../../../logic/portal/account.ts';
import { VeskProfile } from '../../player/profile.ts';

type Sent = Partial<Message> & { kind?: string };

/** Event handlers of the open SOCIAL window; reset when the window closes. */
export const live = {
  /** Id of the player whose conversation is open; 0 if there is none. */
  chat: 0,
  take: undefined as ((message: Sent) => void) | undefined,
  refresh: undefined as (() => void) | undefined,
  count: undefined as ((unread: number) => void) | undefined,
};

export function forgetLive(): void {
  patch(live, { chat: 0, take: undefined, refresh: undefined, count: undefined });
}

VeskProfile.on('inbox', ({ msg }) => {
  if (msg?.kind === 'chat' && live.chat) live.take?.(msg);
  else live.refresh?.();
});
VeskProfile.on('inviteOver', () => live.refresh?.());
// A message that this player has sent from another page or device.
VeskProfile.on('dmSent', ({ msg }) => {
  if (live.chat) live.take?.(msg);
});
VeskProfile.on('unread', ({ n }) => live.count?.(Number(n) || 0));
