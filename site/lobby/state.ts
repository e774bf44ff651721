import { list } from '../../logic/base/input.ts';
import type { ListedGame } from '../../logic/portal/catalog.ts';
import { device } from '../base/storage.ts';
import { VeskProfile } from '../player/profile.ts';
import { type Category, sortedGames } from './categories.ts';

// What all parts of the lobby share.

let games: ListedGame[] = [];

/** Reads the catalogue anew; the settings may have changed it. */
export function readGames(): void {
  games = VeskProfile.games().filter(game => game.enabled);
}

export const allGames = (): readonly ListedGame[] => games;

export const gameById = (id: unknown): ListedGame | undefined => games.find(game => game.id === id);

/** "home" for the categories, else the category whose games are shown. */
export const view = { current: 'home' };

export const isUnlocked = (game: ListedGame): boolean => {
  const { level, role } = VeskProfile.get();
  return VeskProfile.settings().unlockAll === true || level >= game.level || role === 'admin';
};

/** Only a registered player has favourites. */
export const isReg = (): boolean => {
  const user = VeskProfile.user();
  return VeskProfile.mode === 'remote' && Boolean(user?.id) && user?.guest === false;
};

/** The player's favourites, the newest first. */
export const favorites = { ids: [] as string[] };

const ready = (ids: unknown[]): ListedGame[] =>
  ids.map(gameById).filter(game => game?.ready === true) as ListedGame[];

/** The games of a category in the order of its row, those still to come included. */
export function catGames(category: Category): ListedGame[] {
  if (category.id === 'favorite') return isReg() ? ready(favorites.ids) : [];
  if (category.id === 'recente') return ready(list(device.readJson('vq_recent')));
  return sortedGames(games, category);
}
