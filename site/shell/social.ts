import './social/social.css';
import { gameHref } from '../base/addresses.ts';
import { scope } from '../base/scope.ts';
import { showPlayer } from './social/card.ts';
import { tableChat } from './social/chat.ts';
import { showInvite } from './social/invite.ts';
import { closeAll } from './social/layer.ts';
import { isOpenChat, showSocialWindow } from './social/social-window.ts';

// Friends, messages and the chat of multiplayer tables. Pages with such tables load this module at
// once, all others on demand.

export const SocialUI = {
  chat: tableChat,
  player(id?: number | null, host?: HTMLElement): void {
    void showPlayer(id, host);
  },
  hub: showSocialWindow,
  friends: (host?: HTMLElement) => showSocialWindow(host, { tab: 'p' }),
  inbox: (host?: HTMLElement, withId?: number | string) =>
    showSocialWindow(host, withId ? { chat: withId } : { tab: 'm' }),
  invite: showInvite,
  gameUrl: gameHref,
  isOpenChat,
  /** Closes all social windows, so that they don't cover a match that is starting. */
  close: closeAll,
};

declare module '../base/scope.ts' {
  interface PageScope {
    SocialUI?: typeof SocialUI;
  }
}
scope.SocialUI = SocialUI;
