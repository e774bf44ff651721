import type { Pushes } from '../../logic/portal/account.ts';
import type { PortalSettings } from '../../logic/portal/settings.ts';
import { tellHostSite } from './host-site.ts';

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

/** What screens can listen to. */
interface AccountEvents extends Pick<Pushes, Passed> {
  /** A paid round on the game server; `path` is the call that played it. */
  played: { path: string };
  nocredit: { message: string };
  /** The account that the page plays on is no longer open here. */
  signedOut: object;
  /** The player has collected it, and waits for the next one. */
  timedBonus: { amount: number };
  /** Unread messages and notices. */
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
      // One screen's fault must not keep the news from the others.
      console.error(error);
    }
  }
  if (event === 'profile') tellHostSite();
}
