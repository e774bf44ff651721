import { byId, need } from '../base/dom.ts';
import { scope } from '../base/scope.ts';
import { VeskProfile } from '../player/profile.ts';
import { addAccountButton } from './account/account-button.ts';
import { addCloseButtons } from './account/close-buttons.ts';
import { signInAgain, updateConfirmation } from './account/forms.ts';
import { overview, redrawOverview } from './account/overview.ts';
import { countPlay, type Promo, showPromo, watchCredit } from './account/promo.ts';
import { addWindow, errorLine, info } from './account/window.ts';

// Adds the account window and its button, and offers registration or the newsletter when play
// pauses.

declare module '../base/scope.ts' {
  interface PageScope {
    VeskAccount?: { open(): void };
    VeskPromo?: { show(kind: Promo): void };
  }
}

/** Opens the account window. Another tab or device may have changed the account meanwhile. */
function openAccount(): void {
  overview();
  void VeskProfile.refresh(true).then(redrawOverview);
}

function start(): void {
  const home = byId('btnHome');
  const profile = byId('btnProfile');
  if (!byId('stage') || !(home || profile)) return;
  addWindow();
  addAccountButton(home, profile);
  addCloseButtons();
  scope.VeskAccount = { open: openAccount };
  scope.VeskPromo = { show: showPromo };

  // Runs before the button's own handler: in a page embedded in another site, the Home button opens
  // the account instead.
  addEventListener(
    'click',
    event => {
      if (!(event.target instanceof Element && event.target.closest('.vq-account-entry'))) return;
      event.preventDefault();
      event.stopImmediatePropagation();
      openAccount();
    },
    { capture: true },
  );

  VeskProfile.on('profile', redrawOverview);
  VeskProfile.on('profile', updateConfirmation);
  VeskProfile.on('played', countPlay);
  for (const event of ['profile', 'played'] as const)
    VeskProfile.on(event, () => setTimeout(watchCredit, 300));
  VeskProfile.ready().then(
    () => {
      setTimeout(watchCredit, 1500);
      if (!profile) showSignInResult();
    },
    () => {}, // without an account, an error message already covers the page
  );
}

/** Shows how a Google, Facebook or Apple sign-in ended, or that the player was signed out. */
function showSignInResult(): void {
  const note = VeskProfile.auth.takeNote();
  if (!note) return;
  setTimeout(() => {
    // The account page hides this window from registered players. An open but invisible window would
    // block the whole page.
    if (need('stage').getClientRects().length === 0) return;
    if ('ok' in note) overview(info('Te-ai conectat. Progresul e salvat în cont.'));
    else if (note.again) signInAgain(note.err);
    else overview(errorLine(note.err));
  }, 900);
}

start();
