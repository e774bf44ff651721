import type { Socket } from 'socket.io-client';
import type { ServerEvents } from '../../logic/portal/account.ts';
import { gameId } from '../base/addresses.ts';
import { realtimeClient } from '../base/realtime-client.ts';
import { openSocket } from '../base/realtime-connection.ts';
import { retryUntilSuccess } from '../base/retry.ts';
import { readAccount, refresh } from './account-data.ts';
import { block } from './blocker.ts';
import { acceptOlder, mergeProfile } from './merge-records.ts';
import { link, prof } from './player.ts';
import { on, raise } from './player-events.ts';
import { notify } from './push-notices.ts';
import { afterReplies, rest } from './rest.ts';

// Receives the game server's events for this account and passes them on to the screens.

type AccountSocket = Socket<
  { [E in keyof ServerEvents]: (data: ServerEvents[E]) => void },
  { here: (page: { game: string }) => void }
>;

let socket: AccountSocket | undefined;

export const connection = (): AccountSocket | undefined => socket;

/** Connects to the server. Until the Socket.IO client has loaded, the page works without events. */
export async function openRealtime(): Promise<void> {
  const io = await retryUntilSuccess(() => realtimeClient(link.base));
  socket = openSocket(io, link.base || location.origin, () => link.token);
  listen(socket);
}

function listen(from: AccountSocket): void {
  let asked = false;
  from.on('connect', () => {
    asked = false;
    acceptOlder();
    from.emit('here', { game: gameId() || 'menu' });
    rest('GET /api/inbox/unread')
      .then(({ unread }) => raise('unread', { n: unread }))
      .catch(() => {});
  });

  // If the server has refused or closed the connection (`active` is then false), the player may
  // have been signed out. In that case, reading the account fails and shows a message.
  const checkAccount = (): void => {
    if (from.active || asked) return;
    asked = true;
    afterReplies(() => void refresh(true));
  };
  // The next user of the device must not see the player's messages. This page may have a session of
  // its own, which the server hasn't ended.
  on('signedOut', () => from.disconnect());
  from.on('disconnect', checkAccount);
  from.on('connect_error', checkAccount);

  from.on('profile', profile => {
    const take = (): void => {
      if (mergeProfile(profile) || profile.message) raise('profile', profile);
    };
    // For a round played on this page, the screen shows the credit from the reply when its
    // animation ends. So the event waits until all replies have arrived. If one of them contained
    // the same record, the event changes nothing.
    if (profile.rev === undefined) take();
    else afterReplies(take);
  });
  from.on('banned', ({ reason }) =>
    block('CONT BLOCAT', `Contul a fost blocat${reason ? `: ${reason}` : '.'}`),
  );
  from.on('settings', () => {
    readAccount()
      .then(() => raise('settings', link.settings))
      .catch(() => {});
  });
  from.on('unread', ({ unread }) => raise('unread', { n: unread }));
  from.on('announcement', announcement => {
    link.announcements = [...link.announcements, announcement];
    raise('announcement', announcement);
  });
  from.on('friendAdded', friend => raise('friendAdded', friend));
  from.on('dmSent', sent => raise('dmSent', sent));
  from.on('vpJackpot', won => raise('vpJackpot', won));

  from.on('inbox', update => {
    raise('inbox', update);
    raise('unread', { n: update.unread });
    notify.message(update.msg);
  });
  from.on('friendOnline', friend => {
    raise('friendOnline', friend);
    notify.friend(friend);
  });
  from.on('invite', invitation => {
    raise('invite', invitation);
    notify.invitation(invitation);
  });
  from.on('inviteOver', ended => {
    raise('inviteOver', ended);
    notify.invitationOver(ended);
  });
  from.on('inviteReply', reply => {
    raise('inviteReply', reply);
    notify.answer(reply);
  });
  from.on('emailVerified', ({ bonus, credit = prof.credit }) => {
    if (link.user) link.user.emailVerified = true;
    if (link.user && bonus) link.user.regBonusPending = false;
    takeCredit(credit);
    notify.emailVerified(bonus);
  });
  from.on('refBonus', won => {
    takeCredit(won.credit);
    notify.referral(won);
  });
}

function takeCredit(credit: number | undefined): void {
  if (credit === undefined) return;
  mergeProfile({ credit });
  raise('profile', { credit });
}
