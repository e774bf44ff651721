import './cont.css';
import { byId, el, need } from '../base/dom.ts';
import { isHostSite } from '../base/host.ts';
import { icon } from '../base/icons.ts';
import { scope } from '../base/scope.ts';
import { tab } from '../base/storage.ts';
import { setText } from '../base/text.ts';
import { VeskProfile } from '../player/profile.ts';
import { signIn } from '../shell/account/forms.ts';
import { colourOf, drawAvatar } from './avatars.ts';
import { bonusSection } from './bonus.ts';
import { bindDialog } from './dialog.ts';
import { fmtDown } from './format.ts';
import { askLogout } from './forms.ts';
import { helpSection } from './help.ts';
import { historySection } from './history.ts';
import { inFrame, leave } from './leave.ts';
import { levelSection } from './level.ts';
import { profileSection } from './profile.ts';
import { rankingSection } from './ranking.ts';
import { go, SECTIONS, section } from './sections.ts';
import { settingsSection } from './settings.ts';
import { account, coverPage, isDialogOpen, loadAccount, onRedraw, state } from './state.ts';

// The account page, "Contul meu". The host site opens it in a frame or in a separate window.

const VIEWS = {
  profil: profileSection,
  setari: settingsSection,
  istoric: historySection,
  bonus: bonusSection,
  clasament: rankingSection,
  nivel: levelSection,
  ajutor: helpSection,
};

const query = new URLSearchParams(location.search);

function drawMenu(): void {
  const entry = ({ key, text, sign }: (typeof SECTIONS)[number]) =>
    el(
      'button',
      {
        type: 'button',
        id: `nav-${key}`,
        class: 'tab',
        'aria-current': section() === key && 'page',
        onClick: () => go(key),
      },
      icon(sign),
      el('span', {}, text),
      icon('chevron-right'),
    );
  const out = el(
    'button',
    { type: 'button', id: 'btnOut', class: 'tab', onClick: askLogout },
    icon('log-out'),
    'Deconectare',
  );
  const menu = need('nav');
  menu.replaceChildren(...SECTIONS.map(entry), out);
  // On a phone, the menu scrolls sideways. This centres the button of the open section.
  const open = need(`nav-${section()}`).getBoundingClientRect();
  const { left, width } = menu.getBoundingClientRect();
  menu.scrollLeft += open.left + open.width / 2 - left - width / 2;
}

function drawHeader(): void {
  const { user, settings, level } = account();
  const { last, played, needPlayed, spins, needSpins } = level;
  const share = (value: number, needed: number) => Math.min(1, value / Math.max(1, needed));
  const way = 50 * share(played, needPlayed) + 50 * share(spins, needSpins);
  const portrait = need('avTop');
  portrait.style.setProperty('--color', colourOf(settings.avatar));
  portrait.replaceChildren(drawAvatar(settings.avatar));
  setText(need('meName'), user.name || 'Jucător');
  setText(need('meLvl'), `Nivel ${level.level}`);
  setText(
    need('mePts'),
    last
      ? 'Nivel maxim'
      : `${fmtDown(Math.min(played, needPlayed))} / ${fmtDown(needPlayed)} puncte`,
  );
  setText(need('meCred'), fmtDown(user.credit));
  need('meBar').style.width = `${last ? 100 : Math.min(100, Math.round(way))}%`;
}

function draw(): void {
  const focused = document.activeElement?.id;
  drawMenu();
  if (state.account) {
    drawHeader();
    need('main').replaceChildren(...VIEWS[section()]());
  }
  // Redrawing replaced the focused element, so the new element with the same id gets the focus.
  if (focused) byId(focused)?.focus({ preventScroll: true });
}

/** Shows guests only the account window, where they can sign in. Closing it leaves the page. */
function showSignIn(): void {
  need('stage').classList.add('on');
  if (!scope.VeskAccount) {
    coverPage('Contul nu se poate deschide acum.');
    return;
  }
  scope.VeskAccount.open();
  if (VeskProfile.user()?.guest && VeskProfile.mode === 'remote' && query.get('login') === '1')
    signIn();
  const shade = need('vq-account-shade');
  new MutationObserver(() => {
    if (shade.hidden) leave();
  }).observe(shade, { attributes: true, attributeFilter: ['hidden'] });
}

/**
 * Scales the panel, which is designed for large screens, down to the window, but never below 62 %.
 */
function fitPanel(): void {
  const scale = Math.min(1, innerWidth / 1436, innerHeight / 900);
  document.documentElement.style.setProperty('--fit', String(Math.max(0.62, scale)));
}

/** Updates the page when the e-mail address is confirmed in another tab or on another device. */
function followConfirmation(): void {
  let shown = VeskProfile.user()?.emailVerified;
  VeskProfile.on('profile', () => {
    const now = VeskProfile.user()?.emailVerified;
    if (now === shown || isDialogOpen()) return;
    shown = now;
    void loadAccount(true);
  });
}

async function start(): Promise<void> {
  fitPanel();
  addEventListener('resize', fitPanel);
  const games = query.get('games');
  // If the portal runs on the host site's domain, any site could choose the page to which the tile leads.
  if (games && isHostSite(games) && !isHostSite(location.href)) tab.write('dvo_games_url', games);
  document.documentElement.classList.toggle('in-site', inFrame());
  need('closeBtn').addEventListener('click', leave);
  bindDialog();
  onRedraw(draw);
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'visible' && state.account && !isDialogOpen())
      void loadAccount(true);
  });

  try {
    await VeskProfile.ready();
  } catch {
    coverPage('Serverul nu răspunde. Încearcă din nou puțin mai târziu.');
    return;
  }
  const user = VeskProfile.user();
  const wasGuest = tab.read('dvo_was_guest') === '1';
  tab.write('dvo_was_guest', user?.guest ? '1' : '0');
  // If the host site has opened this window for signing in, closes it once the guest has signed in.
  if (wasGuest && user && !user.guest && window.opener) window.close();

  need('wait').hidden = true;
  if (VeskProfile.mode !== 'remote' || !user || user.guest) {
    showSignIn();
    return;
  }
  need('acc').hidden = false;
  draw();
  await loadAccount();
  followConfirmation();
}

void start();
