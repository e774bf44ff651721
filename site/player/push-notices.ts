import { INVITE_MS, type ServerEvents } from '../../logic/portal/account.ts';
import { gameId } from '../base/addresses.ts';
import { byId, el } from '../base/dom.ts';
import { withEmoji } from '../base/emoji.ts';
import { scope } from '../base/scope.ts';
import { tableSound } from '../base/sound.ts';
import { esc, fmt } from '../base/text.ts';
import { accept, decline, pageOf } from './invitations.ts';
import { friendNoticeKey, type NoticeButton, showNotice } from './notices.ts';
import { prof } from './player.ts';

// Notices about what other players do. Their names and texts must be escaped in the markup.

const GREEN = '#5cff8a';
const person = (name: string): string => `<b data-noi18n>${esc(name)}</b>`;
const quoted = (text: string): string =>
  el('span', { 'data-noi18n': true }, ...withEmoji(text)).outerHTML;
const gold = (text: string): string => `<b class="gold">${esc(text)}</b>`;

/** Invitations that are still shown, by the `about` key of their notice. */
const openInvitations = new Map<string, { msgId?: number; close(): void }>();

function message({ kind, from, fromName, text }: ServerEvents['inbox']['msg']): void {
  const reading = scope.SocialUI?.isOpenChat(from);
  if (kind !== 'chat' || prof.notifyMessages === false || reading) return;
  const read = () => {
    const stage = byId('stage');
    if (stage) scope.SocialUI?.inbox(stage, from);
  };
  showNotice({
    label: '✉ MESAJ NOU',
    name: fromName,
    color: '#7ad0ff',
    about: `message ${from}`,
    html: `${person(fromName)}: ${quoted(Array.from(text).slice(0, 80).join(''))}`,
    buttons: [{ text: 'CITEȘTE', gold: true, onClick: read }],
  });
  tableSound('check');
}

function friend(event: ServerEvents['friendOnline']): void {
  const { name, game, gameName, tableId } = event;
  const about = friendNoticeKey(event);
  // An invitation from this friend is more important, so this notice doesn't replace it.
  if (prof.notifyFriends === false || openInvitations.has(about)) return;
  const href = game === gameId() ? '' : pageOf(game, tableId);
  showNotice({
    label: '★ PRIETEN ONLINE',
    name,
    about,
    brief: gameId() !== '',
    html: game
      ? `${person(name)} joacă acum ${gold(gameName ?? game)}`
      : `${person(name)} a intrat online`,
    buttons: href ? [{ text: 'JOACĂ ȘI TU', gold: true, href }] : [],
  });
}

function invitation(invite: ServerEvents['invite']): void {
  if (prof.notifyInvites === false) return;
  const { name, game, gameName, stake, msgId } = invite;
  const about = friendNoticeKey(invite);
  const at = Date.now();
  const buttons: NoticeButton[] = [
    { text: 'VIN!', gold: true, onClick: () => void accept({ ...invite, at }) },
    { text: 'NU ACUM', onClick: () => void decline(invite) },
  ];
  const cost = stake ? `, <span>miza ${fmt(stake)}</span>` : '';
  const close = showNotice({
    label: '✉ INVITAȚIE LA JOC',
    name,
    about,
    ms: INVITE_MS,
    html: game
      ? `${person(name)} te cheamă la ${gold(gameName ?? game)}${cost}`
      : `${person(name)} te cheamă să jucați împreună`,
    buttons,
  });
  const shown = { msgId, close };
  openInvitations.set(about, shown);
  setTimeout(
    () => openInvitations.get(about) === shown && openInvitations.delete(about),
    INVITE_MS,
  );
  tableSound('turn');
}

function invitationOver({ msgId }: ServerEvents['inviteOver']): void {
  for (const [about, shown] of openInvitations) {
    if (shown.msgId !== msgId) continue;
    shown.close();
    openInvitations.delete(about);
  }
}

function answer(reply: ServerEvents['inviteReply']): void {
  const { accept: yes, name, gameName, waits } = reply;
  const about = friendNoticeKey(reply);
  if (!yes) {
    const html = `${person(name)} nu poate juca acum`;
    showNotice({ label: '✉ RĂSPUNS LA INVITAȚIE', name, about, color: '#ff9a9a', ms: 8000, html });
    return;
  }
  const where = gameName ? ` și vine la ${gold(gameName)}` : '';
  const html = waits
    ? `${person(name)} a acceptat invitația ta și așteaptă un loc la masă`
    : `${person(name)} a acceptat invitația ta${where}`;
  showNotice({ label: '✓ INVITAȚIE ACCEPTATĂ', name, about, color: GREEN, ms: 8000, html });
  tableSound('chip');
}

function emailVerified(bonus?: number): void {
  const html = bonus
    ? `Ai primit bonusul de înregistrare: <b>+${fmt(bonus)}</b> credite`
    : 'Adresa de email a fost confirmată.';
  showNotice({ label: '✓ EMAIL CONFIRMAT', color: GREEN, ms: 9000, html });
  if (bonus) tableSound('chip');
}

function referral({ name, amount }: ServerEvents['refBonus']): void {
  const html = `${person(name)} și-a făcut cont prin invitația ta. Ai primit <b>+${fmt(amount)}</b> de puncte!`;
  showNotice({ label: '★ PRIETEN INVITAT', name, color: GREEN, ms: 9000, html });
  tableSound('chip');
}

export const notify = {
  message,
  friend,
  invitation,
  invitationOver,
  answer,
  emailVerified,
  referral,
};
