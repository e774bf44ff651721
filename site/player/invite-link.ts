import { gameId } from '../base/addresses.ts';
import { APP_SERVER, isHostFamily, urlOf } from '../base/host.ts';
import { scope } from '../base/scope.ts';
import { link } from './player.ts';

declare module '../base/scope.ts' {
  interface PageScope {
    /** The id of the table that the page shows. */
    VeskCurrentTable?: string | null;
  }
}

interface InviteOptions {
  /** Links to the portal's page of this game, even if the player is on the host site. */
  game?: string;
  table?: string;
  /** Leaves out the id of the inviting player. */
  noRef?: boolean;
}

/** Returns the link that invites a friend to the player's game and table. */
export function inviteLink({ game, table, noRef = false }: InviteOptions = {}): string {
  const query = new URLSearchParams(location.search);
  const id = game ?? gameId();
  const page = query.get('page');
  const address = new URL(
    page && isSitePage(page) && !game
      ? page
      : `${publicAddress()}${id ? `/games/${part(id)}/index.html` : '/'}`,
  );
  // A session token there would sign the friend in to another account.
  if (new URLSearchParams(address.hash.slice(1)).has('t')) address.hash = '';
  const at = table ?? query.get('table') ?? scope.VeskCurrentTable;
  if (at) address.searchParams.set('table', at);
  if (link.user?.id && !noRef) address.searchParams.set('ref', String(link.user.id));
  return address.href;
}

const part = encodeURIComponent;

function isSitePage(page: string): boolean {
  if (isHostFamily(page)) return true;
  const url = urlOf(page);
  return (
    url?.protocol === 'https:' && scope.VESK_CONFIG?.siteHosts?.includes(url.hostname) === true
  );
}

/**
 * Returns the portal's address for other players. If this page runs on localhost, returns the
 * address of the public server.
 */
function publicAddress(): string {
  const local = /^(localhost|127\.)/.test(location.hostname);
  const served = /^https?:$/.test(location.protocol);
  if (served && !local) return location.origin;
  return (scope.VESK_CONFIG?.appServer || APP_SERVER || location.origin).replace(/\/$/, '');
}
