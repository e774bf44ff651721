import { gameId } from '../base/addresses.ts';
import { APP_SERVER, isHostFamily, urlOf } from '../base/host.ts';
import { scope } from '../base/scope.ts';
import { link } from './player.ts';

declare module '../base/scope.ts' {
  interface PageScope {
    /** The table that the open table screen shows. */
    VeskCurrentTable?: string | null;
  }
}

interface InviteOptions {
  /** Leads to this game's own page, also from within the host site. */
  game?: string;
  table?: string;
  /** Leaves out who invites. */
  noRef?: boolean;
}

/** The address to send to a friend, so that both meet in the same game. */
export function inviteLink({ game, table, noRef = false }: InviteOptions = {}): string {
  const query = new URLSearchParams(location.search);
  const id = game ?? gameId();
  const page = query.get('page');
  const address = new URL(
    page && isSitePage(page) && !game
      ? page
      : `${portal()}${id ? `/games/${part(id)}/index.html` : '/'}`,
  );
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

/** The portal as others can reach it: pages on this very machine lead to the public server. */
function portal(): string {
  const local = /^(localhost|127\.)/.test(location.hostname);
  const served = /^https?:$/.test(location.protocol);
  if (served && !local) return location.origin;
  return (scope.VESK_CONFIG?.appServer || APP_SERVER || location.origin).replace(/\/$/, '');
}
