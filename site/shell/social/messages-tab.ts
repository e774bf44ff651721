/*
 * Fills the messages tab of the SOCIAL window from the player's inbox. `messagesTab` loads the
 * inbox and hands it to `draw`, which pins invitations that can still be answered and merges the
 * other notices with the conversations, newest first. Every draw rebuilds the whole content, so
 * rows keep no state between two draws. After the first successful load, the same read is stored
 * as `openWindow.refresh`, so events from the server can repeat it while the view is open. Buttons
 * in the rows act through the `SocialWindow` object, which switches the view, closes the window or
 * shows a note.
 */
import { type Conversation, MISSED_INVITE_MS, type Notice } from '../../../logic/portal/account.ts';
import { byId, el } from '../../base/dom.ts';
import { withEmoji } from '../../base/emoji.ts';
import { type IconName, icon } from '../../base/icons.ts';
import { fmt } from '../../base/text.ts';
import { accept, decline } from '../../player/invitations.ts';
import { removeNotices } from '../../player/notices.ts';
import { VeskProfile } from '../../player/profile.ts';
import { addFriend } from '../../player/social-requests.ts';
import { avatar, nameOf } from '../avatar.ts';
import { showCount } from '../unread.ts';
import { failure, loading } from './layer.ts';
import { openWindow } from './open-window.ts';
import type { SocialWindow } from './social-window.ts';
import { clock } from './times.ts';

interface Inbox {
  conversations: Conversation[];
  notices: Notice[];
}

/**
 * The last inbox that each SOCIAL window has received. Until a newer one arrives, the window keeps
 * its content instead of showing "loading".
 */
const received = new WeakMap<SocialWindow, Inbox>();

/** Shows invitations that can still be accepted, then conversations and notifications. */
export async function messagesTab(social: SocialWindow): Promise<void> {
  // Has to be taken before the first `await`: it remembers the view of this moment, and a later
  // call would remember whichever view the player has moved to.
  const stillHere = social.watch();
  // The loaded list will contain the messages and invitations of the toasts that are visible now,
  // so these toasts are removed afterwards. Later toasts stay, because their messages may be
  // missing from the list.
  const shownToasts = [...(byId('vqFriendToasts')?.children ?? [])];
  if (!received.has(social)) social.content.replaceChildren(loading());
  const read = async () => {
    const inbox = await VeskProfile.inbox();
    // Stored even if the player has left the view, so the next visit to this tab doesn't start
    // with the loading text.
    received.set(social, inbox);
    if (stillHere()) draw(inbox, social);
  };
  try {
    await read();
  } catch (error) {
    if (stillHere()) social.content.replaceChildren(failure(error));
    return;
  }
  // `openWindow` is shared by all views. Without this check, a late reply would put this list's
  // `refresh` into a conversation or another tab that has been opened since.
  if (!stillHere()) return;
  openWindow.refresh = () => void read().catch(() => {}); // after an error, the list stays as it is
  removeNotices(shownToasts);
}

function draw({ conversations, notices }: Inbox, social: SocialWindow): void {
  // True for an invitation without a reply that isn't over and is younger than `MISSED_INVITE_MS`.
  // The age is measured while drawing, so an invitation that runs out later keeps its buttons
  // until the next draw.
  const waits = ({ kind, data, ts }: Notice) =>
    kind === 'invite' && !data?.reply && !data?.over && Date.now() - ts < MISSED_INVITE_MS;
  // Conversations without a last message have no time to sort by and are left out. Times 100, 300
  // and 200 come out as 300, 200, 100, whether they belong to conversations or notices.
  const items = [
    ...conversations.flatMap(each =>
      each.last ? [{ ts: each.last.ts, row: conversationRow(each, each.last, social) }] : [],
    ),
    ...notices
      .filter(notice => !waits(notice))
      .map(notice => ({ ts: notice.ts, row: noticeRow(notice, social) })),
  ].sort((a, b) => b.ts - a.ts);
  // Pinned invitations aren't sorted; they keep the order in which the inbox lists them.
  const pinned = notices.filter(waits).map(notice => invitationRow(notice, social));

  social.content.replaceChildren(
    ...pinned,
    ...(items.length ? [el('h3', { class: 'label' }, 'CONVERSAȚII ȘI NOTIFICĂRI')] : []),
    ...items.map(item => item.row),
    ...(pinned.length + items.length ? [] : [nothing()]),
  );
  // Runs after the rows are built, so new notices still look unread in this draw. If the request
  // fails, the next draw that finds an unread notice sends it again.
  if (notices.some(notice => !notice.read)) VeskProfile.readNotices().catch(() => {});
}

const nothing = (): HTMLElement =>
  el(
    'div',
    { class: 'pane quiet state' },
    el('span', { class: 'soc-sign' }, icon('mail')),
    el(
      'div',
      {},
      el('h3', {}, 'Nu ai mesaje.'),
      el(
        'p',
        {},
        'Ca să-i scrii cuiva, apasă pe numele lui în ',
        el('b', {}, 'PRIETENI'),
        ' → ',
        el('b', {}, 'MESAJ'),
        '.',
      ),
    ),
  );

