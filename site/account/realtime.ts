import type { Socket } from 'socket.io-client';
import type { Pushes } from '../../logic/portal/account.ts';
import { el } from '../base/dom.ts';
import { gameId } from '../base/place.ts';
import { scope } from '../base/scope.ts';
import { readAccount, refresh } from './account.ts';
import { block } from './blocker.ts';
import { raise } from './events.ts';
import { link } from './player.ts';
import { notify } from './push-notices.ts';
import { mergeProfile } from './records.ts';
import { rest } from './rest.ts';

// The game server's news about this account, as they happen.

declare module '../base/scope.ts' {
  interface PageScope {
    /** The client of the realtime protocol, as the game server's own script publishes it. */
    io?: typeof import('socket.io-client').io;
  }
}

type AccountSocket = Socket<
  { [E in keyof Pushes]: (data: Pushes[E]) => void },
  { here: (page: { game: string }) => void }
>;

let socket: AccountSocket | undefined;

export const connection = (): AccountSocket | undefined => socket;

/** Loads the game server's own client; without it the page works on, but hears no news. */
export function openRealtime(): void {
  document.head.append(
    el('script', { src: `${link.base}/socket.io/socket.io.js`, async: true, onload: connect }),
  );
}

function connect(): void {
  if (!scope.io) return;
  const options = { auth: { token: link.token }, transports: ['websocket', 'polling'] };
  socket = scope.io(link.base || location.origin, options);
  listen(socket);
}

function listen(from: AccountSocket): void {
  let known = false;
  from.on('connect', () => {
    from.emit('here', { game: gameId() || 'menu' });
    rest<{ unread: number }>('GET', '/api/inbox/unread')
      .then(({ unread }) => raise('unread', { n: unread }))
      .catch(() => {});
    // What was pushed while the line was down is lost: the credit may have moved.
    if (known) void refresh();
    known = true;
  });

  from.on('profile', profile => {
    mergeProfile(profile);
    raise('profile', profile);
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
  from.on('announcement', announcement => raise('announcement', announcement));
  from.on('friendAdded', friend => raise('friendAdded', friend));
  from.on('dmSent', sent => raise('dmSent', sent));
  from.on('vpJackpot', won => raise('vpJackpot', won));

  from.on('inbox', news => {
    raise('inbox', news);
    raise('unread', { n: news.unread });
    notify.message(news.msg);
  });
  from.on('friendOnline', friend => {
    raise('friendOnline', friend);
    notify.friend(friend);
  });
  from.on('invite', invitation => {
    raise('invite', invitation);
    notify.invitation(invitation);
  });
  from.on('inviteReply', reply => {
    raise('inviteReply', reply);
    notify.answer(reply);
  });
  from.on('emailVerified', ({ bonus, credit }) => {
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
