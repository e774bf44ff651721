// Builds links between the pages. They are relative and end in a file name, because the same pages
// also run from the phone app's own storage.

const path = (): string => location.pathname;

/** Returns the id of the open game, which is the folder after "games/"; "" on all other pages. */
export const gameId = (): string => /\/games\/([^/]+)/.exec(path())?.[1] ?? '';

/** Returns the relative path from this page to the site's root folder. */
const toRoot = (): string => (gameId() ? '../../' : '');

export const rootHref = (address: string): string => toRoot() + address;

export const lobbyHref = (): string => rootHref('index.html');

/**
 * Checks a game's id before it becomes part of a link: ids also arrive in other players' messages.
 */
export const isGameId = (id: unknown): id is string =>
  typeof id === 'string' && /^[\w-]{1,40}$/.test(id);

/** Returns the address of a game's page; `table` is the table to open there. */
export function gameHref(id: string, table?: string | number | null): string {
  const query = table ? `?table=${encodeURIComponent(table)}` : '';
  return `${gameId() ? '../' : 'games/'}${encodeURIComponent(id)}/index.html${query}`;
}
