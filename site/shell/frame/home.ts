import { gameId } from '../../base/addresses.ts';
import { byId, markup, ready } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { tab } from '../../base/storage.ts';

// Gives the games' Home buttons the same icon and position, and stores which view the lobby should
// open. The game's screen handles the click itself.

type View = 'slots' | 'carti' | 'home';

const LABELS: Record<View, string> = {
  slots: 'Înapoi la păcănele',
  carti: 'Înapoi la jocurile de cărți',
  home: 'Înapoi la meniu',
};

function viewBehind(id: string): View {
  const game = scope.VeskCatalog?.GAMES.find(entry => entry.id === id);
  if (!game) return 'home';
  if (game.cat === 'cards') return 'carti';
  return game.multi ? 'home' : 'slots';
}

ready(() => {
  const button = byId('btnHome');
  const stage = byId('stage');
  if (!button || !stage) return;

  if (button.closest('.topbar')) {
    // Moves the button out of the bar, so that it can have a z-index of its own. A placeholder
    // keeps its space in the bar.
    button.before(
      markup(
        '<span class="homePlace" aria-hidden="true" style="flex:none;width:76px;height:76px"></span>',
      ),
    );
    Object.assign(button.style, { position: 'absolute', left: '24px', top: '14px' });
    stage.append(button);
  }
  button.style.zIndex = 'var(--z-home)';

  const view = viewBehind(gameId());
  const icon = button.querySelector('svg');
  if (icon) {
    icon.setAttribute('viewBox', '0 0 48 48');
    icon.innerHTML = '<path d="M22 11 9 24l13 13M10 24h29"/>';
  }
  button.title = LABELS[view];
  button.setAttribute('aria-label', LABELS[view]);
  button.addEventListener('click', () => tab.write('vq_view', view), { capture: true });
});
