import { inPhoneApp } from '../../base/bridge.ts';
import { byId, ready } from '../../base/dom.ts';
import { notifyPageVisible } from '../../base/idle.ts';
import { nextFrame, wait } from '../../base/motion.ts';
import { scope } from '../../base/scope.ts';
import { tab } from '../../base/storage.ts';
import { surroundStage } from './surround.ts';

// Each screen is a separate page. The curtain, a full-screen cover, hides the page while it loads
// and while the next one opens.

const started = scope.VESK_BEGAN ?? performance.now();
const root = document.documentElement;
let leaving = false;
let revealed = false;
let external = false;
let uncoverTimer: ReturnType<typeof setTimeout> | undefined;

const curtain = (): HTMLElement | null => byId('vqFx');

/** Uncovers the page if the player didn't leave it after all, or came back to it. */
function uncover(): void {
  clearTimeout(uncoverTimer);
  leaving = false;
  const fx = curtain();
  if (!fx) return;
  fx.style.transition = '';
  fx.classList.remove('on');
  notifyPageVisible();
}

/**
 * Covers the page before the next one opens. If the page is still open after 3 seconds, uncovers
 * it.
 */
function cover(fx: HTMLElement): void {
  leaving = true;
  fx.classList.add('on');
  clearTimeout(uncoverTimer);
  uncoverTimer = setTimeout(uncover, 3000);
}

function go(address: string, replace = false): void {
  if (leaving) return;
  const leave = () => (replace ? location.replace(address) : location.assign(address));
  const fx = curtain();
  if (!fx) {
    leave();
    return;
  }
  fx.style.transition = '';
  cover(fx);
  setTimeout(leave, 300);
}

async function reveal(): Promise<void> {
  const fx = curtain();
  if (revealed || !fx) return;
  revealed = true;
  await wait(Math.max(0, started + 380 - performance.now()));
  if (leaving) return;
  fx.classList.remove('on');
  root.classList.add('fx-reveal');
  if (byId('hub')) enterMenu();
  setTimeout(() => root.classList.remove('fx-reveal'), 700);
  notifyPageVisible();
}

/** Plays the lobby's opening animation, in which the cards appear one after the other. */
function enterMenu(): void {
  document.querySelectorAll<HTMLElement>('#hub .card, #track .card').forEach((card, index) => {
    card.style.setProperty('--fi', String(Math.min(index, 10)));
  });
  root.classList.add('fx-enter');
  setTimeout(() => root.classList.remove('fx-enter'), 1700);
}

/**
 * Opens an address of another site in a new tab or, in the phone app, outside the app. The current
 * page stays open.
 */
function openExternal(address: string): void {
  external = true;
  setTimeout(() => {
    external = false;
  }, 2000);
  if (inPhoneApp()) location.href = address;
  else window.open(address, '_blank', 'noopener');
}

let revealTimer: ReturnType<typeof setTimeout> | undefined;

function begin(): void {
  const fx = curtain();
  if (!fx) return;
  if (byId('loading') && tab.read('vq_loaded') !== '1') {
    // When a tab opens the lobby for the first time, a loading screen covers the page instead of
    // the curtain.
    revealed = true;
    fx.classList.remove('on');
    root.classList.remove('fx-first');
    notifyPageVisible();
    return;
  }
  revealTimer = setTimeout(reveal, 2500);
}

/**
 * Uncovers the page once the player's account and all files have loaded, but waits at most 1.5
 * seconds for the files. Called after all modules have run.
 */
export async function riseWhenReady(): Promise<void> {
  const loaded = new Promise<void>(done => {
    if (document.readyState === 'complete') done();
    else addEventListener('load', () => done(), { once: true });
  });
  // Pages of games that aren't released yet don't load the account.
  const account = Promise.resolve(scope.VeskProfile?.ready()).catch(() => {});
  await Promise.all([account, Promise.race([loaded, wait(1500)])]);
  await nextFrame();
  // Adds the blurred border around the stage while the curtain still covers the page.
  if (!byId('viewport')) surroundStage();
  await nextFrame();
  clearTimeout(revealTimer);
  await reveal();
}

addEventListener('beforeunload', event => {
  const fx = curtain();
  if (external || !fx) return;
  if (!leaving) fx.style.transition = 'none';
  cover(fx);
  // If the browser asks whether to leave, this runs after the player has decided to stay.
  setTimeout(() => event.defaultPrevented && uncover());
});
addEventListener('pageshow', event => {
  if (event.persisted) uncover();
});
document.addEventListener('visibilitychange', () => {
  if (document.visibilityState !== 'visible' || leaving || !revealed) return;
  setTimeout(() => {
    if (!leaving) uncover();
  }, 250);
});

const VeskFx = { go, reveal, enterMenu, openExternal };

declare module '../../base/scope.ts' {
  interface PageScope {
    VeskFx?: typeof VeskFx;
  }
}
scope.VeskFx = VeskFx;

ready(begin);
