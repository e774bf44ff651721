import { byId } from '../base/dom.ts';
import { scope } from '../base/scope.ts';
import { VeskProfile } from '../player/profile.ts';
import { markWindows } from './account/close-marks.ts';
import { addEntry } from './account/entry.ts';
import { signInAgain } from './account/forms.ts';
import { overview, redrawOverview } from './account/overview.ts';
import { countPlay, type Promo, showPromo, watchCredit } from './account/promo.ts';
import { addWindow, errorLine, info } from './account/window.ts';

// The one account window of all pages, and what it offers at calm moments of play.

declare module '../base/scope.ts' {
  interface PageScope {
    VeskAccount?: { open(): void };
    VeskPromo?: { show(kind: Promo): void };
  }
}

function start(): void {
  const home = byId('btnHome');
  const profile = byId('btnProfile');
  if (!byId('stage') || !(home || profile)) return;
  addWindow();
  addEntry(home, profile);
  markWindows();
  scope.VeskAccount = { open: () => overview() };
  scope.VeskPromo = { show: showPromo };

  // Before any handler of the button itself: inside another site it still is the page's Home.
  addEventListener(
    'click',
    event => {
      if (!(event.target instanceof Element && event.target.closest('.vq-account-entry'))) return;
      event.preventDefault();
      event.stopImmediatePropagation();
      overview();
      void VeskProfile.refresh(true);
    },
    { capture: true },
  );

  VeskProfile.on('profile', redrawOverview);
  VeskProfile.on('played', countPlay);
  for (const event of ['profile', 'played'] as const)
    VeskProfile.on(event, () => setTimeout(watchCredit, 300));
  VeskProfile.ready().then(
    () => {
      setTimeout(watchCredit, 1500);
      if (!profile) greet();
    },
    () => {}, // a blocking screen covers the page
  );
}

/** Says how a sign-in ended: one with another site that has just come back, or the one kept here. */
function greet(): void {
  const note = VeskProfile.auth.takeNote();
  if (!note) return;
  setTimeout(() => {
    if ('ok' in note) overview(info('Te-ai conectat. Progresul e salvat în cont.'));
    else if (note.again) signInAgain(note.err);
    else overview(errorLine(note.err));
  }, 900);
}

start();