function invitationRow(
  { id, from, fromName, ts, data }: Notice,
  social: SocialWindow,
): HTMLElement {
  const { game, gameName, tableId, stake } = data;
  const invite = { from, name: fromName, msgId: id, game, tableId };
  // Makes the click handler for either answer. `currentTarget` is set only while the event is
  // being dispatched, so the button must be disabled before anything is awaited.
  const answer = (yes: boolean) => async (event: Event) => {
    (event.currentTarget as HTMLButtonElement).disabled = true;
    if (yes && game) {
      // Closes this window, because `accept` may show a question or a message over the game.
      social.close();
      // Returns without `showTab`, which would start a view in the window that has just been
      // closed.
      return void accept(invite);
    }
    await (yes ? accept(invite) : decline(invite));
    // Loads the inbox again, so that the row is drawn from the invitation's new state.
    social.showTab('m');
  };
  return el(
    'div',
    { class: 'row invite' },
    avatar(fromName, from, 'online'),
    el(
      'div',
      { class: 'text' },
      el('b', {}, nameOf(fromName || 'Un prieten'), ' te cheamă la joc'),
      el(
        'p',
        { class: 'soc-at' },
        gameName && el('span', {}, gameName),
        gameName ? ' · ' : '',
        stake ? el('span', {}, `miza ${fmt(stake)}`) : '',
        stake ? ' · ' : '',
        clock(ts),
      ),
    ),
    el(
      'div',
      { class: 'choices' },
      el('button', { type: 'button', class: 'button small', onClick: answer(true) }, 'VIN'),
      el(
        'button',
        { type: 'button', class: 'button small alt', onClick: answer(false) },
        'NU ACUM',
      ),
    ),
  );
}

/**
 * The preview is cut to 60 code points. `Array.from` splits the text by code points, so the cut
 * can't leave half of an emoji's surrogate pair, as slicing the string itself could.
 */
function conversationRow(
  { id, name, online, unread }: Conversation,
  last: { mine: boolean; text: string; ts: number },
  social: SocialWindow,
): HTMLElement {
  const bubble = el('span', { class: 'badge' });
  showCount(bubble, unread);
  return el(
    'button',
    {
      type: 'button',
      class: `row ${unread > 0 ? 'unread' : ''}`,
      onClick: () => social.chatWith(id),
    },
    avatar(name, id, online ? 'online' : ''),
    el(
      'span',
      { class: 'text' },
      nameOf(name),
      el(
        'span',
        { class: 'soc-is' },
        last.mine && 'Tu: ',
        el(
          'span',
          { 'data-noi18n': true },
          ...withEmoji(Array.from(last.text).slice(0, 60).join('')),
        ),
      ),
    ),
    el('time', {}, clock(last.ts)),
    bubble,
  );
}

/**
 * What differs between kinds of notices; `noticeRow` puts it into the common row. `button` may be
 * false so that a case can write it as a condition followed by `&&`.
 */
interface NoticeContent {
  sign: IconName;
  title: (Node | string)[];
  more?: (Node | string)[];
  button?: HTMLElement | false;
}

function noticeContent(notice: Notice, social: SocialWindow): NoticeContent {
  const { kind, text, fromName, isFriend } = notice;
  // Notices may come without `data`; the fields are then undefined and the texts use their general
  // wording. `accept` is the reply flag here and hides the imported function of that name.
  const { gameName, reply, accept, amount } = notice.data ?? {};
  const who = nameOf(fromName || 'Jucător');
  switch (kind) {
    case 'invite':
      // `draw` has already pinned the invitations that are waiting, so this one is answered, over
      // or too old. A reply of 'yes' reads as accepted, any other non-empty reply as refused, and
      // no reply as expired.
      return {
        sign: 'mail',
        title: [who, ` te-a chemat la ${gameName || 'joc'}`],
        more: [reply === 'yes' ? '✓ ai acceptat' : reply ? 'ai refuzat' : 'invitația a expirat'],
      };
    case 'invite_reply':
      return accept
        ? { sign: 'check', title: [who, gameName ? ` vine la ${gameName}` : ' vine'] }
        : { sign: 'x', title: [who, ' nu poate juca acum'] };
    case 'ref':
      return {
        sign: 'gift',
        title: ['Bonus de invitație'],
        more: [
          who,
          ' și-a făcut cont: ',
          el('b', { class: 'amount' }, `+${fmt(amount)}`),
          ' puncte',
        ],
      };
    case 'friend':
      return {
        sign: 'star-fill',
        title: [who, ' te-a adăugat la prieteni'],
        more: isFriend ? ['Acum sunteți prieteni'] : undefined,
        button: !isFriend && befriendButton(notice.from, social),
      };
    // A kind without a case of its own shows the text that came with the notice.
    default:
      return { sign: 'star-fill', title: [text] };
  }
}

function noticeRow(notice: Notice, social: SocialWindow): HTMLElement {
  const { sign, title, more, button } = noticeContent(notice, social);
  return el(
    'div',
    { class: `row ${notice.read ? '' : 'unread'}` },
    el('span', { class: 'soc-sign' }, icon(sign)),
    el('div', { class: 'text' }, el('b', {}, ...title), more && el('p', {}, ...more)),
    button,
    el('time', {}, clock(notice.ts)),
  );
}

function befriendButton(id: number, social: SocialWindow): HTMLElement {
  const button = el(
    'button',
    { type: 'button', class: 'button small gold' },
    icon('star-fill'),
    'ADAUGĂ ȘI TU',
  );
  // After a success the button stays disabled and turns into a label, without reloading the list.
  // After an error it can be pressed again, and the reason appears in the window's note line.
  button.addEventListener('click', async () => {
    button.disabled = true;
    try {
      await addFriend(id);
      button.className = 'button small alt done';
      button.replaceChildren('✓ PRIETENI');
    } catch (error) {
      button.disabled = false;
      social.note((error as Error).message, true);
    }
  });
  return button;
}
