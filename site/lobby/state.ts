import { list } from '../../logic/base/input.ts';
import type { ListedGame } from '../../logic/portal/catalog.ts';
import { device } from '../base/storage.ts';
import { VeskProfile } from '../player/profile.ts';
import { type Category, sortedGames } from './categories.ts';

// State that all parts of the lobby share.

let games: ListedGame[] = [];

/** Reads the list of games again, because a change of the settings may affect it. */
export function readGames(): void {
  games = VeskProfile.games().filter(game => game.enabled);
}

export const allGames = (): readonly ListedGame[] => games;

export const gameById = (id: unknown): ListedGame | undefined => games.find(game => game.id === id);

/** "home" while the categories are shown, otherwise the id of the open category. */
export const view = { current: 'home' };

export const isUnlocked = (game: ListedGame): boolean => {
  const { level, role } = VeskProfile.get();
  return VeskProfile.settings().unlockAll === true || level >= game.level || role === 'admin';
};

/** Whether the player is registered; guests can't have favourites. */
export const isRegistered = (): boolean => {
  const user = VeskProfile.user();
  return VeskProfile.mode === 'remote' && Boolean(user?.id) && user?.guest === false;
};

/** Ids of the player's favourite games, newest first. */
export const favorites = { ids: [] as string[] };

const ready = (ids: unknown[]): ListedGame[] =>
  ids.map(gameById).filter(game => game?.ready === true) as ListedGame[];

/** Returns the games of a category in display order. */
export function catGames(category: Category): ListedGame[] {
  if (category.id === 'favorite') return isRegistered() ? ready(favorites.ids) : [];
  if (category.id === 'recente') return ready(list(device.readJson('vq_recent')));
  return sortedGames(games, category);
}
