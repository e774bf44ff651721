import type { ListedGame } from '../../logic/portal/catalog.ts';
import { posterOf } from './card-pictures.ts';
import type { Tint } from './colours.ts';
import type { Row } from './poster.ts';

/** A category of games in the lobby; `board` is the leaderboard at the end of its row. */
export interface Category extends Tint {
  id: Row | 'favorite' | 'recente';
  name: string;
  /** Large word on the category's tile. */
  word: string;
  board?: string;
  /** Name of the tile's picture in assets/cat/. */
  picture: string;
}

export const CATS: Category[] = [
  { id: 'favorite', name: 'Jocuri favorite', word: 'FAVORITE', picture: 'sloturi', hue: 12 },
  {
    id: 'recente',
    name: 'Jucate recent',
    word: 'CONTINUĂ',
    picture: 'sloturi',
    hue: 75,
    chroma: 0.13,
  },
  { id: 'sloturi', name: 'Sloturi', word: 'SLOTURI', board: 'slots', picture: 'sloturi', hue: 305 },
  {
    id: 'poker',
    name: 'Poker',
    word: 'POKER',
    board: 'cards',
    picture: 'poker',
    hue: 25,
  },
  {
    id: 'ruleta',
    name: 'Ruletă',
    word: 'RULETĂ',
    board: 'roulette',
    picture: 'ruleta',
    hue: 155,
    chroma: 0.13,
  },
  {
    id: 'carti',
    name: 'Cărți',
    word: 'CĂRȚI',
    board: 'cards',
    picture: 'carti',
    hue: 262,
  },
  {
    id: 'table',
    name: 'Table',
    word: 'TABLE',
    board: 'table',
    picture: 'table',
    hue: 40,
    chroma: 0.1,
  },
  {
    id: 'remi',
    name: 'Remi',
    word: 'REMI',
    board: 'remi',
    picture: 'remi',
    hue: 140,
    chroma: 0.13,
  },
  {
    id: 'multiplayer',
    name: 'Jocuri multiplayer',
    word: 'MULTIPLAYER',
    board: 'cards',
    picture: 'multiplayer',
    hue: 290,
  },
  {
    id: 'zaruri',
    name: 'Zaruri',
    word: 'ZARURI',
    board: 'dice',
    picture: 'zaruri',
    hue: 45,
  },
  {
    id: 'societate',
    name: 'Jocuri de societate',
    word: 'SOCIETATE',
    board: 'remi',
    picture: 'jocuri-de-societate',
    hue: 205,
    chroma: 0.1,
  },
  {
    id: 'biliard',
    name: 'Biliard',
    word: 'BILIARD',
    board: 'remi',
    picture: 'biliard',
    hue: 235,
    chroma: 0.12,
  },
];

export const categoryOf = (id: string): Category | undefined => CATS.find(cat => cat.id === id);

/**
 * Returns the categories of a game: those listed in its poster, otherwise those that match its
 * type.
 */
function rowsOf({ id, name, cat, multi }: ListedGame): string[] {
  const { rows } = posterOf(id);
  if (rows) return Object.keys(rows);
  if (!cat && !multi) return ['sloturi'];
  if (cat === 'roulette') return ['ruleta'];
  if (cat === 'dice') return ['zaruri'];
  if (cat === 'table') return ['table'];
  const poker = name.toLowerCase().includes('poker');
  const own = cat === 'cards' ? (poker ? 'poker' : 'carti') : 'societate';
  return multi ? [own, 'multiplayer'] : [own];
}

/** Returns the games of a category in display order. */
export function sortedGames(games: ListedGame[], { id: row }: Category): ListedGame[] {
  const sortKey = ({ id, order, level }: ListedGame): number =>
    posterOf(id).rows?.[row as Row] ?? 100 + (order ?? level);
  return games.filter(game => rowsOf(game).includes(row)).sort((a, b) => sortKey(a) - sortKey(b));
}
