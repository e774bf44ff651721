import './lobby.css';
import { byId, need } from '../base/dom.ts';
import { fitLine } from '../base/fit.ts';
import { scope } from '../base/scope.ts';
import { loadSounds } from '../base/sound.ts';
import { tab } from '../base/storage.ts';
import { askAge } from '../player/age.ts';
import { VeskProfile } from '../player/profile.ts';
import { switchSound } from '../player/sound-switch.ts';
import { isWindowOpen } from '../shell/focus.ts';
import { accountDialog, emailDialog } from './account-dialogs.ts';
import { followAccount } from './account-events.ts';
import { offerBonus, startBonus } from './bonus.ts';
import { buildCategoryTiles, startCategoryTiles } from './category-tiles.ts';
import { showPlayer } from './credit-and-level.ts';
import { showHearts, startFavorites, syncFavorites } from './favorites.ts';
import { firstRun } from './first-run.ts';
import { buildCards, startCards } from './game-cards.ts';
import { endLoading, runLoading } from './loading.ts';
import { startOnline } from './online.ts';
import { profileDialog } from './profile.ts';
import { jump, setView, startRows } from './rows.ts';
import { settings } from './settings.ts';
import { scatterSparks } from './sparks.ts';
import { readGames, view } from './state.ts';
import { modal, submitWithEnter, tap } from './window.ts';

function redrawFavorites(change: 'hub' | 'all'): void {
  buildCategoryTiles();
  if (change === 'hub') return;
  if (view.current !== 'favorite') {
    showHearts();
    return;
  }
  // Shows the remaining favourites at the same scroll position. If none are left, `setView` opens
  // the list of categories instead.
  const left = need('track').scrollLeft;
  setView(view.current);
  if (view.current !== 'favorite') return;
  buildCards();
  jump(left);
}

function press(id: string, act: () => void): void {
  need(id).addEventListener('click', () => {
    tap();
    act();
  });
}

function wire(): void {
  startRows();
  startCategoryTiles();
  startCards();
  startBonus();
  startOnline();
  followAccount();
  submitWithEnter();
  const lines = '.widgets .title, #nextLvl, #userName';
  for (const line of document.querySelectorAll<HTMLElement>(lines)) fitLine(line);
  press('btnSettings', settings);
  press('btnProfile', profileDialog);
  press('btnFriends', () => scope.SocialUI?.friends(need('stage')));
  need('btnPlus').addEventListener('click', () => need('bonusBtn').click());
  need('btnSound').addEventListener('click', () => {
    switchSound();
    showPlayer();
    tap();
  });
}

async function load(): Promise<void> {
  const loaded = tab.read('vq_loaded') === '1';
  const left = Number(tab.read('vq_scroll')) || 0;
  buildCards();
  buildCategoryTiles();
  showPlayer();
  need('stage').classList.add('open');
  void syncFavorites();
  scope.VeskAds?.banner(need('adMenu'));
  setView(tab.read('vq_view') ?? 'home');
  jump(left);
  if (loaded) {
    endLoading();
    askAge(modal, () => setTimeout(offerBonus, 900));
    return;
  }
  await runLoading();
  scope.VeskFx?.enterMenu();
  tab.write('vq_loaded', '1');
  firstRun();
}

/**
 * Shows the result of a sign-in with Google, Facebook or Apple, or that the player has been signed
 * out.
 */
function reportSignIn(): void {
  const note = VeskProfile.auth.takeNote();
  if (!note) return;
  const show = () => {
    if (isWindowOpen() || byId('loading')) {
      setTimeout(show, 500);
      return;
    }
    showPlayer();
    if ('ok' in note) accountDialog('Te-ai conectat. Creditele și nivelul sunt salvate în cont.');
    else if (note.again) emailDialog('login', note.err);
    else accountDialog(note.err);
  };
  setTimeout(show, 1700);
}

VeskProfile.ready().then(
  () => {
    readGames();
    startFavorites(redrawFavorites);
    scatterSparks();
    wire();
    void load();
    reportSignIn();
    // Opening the audio output takes a moment, which would delay the first cards.
    setTimeout(() => loadSounds(['assets/menu/click.mp3']), 1000);
  },
  () => {
    // If the account can't be loaded, an error message already covers the page.
  },
);
