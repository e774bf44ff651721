import type { ListedGame } from '../../logic/portal/catalog.ts';

/** A row of games that the lobby offers, and the leaderboard that ends it. */
export interface Category {
  id: string;
  name: string;
  /** The big word on its tile. */
  word: string;
  board?: string;
  /** Picture of its tile, in assets/cat/. */
  picture: string;
  /** The games that stand first, in this order. */
  ids?: string[];
}

const ids = (text: string): string[] => text.split(' ');

export const CATS: Category[] = [
  { id: 'favorite', name: 'Jocuri favorite', word: 'FAVORITE', picture: 'sloturi' },
  { id: 'recente', name: 'Jucate recent', word: 'CONTINUĂ', picture: 'sloturi' },
  { id: 'sloturi', name: 'Sloturi', word: 'SLOTURI', board: 'slots', picture: 'sloturi' },
  {
    id: 'poker',
    name: 'Poker',
    word: 'POKER',
    board: 'cards',
    picture: 'poker',
    ids: ids('starpoker vpdeluxe pokerro pokerlv poker draw vpoker doiari trio caribbean oasis'),
  },
  {
    id: 'ruleta',
    name: 'Ruletă',
    word: 'RULETĂ',
    board: 'roulette',
    picture: 'ruleta',
    ids: ids('roulette roulette_us'),
  },
  {
    id: 'carti',
    name: 'Cărți',
    word: 'CĂRȚI',
    board: 'cards',
    picture: 'carti',
    ids: ids('blackjack bj21 baccarat septicaro septica whist filcai solitaire s66'),
  },
  {
    id: 'table',
    name: 'Table',
    word: 'TABLE',
    board: 'table',
    picture: 'table',
    ids: ids('table_ro table'),
  },
  {
    id: 'remi',
    name: 'Remi',
    word: 'REMI',
    board: 'remi',
    picture: 'remi',
    ids: ids('remi remiro remi_tabla remi_cob'),
  },
  {
    id: 'multiplayer',
    name: 'Jocuri multiplayer',
    word: 'MULTIPLAYER',
    board: 'cards',
    picture: 'multiplayer',
    ids: ids(
      'poker pokerro pokerlv draw blackjack bj21 baccarat septicaro septica whist filcai bingo ' +
        'roulette roulette_us table_ro table remi remiro remi_tabla remi_cob sah moara avioane ' +
        'navala biliard snooker',
    ),
  },
  {
    id: 'zaruri',
    name: 'Zaruri',
    word: 'ZARURI',
    board: 'dice',
    picture: 'zaruri',
    ids: ids('sicbo craps barbut'),
  },
  {
    id: 'societate',
    name: 'Jocuri de societate',
    word: 'SOCIETATE',
    board: 'remi',
    picture: 'jocuri-de-societate',
    ids: ids('pinball nutesupara sah turneu_sah moara avioane navala bingo arena fazan'),
  },
  {
    id: 'biliard',
    name: 'Biliard',
    word: 'BILIARD',
    board: 'remi',
    picture: 'biliard',
    ids: ids('biliard snooker'),
  },
];

const SLOTS = ids(
  'fructe legume comori pirati oceanul dacii vikingi atlantis templul egipt timpului samurai ' +
    'lupulargint roma pirati2 vampir zombi jad neon alchimist ferma fructe2 sapte',
);

export const categoryOf = (id: string): Category | undefined => CATS.find(cat => cat.id === id);

/** The categories of a game; those that name it come before what its kind suggests. */
function siteCatsOf(game: ListedGame): string[] {
  const named = CATS.filter(cat => cat.ids?.includes(game.id)).map(cat => cat.id);
  if (named.length) return named;
  if (!game.cat && !game.multi) return ['sloturi'];
  if (game.cat === 'roulette') return ['ruleta'];
  if (game.cat === 'dice') return ['zaruri'];
  if (game.cat === 'table') return ['table'];
  const poker = game.name.toLowerCase().includes('poker');
  const own = game.cat === 'cards' ? (poker ? 'poker' : 'carti') : 'societate';
  return game.multi ? [own, 'multiplayer'] : [own];
}

/** The place of a game in its row; what no list names follows behind. */
const place = (listed: string[], id: string, behind: number): number => {
  const at = listed.indexOf(id);
  return at < 0 ? 100 + behind : at;
};

/** The games of a category in the order in which its row shows them. */
export function sortedGames(games: ListedGame[], category: Category): ListedGame[] {
  if (category.id === 'sloturi') {
    const rank = (game: ListedGame) => place(SLOTS, game.id, game.level);
    return games
      .filter(game => !game.multi && !game.cat)
      .sort((a, b) => rank(a) - rank(b) || a.level - b.level);
  }
  const rank = (game: ListedGame) => place(category.ids ?? [], game.id, game.order ?? 0);
  return games
    .filter(game => siteCatsOf(game).includes(category.id))
    .sort((a, b) => rank(a) - rank(b));
}
