import type { Message } from '../../../logic/portal/account.ts';
import { el } from '../../base/dom.ts';
import { textWithEmoji, withEmoji } from '../../base/emoji.ts';
import { VeskProfile } from '../../player/profile.ts';
import { avatar, nameOf } from '../avatar.ts';
import { canInvite, inviteFriend } from './invite-friend.ts';
import { failure, loading } from './layer.ts';
import { openWindow } from './open-window.ts';
import type { SocialWindow } from './social-window.ts';
import { clock } from './times.ts';

const QUICK = ['👋 Salut!', 'Hai la un joc?', 'Vin acum!', 'Mai târziu', 'GG 👍'];

/**
 * Unsent text for each friend. It is kept because a question from the game may close this window.
 */
const drafts = new Map<number, string>();

/** Shows the conversation with another player. */
export async function directChat(social: SocialWindow, id: number): Promise<void> {
  const stillHere = social.watch();
  social.content.replaceChildren(loading());
  let reply: Awaited<ReturnType<typeof VeskProfile.messages>>;
  try {
    reply = await VeskProfile.messages(id);
  } catch (error) {
    if (stillHere()) social.content.replaceChildren(failure(error));
    return;
  }
  if (!stillHere()) return;

  const friend = reply.friend ?? { name: 'Jucător', online: false };
  const shown = new Set<unknown>();
  const lines = el('ol', { class: 'soc-lines scroll', role: 'log', 'aria-live': 'polite' });

  const add = ({ id: message, from, text, ts }: Partial<Message>) => {
    // The same message may arrive both as a reply and as an event.
    if (shown.has(message)) return;
    if (shown.size === 0) lines.replaceChildren();
    shown.add(message);
    lines.append(
      el(
        'li',
        { class: Number(from) === id ? 'soc-theirs' : 'soc-mine' },
        el('span', { 'data-noi18n': true }, ...withEmoji(text ?? '')),
        el('time', {}, clock(ts)),
      ),
    );
    lines.scrollTop = lines.scrollHeight;
  };

  const input = el('input', {
    class: 'input',
    maxlength: 500,
    placeholder: 'Scrie un mesaj…',
    'aria-label': 'Mesaj',
    value: drafts.get(id) ?? '',
  });
  input.addEventListener('input', () => drafts.set(id, input.value));
  const send = async (text: string) => {
    if (!text.trim()) return;
    try {
      add((await VeskProfile.sendMessage(id, text.trim())).msg);
    } catch (error) {
      input.value = text;
      social.note((error as Error).message, true);
    }
  };
  const form = el('form', {}, input, el('button', { class: 'button small' }, 'TRIMITE'));
  form.addEventListener('submit', event => {
    event.preventDefault();
    const text = input.value;
    input.value = '';
    drafts.delete(id);
    void send(text);
  });

  const invite = el('button', { type: 'button', class: 'button small' }, 'CHEAMĂ');
  invite.addEventListener('click', () => void inviteFriend(id, invite, social));

  social.content.replaceChildren(
    el(
      'div',
      { class: 'soc-direct' },
      el(
        'header',
        { class: 'row' },
        el(
          'button',
          { type: 'button', class: 'button small alt', onClick: () => social.showTab('m') },
          '‹ ÎNAPOI',
        ),
        avatar(friend.name, id, friend.online ? 'online' : ''),
        el(
          'div',
          { class: 'text' },
          nameOf(friend.name),
          el(
            'span',
            { class: friend.online ? 'soc-is soc-good' : 'soc-is' },
            friend.online ? '● online' : 'offline',
          ),
        ),
        canInvite() && invite,
      ),
      lines,
      el(
        'div',
        { class: 'phrases' },
        ...QUICK.map(phrase => {
          const each = el('button', { type: 'button', class: 'phrase' }, ...withEmoji(phrase));
          each.addEventListener('click', () => void send(textWithEmoji(each)));
          return each;
        }),
      ),
      form,
    ),
  );
  if (reply.messages.length === 0)
    lines.append(
      el(
        'li',
        { class: 'soc-nothing' },
        'Niciun mesaj încă. Spune-i salut lui ',
        nameOf(friend.name),
        '!',
      ),
    );
  for (const message of reply.messages) add(message);

  openWindow.onMessage = message => {
    if (Number(message.from) !== id && Number(message.to) !== id) return;
    add(message);
    // Loading the conversation again marks the message as read on the server.
    if (Number(message.from) === id) VeskProfile.messages(id).catch(() => {});
  };
  setTimeout(() => input.focus({ preventScroll: true }), 50);
}
