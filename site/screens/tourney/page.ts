import './lobby.css';
import { lobbyHref } from '../../base/addresses.ts';
import { need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { scope } from '../../base/scope.ts';
import { tab } from '../../base/storage.ts';
import { fmt, initial } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { showCall } from './action.ts';

// What every tournament's lobby has around its tables: the way home, the player, the tabs.

function homeButton(): void {
  need('btnHome').addEventListener('click', () => {
    tab.write('vq_view', 'cards');
    if (scope.VQWeb) scope.VQWeb.home();
    else location.href = lobbyHref();
  });
}

function showPlayer(): void {
  const { credit, name: own } = VeskProfile.get();
  const name = VeskProfile.user()?.name || own || 'Jucător';
  need('tPlayer').textContent = name;
  need('tAvatar').textContent = initial(name);
  need('tCredit').textContent = fmt(credit);
}

/** Answers say what the player has after a fee was taken or given back. */
export function takeCredit(credit: unknown): void {
  if (typeof credit !== 'number') return;
  VeskProfile.takeCredit(credit);
  showPlayer();
}

export type Tab = 'mese' | 'live' | 'clasament' | 'finala';

export function tabs(opened: (tab: Tab) => void) {
  const buttons = [...document.querySelectorAll<HTMLElement>('[data-tab]')];
  let current: Tab = 'mese';
  const open = (next: Tab): void => {
    current = next;
    for (const button of buttons) {
      const mine = button.dataset.tab === next;
      button.setAttribute('aria-selected', String(mine));
      need(button.dataset.tab!).hidden = !mine;
    }
    opened(next);
    scrollTo({ top: 0, behavior: 'smooth' });
  };
  for (const button of buttons) {
    button.addEventListener('click', () => open(button.dataset.tab as Tab));
  }
  return {
    open,
    /** Opens the one that the page's address names, if it does. */
    openAsked(): void {
      const asked = new URLSearchParams(location.search).get('fila');
      const tab = buttons.find(({ dataset }) => dataset.tab === asked);
      if (tab) open(tab.dataset.tab as Tab);
    },
    current: () => current,
  };
}

/** Shows the player, and starts what `play` does where there is a game server. */
export function openLobby(play: () => void): void {
  // It flows, and reads well on a phone held upright.
  need('stage').setAttribute('data-portrait', '');
  homeButton();
  fitLine(need('tPlayer'));
  VeskProfile.ready().then(
    () => {
      showPlayer();
      VeskProfile.on('profile', showPlayer);
      if (VeskProfile.mode === 'remote') return play();
      need('tMain').classList.add('alone');
      showCall({
        text: 'Turneele se joacă doar online.',
        under: 'Conectează-te la internet ca să te înscrii și să vezi mesele.',
      });
    },
    () => {}, // a blocking screen covers the page
  );
}
