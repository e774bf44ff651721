import { expect, test } from 'vitest';
import { VeskCatalog } from '../../logic/portal/catalog.ts';
import { CATS, sortedGames } from './categories.ts';

const games = VeskCatalog.effective();

test.each([
  [
    'sloturi',
    'fructe legume comori pirati oceanul dacii vikingi atlantis templul egipt timpului samurai lupulargint roma pirati2 vampir zombi jad neon alchimist ferma fructe2 sapte luckydrop fruitcrash joc9',
  ],
  [
    'poker',
    'starpoker vpdeluxe pokerro pokerlv poker draw vpoker doiari trio caribbean oasis turneu pokerlive',
  ],
  ['ruleta', 'roulette roulette_us roulettelive'],
  ['carti', 'blackjack bj21 baccarat septicaro septica whist filcai solitaire s66 bjlive'],
  ['table', 'table_ro table turneu_table'],
  ['remi', 'remi remiro remi_tabla remi_cob'],
  ['zaruri', 'sicbo craps barbut'],
  [
    'societate',
    'pinball nutesupara sah turneu_sah moara avioane navala bingo arena fazan turneu_remi turneu_remi_tabla remi101',
  ],
  ['biliard', 'biliard snooker'],
])('the row %s holds its games in order', (id, expected) => {
  const row = sortedGames(games, CATS.find(cat => cat.id === id)!);
  expect(row.map(game => game.id).join(' ')).toBe(expected);
});

test('games that no list of the multiplayer row names come last', () => {
  const row = sortedGames(games, CATS.find(cat => cat.id === 'multiplayer')!);
  expect(row).toHaveLength(32);
  expect(row.slice(26).map(game => game.id)).toEqual([
    'turneu_remi',
    'turneu_remi_tabla',
    'remi101',
    'turneu',
    'pokerlive',
    'bjlive',
  ]);
});
