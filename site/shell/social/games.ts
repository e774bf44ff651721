import { gameHref } from '../../base/addresses.ts';
import { VeskProfile } from '../../player/profile.ts';

/** Names of the games with shared tables and of the tournaments, as social texts say them. */
const GAME: Record<string, string> = {
  poker: 'Poker',
  blackjack: 'Joc 21',
  roulette: 'Ruletă europeană',
  roulette_us: 'Ruletă americană',
  baccarat: 'Baccarat',
  draw: 'Poker 5 Cărți',
  pokerro: 'Poker România',
  pokerlv: 'Poker Las Vegas',
  septica: 'Șeptică americană',
  septicaro: 'Șeptică',
  table: 'Table clasice',
  table_ro: 'Table românești',
  moara: 'Moară',
  nutesupara: 'Nu te supăra, frate',
  s66: '66',
  arena: 'Arena Isteților',
  avioane: 'Avioane pe hârtie',
  navala: 'Bătălia navală',
  sah: 'Șah Online',
  whist: 'Whist',
  filcai: 'Filcăi',
  fazan: 'Fazan',
  bingo: 'Bingo',
  biliard: 'Biliard',
  snooker: 'Snooker',
  remi: 'Remi',
  remi_tabla: 'Remi pe tablă',
  remi_cob: 'Remi coborât',
  remiro: 'Remi România',
  remi101: 'Remi 101',
  turneu: 'Turneu de poker',
  turneu_remi: 'Turneu de Remi Etalat',
  turneu_remi_tabla: 'Turneu de Remi pe tablă',
  turneu_table: 'Turneu de Table',
  turneu_sah: 'Turneu de Șah',
};

export interface Where {
  game: string;
  tableId?: string | null;
  tableName?: string;
}

const socialName = (id: string): string | undefined =>
  Object.hasOwn(GAME, id) ? GAME[id] : undefined;

const catalogueName = (id: string): string | undefined =>
  VeskProfile.games().find(game => game.id === id)?.name;

/** Address of a game's page; none for an id that is no game of the portal. */
export const placeHref = (id: string, table?: string | null): string | undefined =>
  socialName(id) || catalogueName(id) ? gameHref(id, table) : undefined;

export const gameName = ({ game, tableId, tableName }: Where): string =>
  socialName(game) ?? catalogueName(game) ?? ((!tableId && tableName) || game);

/** What a friend at a game does, beside the game's name: "stă la Masa VIP". */
export function atTable(where: Where): string {
  if (!where.tableId) return 'joacă acum';
  const game = gameName(where).toLowerCase();
  const table = (where.tableName ?? '').trim();
  if (!table || table.toLowerCase() === game) return 'stă la o masă';
  // A table named after its game needs only what is its own: "Remi 3" is "3".
  const own =
    table.toLowerCase().startsWith(game) && table.slice(game.length).replace(/^[\s·:-]+/, '');
  return `stă la ${own || table}`;
}

/** The same with the game in it, where its name stands nowhere else. */
export function playing({ game, tableName = '' }: Where): string {
  const name = socialName(game);
  if (!name) return `joacă ${tableName || game}`;
  if (tableName && !tableName.toLowerCase().includes(name.toLowerCase()))
    return `joacă ${name} · ${tableName}`;
  return `joacă ${tableName || name}`;
}
