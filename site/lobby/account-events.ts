import { el, need } from '../base/dom.ts';
import { scope } from '../base/scope.ts';
import { VeskProfile } from '../player/profile.ts';
import { isWindowOpen } from '../shell/focus.ts';
import { updateUnconfirmed } from './account-dialogs.ts';
import { showAnnouncements } from './announcements.ts';
import { buildCategoryTiles } from './category-tiles.ts';
import { showPlayer } from './credit-and-level.ts';
import { buildCards } from './game-cards.ts';
import { readGames } from './state.ts';
import { modal } from './window.ts';

/**
 * Handles updates of the account, the settings and the friends while the lobby is open. Messages
 * don't replace a window that is already open.
 */
export function followAccount(): void {
  VeskProfile.on('profile', ({ message }) => {
    showPlayer();
    updateUnconfirmed();
    if (message && !isWindowOpen()) modal('CADOU', [message], [['SUPER!']], { close: true });
  });
  VeskProfile.on('settings', () => {
    readGames();
    buildCards();
    buildCategoryTiles();
    showPlayer();
  });
  VeskProfile.on('announcement', () => {
    if (!isWindowOpen()) showAnnouncements(() => {});
  });
  VeskProfile.on('friendAdded', ({ id, name }) => {
    if (isWindowOpen()) return;
    const sentence = el(
      'p',
      {},
      el('b', { 'data-noi18n': true }, name),
      ' te-a adăugat la prieteni.',
    );
    modal(
      'PRIETEN NOU',
      [sentence],
      [['VEZI PROFILUL', '', () => scope.SocialUI?.player(id, need('stage'))], ['OK']],
    );
  });
}
