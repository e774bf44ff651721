import './social/social.css';
import { gameHref } from '../base/addresses.ts';
import { scope } from '../base/scope.ts';
import { showPlayer } from './social/card.ts';
import { tableChat } from './social/chat.ts';
import { isOpenChat, showHub } from './social/hub.ts';
import { showInvite } from './social/invite.ts';
import { closeAll } from './social/layer.ts';

// Friends, messages and the chat at shared tables. Pages with such tables carry it from the
// start, all others when somebody asks for it.

export const SocialUI = {
  chat: tableChat,
  player(id?: number | null, host?: HTMLElement): void {
    void showPlayer(id, host);
  },
  hub: showHub,
  friends: (host?: HTMLElement) => showHub(host, { tab: 'p' }),
  inbox: (host?: HTMLElement, withId?: number | string) =>
    showHub(host, withId ? { chat: withId } : { tab: 'm' }),
  invite: showInvite,
  gameUrl: gameHref,
  isOpenChat,
  /** Nothing may cover a game that begins. */
  close: closeAll,
};

declare module '../base/scope.ts' {
  interface PageScope {
    SocialUI?: typeof SocialUI;
  }
}
scope.SocialUI = SocialUI;
