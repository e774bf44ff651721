import type { Friend } from '../../../logic/portal/account.ts';
import { el } from '../../base/dom.ts';
import { icon } from '../../base/icons.ts';
import { fmt } from '../../base/text.ts';
import { readPlayer, removeFriend } from '../../player/social-requests.ts';
import { avatar } from '../avatar.ts';
import { activityText, gameName, gamePageHref } from './activity-text.ts';
import { canInvite, inviteFriend, isHere } from './invite-friend.ts';
import { addCard, sureToRemove } from './layer.ts';
import type { SocialWindow } from './social-window.ts';
import { dateOf, timeAgo } from './times.ts';

const since = (ts: number): string => dateOf(ts, { month: 'long', year: 'numeric' });

/**
 * Status of a friend who hasn't added the player yet. Until then, the player can't write to this
 * friend, invite them or see where they play.
 */
export const PENDING = 'Încă nu te-a adăugat la prieteni';

/** Opens a card with a friend's data and all actions, such as inviting, writing or removing. */
export function showFriend(friend: Friend, social: SocialWindow): void {
  const { id, name, online, where, lastSeen, pending } = friend;
  const state = where
    ? [icon('game-controller-fill'), gameName(where), ' · ', activityText(where)]
    : [pending ? PENDING : online ? '● online, în meniu' : `offline · ${timeAgo(lastSeen)}`];
  const href = where && gamePageHref(where.game, where.tableId);

  const invite = el('button', { type: 'button', class: 'button' }, 'CHEAMĂ LA JOC');
  invite.addEventListener('click', () => void inviteFriend(id, invite, social));

  const write = () => {
    card.close();
    social.chatWith(id);
  };

  const facts = el('p', { class: 'soc-facts', hidden: true });
  const profile = el(
    'button',
    { type: 'button', class: 'button alt' },
    icon('user-round'),
    'PROFIL',
  );
  profile.addEventListener('click', async () => {
    profile.disabled = true;
    try {
      const player = await readPlayer(id);
      facts.replaceChildren(
        'Nivel ',
        el('b', {}, String(player.level)),
        ' · cel mai mare câștig ',
        el('b', {}, fmt(player.bestWin)),
        player.since ? ` · joacă din ${since(player.since)}` : '',
      );
      facts.hidden = false;
      profile.remove();
    } catch (error) {
      profile.disabled = false;
      social.note((error as Error).message, true);
    }
  });

  const remove = async () => {
    if (!(await sureToRemove(name))) return;
    try {
      await removeFriend(id);
      card.close();
      social.note(`${name} a fost scos din prieteni.`);
      if (social.isOn('p')) social.showTab('p');
    } catch (error) {
      social.note((error as Error).message, true);
    }
  };

  const card = addCard(
    social.host,
    name,
    [
      el(
        'div',
        { class: 'soc-who' },
        avatar(name, id, where ? 'playing' : online ? 'online' : ''),
        el('p', { class: where ? 'soc-at' : online ? 'soc-good' : 'soc-away' }, ...state),
      ),
      facts,
      el(
        'div',
        { class: 'soc-stack' },
        href &&
          !isHere(friend) &&
          el(
            'a',
            { class: 'button gold', href },
            where.tableId ? 'MERGI LA MASA LUI' : 'JOACĂ ȘI TU',
          ),
        canInvite(friend) && invite,
        !pending &&
          el(
            'button',
            { type: 'button', class: 'button alt', onClick: write },
            icon('message-circle-more'),
            'MESAJ',
          ),
        profile,
        el('button', { type: 'button', class: 'button danger', onClick: remove }, 'ELIMINĂ'),
      ),
    ],
    { panel: 'soc-friend' },
  );
  card.panel.querySelector('.title')?.setAttribute('data-noi18n', '');
}
