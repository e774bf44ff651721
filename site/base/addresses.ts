// Where this page lies and how to reach the others. Addresses are relative and name the file,
// because the same pages also run from the phone app's own storage.

const path = (): string => location.pathname;

/** The folder after "games/": the open game's id; "" on every other page. */
export const gameId = (): string => /\/games\/([^/]+)/.exec(path())?.[1] ?? '';

/** From this page to the top folder of the site. */
const toRoot = (): string => (gameId() ? '../../' : '');

export const rootHref = (address: string): string => toRoot() + address;

export const lobbyHref = (): string => rootHref('index.html');

/** Ids also come from other players' messages: anything but a plain folder name leads nowhere. */
export const isGameId = (id: unknown): id is string =>
  typeof id === 'string' && /^[\w-]{1,40}$/.test(id);

/** Address of a game's page, with the table to open there. */
export function gameHref(id: string, table?: string | number | null): string {
  const query = table ? `?table=${encodeURIComponent(table)}` : '';
  return `${gameId() ? '../' : 'games/'}${encodeURIComponent(id)}/index.html${query}`;
}
