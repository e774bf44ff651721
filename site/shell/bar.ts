import './bar/topbar.css';
import './bar/bar.css';
import { gameId } from '../base/addresses.ts';
import { byId, el } from '../base/dom.ts';
import { whenIdle } from '../base/idle.ts';
import { scope } from '../base/scope.ts';
import { VeskProfile } from '../player/profile.ts';
import { roundButton } from './bar/buttons.ts';
import { noCredit, watchToast } from './bar/credit.ts';
import { loadSocial, openSocial } from './bar/load-social.ts';
import { countPlay } from './bar/offer-account.ts';
import { placeInLobby, placeOnGame } from './bar/placing.ts';
import { orderTopbar, showPlayer } from './bar/player-plate.ts';
import { offerQuickSeat } from './bar/quick-seat.ts';
import { rememberGame } from './bar/recent.ts';
import { watchRotation } from './bar/rotate.ts';
import { openSettings } from './bar/settings.ts';
import { watchSize } from './bar/size.ts';
import { countSpin, inviteOnWhatsApp, waTip } from './bar/whatsapp-invite.ts';
import { showCount, unreadCount } from './unread.ts';

// The top bar of the lobby and of all games that don't have `bare` in their page.ts.

declare module '../base/scope.ts' {
  interface PageScope {
    VeskHud?: {
      /** Shows the number of unread messages and notifications on the SOCIAL button. */
      badge(count: number): void;
      settings(): void;
      waTip(): boolean;
      noCredit(): void;
    };
  }
}

function start(): void {
  const inLobby = document.querySelector('.hudTop') !== null;
  watchSize();

  const bubble = el('span', { class: 'badge vqBadge', hidden: true });
  const social = roundButton('btnSocial', 'Social: prieteni și mesaje', 'users-round', openSocial);
  social.append(bubble);
  const badge = (count: number) => showCount(bubble, count);
  VeskProfile.on('unread', () => badge(unreadCount()));
  scope.VeskHud = { badge, settings: openSettings, waTip, noCredit };

  if (inLobby) document.documentElement.classList.add('vq-menu');
  else startOnGame();

  VeskProfile.ready().then(
    () => {
      if (inLobby) placeInLobby(social);
      else {
        watchToast();
        offerQuickSeat();
        const invite = roundButton(
          'btnWa',
          'Invită un prieten pe WhatsApp',
          'whatsapp-logo',
          inviteOnWhatsApp,
        );
        invite.classList.add('invite');
        placeOnGame(social, invite);
      }
      const follow = () => {
        showPlayer();
        orderTopbar();
      };
      follow();
      for (const ms of [400, 900]) setTimeout(follow, ms);
      // Rounds of single-player games raise no `profile` event, but may change the player's level.
      for (const event of ['profile', 'progress'] as const) VeskProfile.on(event, follow);
      if (VeskProfile.mode === 'remote') whenIdle(() => loadSocial().catch(() => {}));
    },
    () => {},
  ); // without an account, an error message already covers the page
}

function startOnGame(): void {
  const home = byId('btnHome');
  if (home) home.hidden = false;
  const id = gameId();
  if (id) rememberGame(id);
  watchRotation();
  VeskProfile.on('nocredit', noCredit);
  VeskProfile.on('played', ({ path }) => {
    if (path.endsWith('/spin')) countSpin();
    countPlay();
  });
}

if (byId('stage')) start();
