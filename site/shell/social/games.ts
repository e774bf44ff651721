import type { Where } from '../../../logic/portal/account.ts';
import { gameHref } from '../../base/addresses.ts';
import { VeskProfile } from '../../player/profile.ts';
import { tableTitle } from '../../texts/table-title.ts';

/** A game's name as people say it, short and without what explains it. */
function spokenName(id: string): string | undefined {
  if (id === 'poker') return 'Poker';
  const name = VeskProfile.games().find(game => game.id === id)?.name;
  return name?.split(' · ')[0];
}

/** Address of a game's page; none for an id that is no game of the portal. */
export const placeHref = (id: string, table?: string | null): string | undefined =>
  spokenName(id) && gameHref(id, table);

export const gameName = ({ game, tableId, tableName }: Where): string =>
  spokenName(game) ?? ((!tableId && tableName) || game);

/** What a friend at a game does, beside the game's name: "stă la Masa VIP". */
export function atTable(where: Where): string {
  if (!where.tableId) return 'joacă acum';
  const game = gameName(where).toLowerCase();
  const table = (where.tableName ?? '').trim();
  if (!table || table.toLowerCase() === game) return 'stă la o masă';
  // A table named after its game needs only what is its own: "Remi 3" is "3".
  const own =
    table.toLowerCase().startsWith(game) && table.slice(game.length).replace(/^[\s·:-]+/, '');
  return `stă la ${tableTitle(own || table)}`;
}

/** The same with the game in it, where its name stands nowhere else. */
export function playing({ game, tableName = '' }: Where): string {
  const name = spokenName(game);
  if (!name) return `joacă ${tableTitle(tableName || game)}`;
  if (tableName && !tableName.toLowerCase().includes(name.toLowerCase()))
    return `joacă ${name} · ${tableTitle(tableName)}`;
  return `joacă ${tableTitle(tableName || name)}`;
}
