import { list } from '../../logic/base/input.ts';
import { el } from '../base/dom.ts';
import { icon } from '../base/icons.ts';
import { restartAnimation } from '../base/motion.ts';
import { device } from '../base/storage.ts';
import { VeskProfile } from '../player/profile.ts';
import { rest } from '../player/rest.ts';
import { favorites, isRegistered, view } from './state.ts';
import { modal, tap } from './window.ts';

// The server stores the list of favourite games. The device keeps a copy, so that they appear
// without waiting for the server.

type Refresh = (change: 'hub' | 'all') => void;
let refresh: Refresh = () => {};

const key = (): string => `vq_fav_${VeskProfile.user()?.id ?? 0}`;

const texts = (ids: unknown): string[] =>
  list(ids).filter((id): id is string => typeof id === 'string');

/** Loads the device's copy of the favourites. `redraw` is called whenever the list changes. */
export function startFavorites(redraw: Refresh): void {
  refresh = redraw;
  favorites.ids = isRegistered() ? texts(device.readJson(key())) : [];
}

function storeFavorites(ids: string[]): void {
  favorites.ids = ids;
  device.writeJson(key(), ids);
}

function showState(heart: HTMLElement): void {
  const on = favorites.ids.includes(heart.dataset.fav!);
  heart.setAttribute('aria-pressed', String(on));
  heart.setAttribute('aria-label', on ? 'Scoate de la favorite' : 'Adaugă la favorite');
}

export function heart(id: string): HTMLElement | false {
  if (!isRegistered()) return false;
  const button = el(
    'button',
    { type: 'button', class: 'heart', dataset: { fav: id } },
    icon('heart'),
  );
  showState(button);
  return button;
}

export const showHearts = (): void =>
  document.querySelectorAll<HTMLElement>('#track .heart').forEach(showState);

export async function syncFavorites(): Promise<void> {
  if (!isRegistered()) return;
  try {
    const { games } = await rest('GET /api/favorites');
    if (!Array.isArray(games)) return;
    storeFavorites(texts(games));
    refresh('all');
  } catch {
    // Without a reply, the device's copy remains in use.
  }
}

let sent: Promise<void> = Promise.resolve();
let waiting = 0;

/**
 * Sends the changes one after another. Only the last reply is used, because earlier ones lack the
 * changes that are still waiting.
 */
function send(game: string, on: boolean, undo: () => void): void {
  waiting++;
  sent = sent.then(async () => {
    try {
      const { games } = await rest('POST /api/favorites', { game, on });
      waiting--;
      if (!waiting && Array.isArray(games)) storeFavorites(texts(games));
    } catch {
      waiting--;
      undo();
      refresh('all');
      modal(
        'FAVORITE',
        ['Nu am putut salva jocul la favorite. Verifică conexiunea și încearcă din nou.'],
        [['OK']],
        { close: true },
      );
    }
  });
}

export function toggleFav(id: string, button: HTMLElement): void {
  if (!isRegistered()) return;
  tap();
  const index = favorites.ids.indexOf(id);
  const on = index < 0;
  const others = () => favorites.ids.filter(each => each !== id);
  storeFavorites(on ? [id, ...others()] : others());
  showState(button);
  restartAnimation(button, 'pop');
  if (view.current === 'favorite' && !on) setTimeout(() => refresh('all'), 250);
  else refresh('hub');
  send(id, on, () => storeFavorites(on ? others() : others().toSpliced(index, 0, id)));
}
