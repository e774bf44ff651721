/*
 * Opens the SOCIAL window and moves it between its three tabs and a conversation. Every move goes
 * through `enter`, which raises the view number and clears the previous view's handlers in
 * `openWindow`; then the new view draws into `content` and can set its own. Views work with the
 * window through the `social` object, and `watch` lets them recognize replies that come too late.
 * Closing raises the number as well and resets the shared handlers.
 */
import { el } from '../../base/dom.ts';
import { translatedWithEmoji } from '../../base/emoji.ts';
import { type IconName, icon } from '../../base/icons.ts';
import { VeskProfile } from '../../player/profile.ts';
import { showCount, unreadCount } from '../unread.ts';
import { addTab } from './add-tab.ts';
import { directChat } from './direct.ts';
import { friendsTab } from './friends-tab.ts';
import { dialog, loading } from './layer.ts';
import { messagesTab } from './messages-tab.ts';
import { openWindow, resetOpenWindow } from './open-window.ts';

/** Tabs of the SOCIAL window: p = friends, m = messages, a = add a friend. */
export type Tab = 'p' | 'm' | 'a';

export interface SocialWindow {
  content: HTMLElement;
  host?: HTMLElement;
  /** Shows a message under the content for a few seconds. */
  note(text: string, bad?: boolean): void;
  showTab(tab: Tab): void;
  chatWith(id: number): void;
  close(): void;
  /** Whether this tab is open and shows its list, not a conversation. */
  isOn(tab: Tab): boolean;
  /**
   * Returns a function that tells whether the current view is still open. Views check it before
   * they draw a reply, because the player may have switched to another view.
   */
  watch(): () => boolean;
}

/**
 * The buttons are made in this order, and `enter` finds the tab of a button by its index here, so
 * the two lists must stay aligned.
 */
const TABS: { id: Tab; text: string; sign: IconName }[] = [
  { id: 'p', text: 'PRIETENI', sign: 'users-round' },
  { id: 'm', text: 'MESAJE', sign: 'message-circle-more' },
  { id: 'a', text: 'ADAUGĂ', sign: 'user-round-plus' },
];

const VIEWS = { p: friendsTab, m: messagesTab, a: addTab };

/** Opens the SOCIAL window. Returns a function that closes it. */
export function showSocialWindow(
  host?: HTMLElement,
  { tab, chat }: { tab?: Tab; chat?: number | string } = {},
): () => void {
  if (VeskProfile.mode !== 'remote') {
    dialog(host, 'SOCIAL', [
      el('p', {}, 'Prietenii și mesajele merg doar când ești conectat la server (cu cont).'),
    ]);
    return () => {};
  }

  let current: Tab = 'p';
  let view = 0;
  let clearing: ReturnType<typeof setTimeout> | undefined;

  const bubble = el('span', { class: 'badge', hidden: true });
  const buttons = TABS.map(({ id, text, sign }) => {
    // `social` is declared further down; that works because it's read only when the button is
    // pressed.
    const press = () => social.showTab(id);
    const badge = id === 'm' && bubble;
    return el(
      'button',
      { type: 'button', class: 'tab', role: 'tab', onClick: press },
      icon(sign),
      text,
      badge,
    );
  });
  const content = el('div', { class: 'soc-content scroll', tabindex: 0 }, loading());
  const status = el('p', { class: 'soc-note', role: 'status' });
  const tabs = el('div', { class: 'tabs', role: 'tablist' }, ...buttons);

  const enter = (next: Tab) => {
    current = next;
    view++;
    // Must happen before the new view starts, or its own handlers would be erased. `onUnread`
    // stays, because it belongs to the whole window.
    openWindow.chat = 0;
    openWindow.onMessage = undefined;
    openWindow.refresh = undefined;
    buttons.forEach((button, at) => {
      button.setAttribute('aria-selected', String(TABS[at].id === next));
    });
    content.scrollTop = 0;
  };

  const social: SocialWindow = {
    content,
    host,
    note(text, bad = false) {
      // Gives each note its full time: with notes at 0 and 4 seconds, the second would otherwise
      // vanish at 6 instead of 10.
      clearTimeout(clearing);
      status.replaceChildren(...translatedWithEmoji(text));
      status.classList.toggle('bad', bad);
      clearing = setTimeout(() => {
        status.textContent = '';
      }, 6000);
    },
    showTab(next) {
      enter(next);
      VIEWS[next](social);
    },
    chatWith(id) {
      enter('m');
      // Set after `enter`, which resets it to 0. From here on `isOn('m')` is false, although the
      // messages tab stays selected.
      openWindow.chat = id;
      void directChat(social, id);
    },
    close: () => shown.close(),
    isOn: each => current === each && !openWindow.chat,
    watch() {
      const mine = view;
      return () => view === mine;
    },
  };

  const shown = dialog(host, 'SOCIAL', [tabs, content, status], {
    panel: 'soc-hub',
    onClose() {
      clearTimeout(clearing);
      // Makes every `watch` function return false, so replies that arrive after closing aren't
      // drawn.
      view++;
      resetOpenWindow();
    },
  });
  // Set only after `dialog`, which first closes earlier windows; closing an earlier SOCIAL window
  // resets `openWindow` and would remove this handler. The direct call below shows the current
  // count without waiting for an event.
  openWindow.onUnread = unread => showCount(bubble, unread);
  openWindow.onUnread(unreadCount());

  // A given conversation takes priority over `tab`. Without either, unread messages decide between
  // messages and friends.
  if (chat) social.chatWith(Number(chat));
  else social.showTab(tab ?? (unreadCount() > 0 ? 'm' : 'p'));
  return shown.close;
}

/**
 * Ids may come as strings, so "42" matches 42. The check for 0 keeps values such as null, which
 * `Number` turns into 0, from matching when no conversation is open.
 */
export const isOpenChat = (id: unknown): boolean =>
  openWindow.chat !== 0 && openWindow.chat === Number(id);
