import './lobby.css';
import { lobbyHref } from '../../base/addresses.ts';
import { need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { scope } from '../../base/scope.ts';
import { tab } from '../../base/storage.ts';
import { fmt, initial } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { showNextStep } from './action.ts';

// Parts that every tournament lobby has around its tables: home button, player's name and credit,
// tabs.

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

/** Applies the credit from a server reply, after an entry fee was charged or refunded. */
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
    /** Opens the tab that is named in the page's address, if there is one. */
    openAsked(): void {
      const asked = new URLSearchParams(location.search).get('fila');
      const tab = buttons.find(({ dataset }) => dataset.tab === asked);
      if (tab) open(tab.dataset.tab as Tab);
    },
    current: () => current,
  };
}

/** Starts a tournament lobby: shows the player, and calls `play` if there is a game server. */
export function openLobby(play: () => void): void {
  // The lobby scrolls and is readable in portrait mode, so phones needn't be turned.
  need('stage').setAttribute('data-portrait', '');
  homeButton();
  fitLine(need('tPlayer'));
  VeskProfile.ready().then(
    () => {
      showPlayer();
      VeskProfile.on('profile', showPlayer);
      if (VeskProfile.mode === 'remote') return play();
      need('tMain').classList.add('alone');
      showNextStep({
        text: 'Turneele se joacă doar online.',
        subtitle: 'Conectează-te la internet ca să te înscrii și să vezi mesele.',
      });
    },
    () => {}, // a message that covers the page has already explained the error
  );
}
