import type { Friend } from '../../../logic/portal/account.ts';
import { gameId } from '../../base/addresses.ts';
import { el } from '../../base/dom.ts';
import { icon } from '../../base/icons.ts';
import { scope } from '../../base/scope.ts';
import { readAdded } from '../../player/social-requests.ts';
import { avatar, nameOf } from '../avatar.ts';
import { activityText, gameName, gamePageHref } from './activity-text.ts';
import { PENDING, showFriend } from './friend.ts';
import { canInvite, inviteFriend, isHere } from './invite-friend.ts';
import { failure, loading } from './layer.ts';
import type { SocialWindow } from './social-window.ts';
import { timeAgo } from './times.ts';

const RETRY_MS = 5000;

/**
 * Invitation buttons that the player has pressed, by friend. They are reused when the list is
 * redrawn, so that they still show that the invitation was sent.
 */
type InviteButtons = Map<number, HTMLButtonElement>;

/** Shows the list of friends, those in a game first, and updates it every few seconds. */
export async function friendsTab(social: SocialWindow): Promise<void> {
  const { content } = social;
  const stillHere = social.watch();
  const inviteButtons: InviteButtons = new Map();
  let shown = '';
  content.replaceChildren(loading());

  const read = async (): Promise<void> => {
    const friends = await readAdded();
    const now = JSON.stringify(friends);
    // Doesn't redraw the list while a button is held down, because the click would be lost.
    if (!stillHere() || now === shown || content.matches(':active')) return;
    shown = now;
    const focused = content.contains(document.activeElement);
    content.replaceChildren(...draw(friends, social, inviteButtons));
    if (focused) content.focus({ preventScroll: true });
  };
  const again = (): void => {
    if (stillHere())
      setTimeout(
        () =>
          stillHere() &&
          read()
            .catch(() => {})
            .then(again),
        RETRY_MS,
      );
  };
  try {
    await read();
  } catch (error) {
    if (stillHere()) content.replaceChildren(failure(error));
  }
  again();
}

function draw(
  friends: Friend[],
  social: SocialWindow,
  inviteButtons: InviteButtons,
): HTMLElement[] {
  const add = el(
    'button',
    { type: 'button', class: 'button small soc-add', onClick: () => social.showTab('a') },
    icon('plus'),
    'Adaugă prieten',
  );
  if (friends.length === 0) return [add, noFriends()];

  const away = friends.filter(friend => !friend.where && !friend.online);
  const groups: [string, Friend[]][] = [
    ['JOACĂ ACUM', friends.filter(friend => friend.where)],
    ['ONLINE', friends.filter(friend => !friend.where && friend.online)],
    ['OFFLINE', away.sort((a, b) => (b.lastSeen || 0) - (a.lastSeen || 0))],
  ];
  return [
    add,
    ...groups
      .filter(([, group]) => group.length > 0)
      .flatMap(([name, group]) => [
        el('h3', { class: 'label' }, `${name} · ${group.length}`),
        ...group.map(friend => row(friend, social, inviteButtons)),
      ]),
    el('p', { class: 'vqNote' }, hint()),
  ];
}

const NAMES = 'Apasă pe numele unui prieten pentru mesaj, profil sau eliminare.';
const HINT = `CHEAMĂ îi trimite o invitație la jocul în care ești. Dacă nu e în joc, o primește ca notificare pe telefon. ${NAMES}`;

function hint(): string {
  if (!gameId()) return `Ca să-ți chemi prietenii, intră întâi într-un joc. ${NAMES}`;
  if (scope.VeskTables?.waits?.()) return `Poți chema prieteni când ai un loc la masă. ${NAMES}`;
  return HINT;
}

const noFriends = (): HTMLElement =>
  el(
    'div',
    { class: 'pane quiet state' },
    el('span', { class: 'soc-sign' }, icon('users-round')),
    el(
      'div',
      {},
      el('h3', {}, 'Nu ai încă prieteni.'),
      el(
        'p',
        {},
        'Apasă ',
        el('b', {}, '＋ ADAUGĂ PRIETEN'),
        ' și caută-i după nume sau cod, sau invită-i cu linkul tău.',
      ),
    ),
  );

function row(friend: Friend, social: SocialWindow, inviteButtons: InviteButtons): HTMLElement {
  const { id, name, online, where, lastSeen, pending } = friend;
  const who = el(
    'button',
    { type: 'button', class: 'soc-name', onClick: () => showFriend(friend, social) },
    avatar(name, id, where ? 'playing' : online ? 'online' : ''),
    el(
      'span',
      { class: 'text' },
      nameOf(name),
      where && el('span', { class: 'tag' }, icon('game-controller-fill'), gameName(where)),
      where
        ? el('span', { class: 'soc-is soc-at' }, activityText(where))
        : online
          ? el('span', { class: 'soc-is soc-good' }, '● online, în meniu')
          : el('span', { class: 'soc-is' }, pending ? PENDING : timeAgo(lastSeen)),
    ),
  );
  const activity = where?.tableId ? 'LA MASĂ' : 'LA JOC';
  const label = where ? `CHEAMĂ ${activity}` : 'CHEAMĂ';
  const invite =
    inviteButtons.get(id) ?? el('button', { type: 'button', class: 'button small' }, label);
  invite.onclick = () => {
    inviteButtons.set(id, invite);
    void inviteFriend(id, invite, social);
  };
  const href = where && !isHere(friend) && gamePageHref(where.game, where.tableId);
  const join = href && el('a', { class: 'button small alt', href }, `MERGI ${activity}`);
  return el(
    'div',
    { class: `row ${online || where ? '' : 'offline'}` },
    who,
    el('div', { class: 'choices' }, canInvite(friend) && invite, join),
  );
}
