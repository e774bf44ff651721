import { record } from '../../../../logic/base/input.ts';
import { gameHref, isGameId } from '../../../base/addresses.ts';
import type { PhonePlugins } from '../../../base/bridge.ts';
import { translated } from '../../../base/text.ts';
import { VeskProfile } from '../../../player/profile.ts';
import { CHANNEL, LOOK, translatedNotice } from './notice-style.ts';
import { isTokenSent, openGamePage } from './push.ts';

// Shows phone notifications about friends while the app is in the background. While it is open, the
// page itself shows them.

type Notices = PhonePlugins['notices'];

interface FriendEvent {
  name: string;
  game?: string;
  gameName?: string;
  tableId?: string | null;
}

const FIRST = 7100;
const LAST = 7190;
let id = FIRST;

export function openFriendsChannel(notices: Notices): void {
  const description = translated('Prieteni intrați online și invitații la joc');
  notices
    .channel({ id: 'friends', name: translated('Prieteni'), description, ...CHANNEL })
    .catch(() => {});
}

function textOf(kind: 'friend' | 'invite', { name, gameName }: FriendEvent) {
  if (kind === 'friend') {
    const does = gameName ? ` joacă acum ${gameName}` : ' a intrat online';
    return translatedNotice('★ Prieten online', name + does);
  }
  const calls = gameName ? ` te cheamă la ${gameName}` : ' te cheamă să jucați împreună';
  return translatedNotice('✉ Invitație la joc', name + calls);
}

export function notifyAboutFriend(
  notices: Notices,
  kind: 'friend' | 'invite',
  news: FriendEvent,
): void {
  const { notifyInvites, notifyFriends } = VeskProfile.get();
  const wanted = kind === 'invite' ? notifyInvites : notifyFriends;
  if (wanted === false || document.visibilityState === 'visible') return;
  // If the game server knows the phone's push token, it sends invitations itself.
  if (kind === 'invite' && isTokenSent()) return;
  id = id < LAST ? id + 1 : FIRST;
  const data = { game: news.game ?? null, tableId: news.tableId ?? null };
  const notice = { id, channel: 'friends', ...textOf(kind, news), ...LOOK, data };
  notices.schedule([notice]).catch(() => {});
}

/** Opens the game or table of a notification that the player tapped. */
export function openTable(data: unknown): void {
  const { game, tableId } = record(data);
  if (isGameId(game)) openGamePage(gameHref(game, tableId ? String(tableId) : null));
}
