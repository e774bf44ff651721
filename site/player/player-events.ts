import type { ServerEvents } from '../../logic/portal/account.ts';
import type { PortalSettings } from '../../logic/portal/settings.ts';
import { notifyHostSite } from './host-site.ts';

type Passed =
  | 'profile'
  | 'inbox'
  | 'dmSent'
  | 'friendOnline'
  | 'invite'
  | 'inviteReply'
  | 'inviteOver'
  | 'announcement'
  | 'friendAdded'
  | 'vpJackpot';

/** The events that screens can listen to, with the type of their data. */
interface AccountEvents extends Pick<ServerEvents, Passed> {
  /** The game server has played a paid round; `path` is the path of that request. */
  played: { path: string };
  /** A reply has changed the player's level or the progress towards the next one. */
  progress: object;
  nocredit: { message: string };
  /** The server no longer accepts this page's sign-in. */
  signedOut: object;
  /** The player has collected the timed bonus, and the wait for the next one begins. */
  timedBonus: { amount: number };
  /** The number of unread messages and notices has changed. */
  unread: { n: number };
  settings: PortalSettings;
}

type Listener = (data: never) => void;
const listeners = new Map<keyof AccountEvents, Listener[]>();

export function on<E extends keyof AccountEvents>(
  event: E,
  listener: (data: AccountEvents[E]) => void,
): void {
  listeners.set(event, [...(listeners.get(event) ?? []), listener]);
}

export function raise<E extends keyof AccountEvents>(event: E, data: AccountEvents[E]): void {
  for (const listener of listeners.get(event) ?? []) {
    try {
      listener(data as never);
    } catch (error) {
      // An error in one listener must not keep the others from getting the event.
      console.error(error);
    }
  }
  if (event === 'profile') notifyHostSite();
}
