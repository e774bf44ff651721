import { el } from '../../base/dom.ts';
import { translatedWithEmoji } from '../../base/emoji.ts';
import { type IconName, icon } from '../../base/icons.ts';
import { VeskProfile } from '../../player/profile.ts';
import { showCount, unreadCount } from '../unread.ts';
import { addTab } from './add.ts';
import { directChat } from './direct.ts';
import { friendsTab } from './friends.ts';
import { dialog, loading } from './layer.ts';
import { messagesTab } from './messages.ts';
import { openHub, resetOpenHub } from './open-hub.ts';

/** Tabs of the SOCIAL window: p = friends, m = messages, a = add a friend. */
export type Tab = 'p' | 'm' | 'a';

export interface Hub {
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

const TABS: { id: Tab; text: string; sign: IconName }[] = [
  { id: 'p', text: 'PRIETENI', sign: 'users-round' },
  { id: 'm', text: 'MESAJE', sign: 'message-circle-more' },
  { id: 'a', text: 'ADAUGĂ', sign: 'user-round-plus' },
];

const VIEWS = { p: friendsTab, m: messagesTab, a: addTab };

/** Opens the SOCIAL window. Returns a function that closes it. */
export function showHub(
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
    const press = () => hub.showTab(id);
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
    openHub.chat = 0;
    openHub.onMessage = undefined;
    openHub.refresh = undefined;
    buttons.forEach((button, at) => {
      button.setAttribute('aria-selected', String(TABS[at].id === next));
    });
    content.scrollTop = 0;
  };

  const hub: Hub = {
    content,
    host,
    note(text, bad = false) {
      clearTimeout(clearing);
      status.replaceChildren(...translatedWithEmoji(text));
      status.classList.toggle('bad', bad);
      clearing = setTimeout(() => {
        status.textContent = '';
      }, 6000);
    },
    showTab(next) {
      enter(next);
      VIEWS[next](hub);
    },
    chatWith(id) {
      enter('m');
      openHub.chat = id;
      void directChat(hub, id);
    },
    close: () => shown.close(),
    isOn: each => current === each && !openHub.chat,
    watch() {
      const mine = view;
      return () => view === mine;
    },
  };

  const shown = dialog(host, 'SOCIAL', [tabs, content, status], {
    panel: 'soc-hub',
    onClose() {
      clearTimeout(clearing);
      view++;
      resetOpenHub();
    },
  });
  openHub.onUnread = unread => showCount(bubble, unread);
  openHub.onUnread(unreadCount());

  if (chat) hub.chatWith(Number(chat));
  else hub.showTab(tab ?? (unreadCount() > 0 ? 'm' : 'p'));
  return shown.close;
}

export const isOpenChat = (id: unknown): boolean =>
  openHub.chat !== 0 && openHub.chat === Number(id);
