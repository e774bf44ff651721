import { gameId } from '../../base/addresses.ts';
import { byId, markup, ready } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { tab } from '../../base/storage.ts';

// Every game page has a Home button that its screen answers. Here it gets the same look and
// place everywhere, and tells the lobby which of its views to open.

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
    // The bar has a layer of its own; its layout keeps the button's room.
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
