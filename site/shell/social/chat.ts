import { el, mayAutofocus, need } from '../../base/dom.ts';
import { textWithEmoji, withEmoji } from '../../base/emoji.ts';
import { icon } from '../../base/icons.ts';
import { VeskProfile } from '../../player/profile.ts';
import { colourOf } from '../avatar.ts';
import { showCount } from '../unread.ts';
import { blockGameKeys, closeButton } from '../window.ts';
import { showPlayer } from './card.ts';
import { showSocialWindow } from './social-window.ts';

export type ChatMessage =
  | { system: true; text: string }
  | { system?: false; pid: number; name: string; text: string; ts?: number };

export interface ChatOptions {
  host?: HTMLElement;
  send(text: string): Promise<{ ok: boolean; error?: string }>;
  /** Shows a player's message beside that player's seat. */
  onBubble?(pid: number, text: string): void;
}

export interface Chat {
  add(message: ChatMessage, quiet?: boolean): void;
  history(messages?: ChatMessage[]): void;
  open(): void;
}

const QUICK = [
  'Salut! 👋',
  'Noroc! 🍀',
  'Bravo! 👏',
  'Mână bună 😎',
  'Hai repede ⏱',
  'Ups 😅',
  'GG 🤝',
  'Mersi!',
];

const MAX_MESSAGES = 60;

const time = (ts = Date.now()): string =>
  new Date(ts).toLocaleTimeString('ro-RO', { hour: '2-digit', minute: '2-digit' });

/** Adds the chat of a multiplayer table to the stage. */
export function tableChat({ host = need('stage'), send, onBubble }: ChatOptions): Chat {
  const remote = VeskProfile.mode === 'remote';
  let unread = 0;
  /**
   * Time of a message that got no reply and is therefore back in the input; Infinity if there is
   * none.
   */
  let sentAt = Infinity;

  /** Sends a message. Returns whether the table has accepted it. */
  const sendText = async (text: string): Promise<boolean> => {
    if (!text.trim()) return true;
    // The message isn't added here, because the table sends it to all players, including its
    // author.
    const { ok, error } = await send(text.trim());
    if (!ok && error) add({ system: true, text: error });
    return ok;
  };

  const bubble = el('span', { class: 'badge', hidden: true });
  const button = el(
    'button',
    { type: 'button', class: 'round soc-chatBtn', title: 'Chat', 'aria-label': 'Chat' },
    icon('message-circle-more'),
    bubble,
  );
  const friends = el(
    'button',
    {
      type: 'button',
      class: 'round soc-chatBtn soc-frBtn',
      title: 'Prieteni',
      'aria-label': 'Prieteni',
    },
    icon('user-round-plus'),
  );
  const messageList = el('ol', { class: 'lines scroll', role: 'log', 'aria-live': 'polite' });
  const hint = remote ? 'Scrie un mesaj…' : 'Chatul merge doar cu serverul';
  const input = el('input', {
    class: 'input',
    maxlength: 140,
    placeholder: hint,
    'aria-label': hint,
    disabled: !remote,
  });
  const form = el(
    'form',
    {},
    input,
    el('button', { class: 'button small', disabled: !remote }, 'TRIMITE'),
  );
  const panel = el(
    'section',
    { class: 'chat pane soc-chat', 'aria-label': 'CHAT LA MASĂ', hidden: true },
    el(
      'header',
      { class: 'head' },
      icon('message-circle-more'),
      el('h2', { class: 'title' }, 'CHAT LA MASĂ'),
      closeButton(() => toggle(false), 'Închide chatul'),
    ),
    messageList,
    el(
      'div',
      { class: 'phrases' },
      ...QUICK.map(phrase => {
        const each = el('button', { type: 'button', class: 'phrase' }, ...withEmoji(phrase));
        each.addEventListener('click', () => void sendText(textWithEmoji(each)));
        return each;
      }),
    ),
    form,
  );

  const scrollDown = () => {
    messageList.scrollTop = messageList.scrollHeight;
  };
  const startTyping = () => {
    if (mayAutofocus()) input.focus({ preventScroll: true });
  };
  const toggle = (open = panel.hidden) => {
    const hadFocus = panel.contains(document.activeElement);
    panel.hidden = !open;
    button.setAttribute('aria-expanded', String(open));
    if (open) {
      unread = 0;
      showCount(bubble, 0);
      scrollDown();
      startTyping();
    } else if (hadFocus) button.focus();
  };

  const isOn = () => VeskProfile.get().tableChat !== false;
  const follow = () => {
    button.hidden = !isOn();
    if (!isOn()) toggle(false);
  };

  button.addEventListener('click', () => toggle());
  friends.addEventListener('click', () => showSocialWindow(host, { tab: 'p' }));
  form.addEventListener('submit', async event => {
    event.preventDefault();
    const text = input.value.trim();
    const now = VeskProfile.now();
    input.value = '';
    startTyping();
    if (await sendText(text)) return;
    // Puts the unsent text back into the input, unless the player has already typed something else.
    input.value ||= text;
    sentAt = now;
  });
  blockGameKeys(panel);
  panel.addEventListener('keydown', event => {
    if (event.key === 'Escape') toggle(false);
  });
  addEventListener('vq-prefs', follow);
  host.append(button, friends, panel);
  follow();

  const draw = (message: ChatMessage): HTMLElement => {
    if (message.system) return el('li', { class: 'system' }, message.text);
    const { pid, name, text, ts } = message;
    const writer = el(
      'button',
      { type: 'button', 'data-noi18n': true, style: `--color:${colourOf(pid)}` },
      name,
    );
    writer.addEventListener('click', () => void showPlayer(pid, host));
    return el(
      'li',
      {},
      el('span', { 'data-noi18n': true }, writer, ' ', ...withEmoji(text)),
      el('time', {}, time(ts)),
    );
  };

  function add(message: ChatMessage, quiet = false): void {
    if (!message.system) {
      if (!isOn()) return;
      const wasReceived = message.pid === VeskProfile.user()?.id && (message.ts ?? 0) >= sentAt;
      // The table has received the message, only its reply was lost. The text is removed from the
      // input, so that the player doesn't send it twice.
      if (wasReceived && message.text === input.value) input.value = '';
    }
    messageList.append(draw(message));
    while (messageList.children.length > MAX_MESSAGES) messageList.firstElementChild?.remove();
    scrollDown();
    if (quiet || message.system) return;
    if (panel.hidden) showCount(bubble, ++unread);
    onBubble?.(message.pid, message.text);
  }

  return {
    add,
    history(list = []) {
      messageList.replaceChildren();
      for (const message of list) add(message, true);
    },
    open: () => toggle(true),
  };
}
