import type { Presence } from '../../../logic/portal/account.ts';
import { gameHref } from '../../base/addresses.ts';
import { VeskProfile } from '../../player/profile.ts';
import { tableTitle } from '../../texts/table-title.ts';

/** Returns the short name of a game, without the description after the "·". */
function shortName(id: string): string | undefined {
  if (id === 'poker') return 'Poker';
  const name = VeskProfile.games().find(game => game.id === id)?.name;
  return name?.split(' · ')[0];
}

/** Returns the address of a game's page, or undefined if the portal has no game with this id. */
export const gamePageHref = (id: string, table?: string | null): string | undefined =>
  shortName(id) && gameHref(id, table);

export const gameName = ({ game, tableId, tableName }: Presence): string =>
  shortName(game) ?? ((!tableId && tableName) || game);

/**
 * Returns what a friend is doing, for display beside the game's name: "stă la Masa VIP" (sits at
 * the VIP table).
 */
export function activityText(where: Presence): string {
  if (!where.tableId) return 'joacă acum';
  const game = gameName(where).toLowerCase();
  const table = (where.tableName ?? '').trim();
  if (!table || table.toLowerCase() === game) return 'stă la o masă';
  // If a table is named after its game, only the rest of its name is shown: "3" for "Remi 3".
  const own =
    table.toLowerCase().startsWith(game) && table.slice(game.length).replace(/^[\s·:-]+/, '');
  return `stă la ${tableTitle(own || table)}`;
}

/** Returns what a friend is doing, including the game's name: "joacă Remi · Masa VIP". */
export function playing({ game, tableName = '' }: Presence): string {
  const name = shortName(game);
  if (!name) return `joacă ${tableTitle(tableName || game)}`;
  if (tableName && !tableName.toLowerCase().includes(name.toLowerCase()))
    return `joacă ${name} · ${tableTitle(tableName)}`;
  return `joacă ${tableTitle(tableName || name)}`;
}
