import { el, need } from '../../base/dom.ts';
import { spoken, withEmoji } from '../../base/emoji.ts';
import { icon } from '../../base/icons.ts';
import { VeskProfile } from '../../player/profile.ts';
import { colourOf } from '../avatar.ts';
import { showCount } from '../unread.ts';
import { closeButton, keepKeys } from '../window.ts';
import { showPlayer } from './card.ts';
import { showHub } from './hub.ts';

export type ChatLine =
  | { system: true; text: string }
  | { system?: false; pid: number; name: string; text: string; ts?: number };

export interface ChatOptions {
  host?: HTMLElement;
  send(text: string): Promise<{ ok: boolean; error?: string }>;
  /** Shows a player's message beside that player's seat. */
  onBubble?(pid: number, text: string): void;
}

export interface Chat {
  add(line: ChatLine, quiet?: boolean): void;
  history(lines?: ChatLine[]): void;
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

const MOST_LINES = 60;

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
  const say = async (text: string): Promise<boolean> => {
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
  const lines = el('ol', { class: 'lines scroll', role: 'log', 'aria-live': 'polite' });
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
    lines,
    el(
      'div',
      { class: 'phrases' },
      ...QUICK.map(phrase => {
        const each = el('button', { type: 'button', class: 'phrase' }, ...withEmoji(phrase));
        each.addEventListener('click', () => void say(spoken(each)));
        return each;
      }),
    ),
    form,
  );

  const scrollDown = () => {
    lines.scrollTop = lines.scrollHeight;
  };
  const toggle = (open = panel.hidden) => {
    const hadFocus = panel.contains(document.activeElement);
    panel.hidden = !open;
    button.setAttribute('aria-expanded', String(open));
    if (open) {
      unread = 0;
      showCount(bubble, 0);
      scrollDown();
    } else if (hadFocus) button.focus();
  };

  const isOn = () => VeskProfile.get().tableChat !== false;
  const follow = () => {
    button.hidden = !isOn();
    if (!isOn()) toggle(false);
  };

  button.addEventListener('click', () => toggle());
  friends.addEventListener('click', () => showHub(host, { tab: 'p' }));
  form.addEventListener('submit', async event => {
    event.preventDefault();
    const text = input.value.trim();
    const now = VeskProfile.now();
    input.value = '';
    if (await say(text)) return;
    // Puts the unsent text back into the input, unless the player has already typed something else.
    input.value ||= text;
    sentAt = now;
  });
  keepKeys(panel);
  panel.addEventListener('keydown', event => {
    if (event.key === 'Escape') toggle(false);
  });
  addEventListener('vq-prefs', follow);
  host.append(button, friends, panel);
  follow();

  const draw = (line: ChatLine): HTMLElement => {
    if (line.system) return el('li', { class: 'system' }, line.text);
    const { pid, name, text, ts } = line;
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

  function add(line: ChatLine, quiet = false): void {
    if (!line.system) {
      if (!isOn()) return;
      const heard = line.pid === VeskProfile.user()?.id && (line.ts ?? 0) >= sentAt;
      // The table has received the message, only its reply was lost. The text is removed from the
      // input, so that the player doesn't send it twice.
      if (heard && line.text === input.value) input.value = '';
    }
    lines.append(draw(line));
    while (lines.children.length > MOST_LINES) lines.firstElementChild?.remove();
    scrollDown();
    if (quiet || line.system) return;
    if (panel.hidden) showCount(bubble, ++unread);
    onBubble?.(line.pid, line.text);
  }

  return {
    add,
    history(list = []) {
      lines.replaceChildren();
      for (const line of list) add(line, true);
    },
    open: () => toggle(true),
  };
}
