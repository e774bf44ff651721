import { existsSync, statSync } from 'node:fs';
import { expect, test } from 'vitest';
import { VeskCatalog } from '../../logic/portal/catalog.ts';
import { SLOT_THEMES } from '../../logic/slots/themes/index.ts';
import { scope } from '../base/scope.ts';
import { cardPicture, outlineOf, tilePicture } from '../lobby/card-pictures.ts';
import { CATS, sortedGames } from '../lobby/categories.ts';
import { pictures } from '../lobby/loading.ts';
import { pages } from './list.ts';
import { posters } from './posters.ts';

scope.VESK_POSTERS = posters;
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
])('lobby row %s: known games keep their order when others are added', (id, expected) => {
  const known = expected.split(' ');
  const row = sortedGames(games, CATS.find(cat => cat.id === id)!).map(game => game.id);
  expect(row.filter(each => known.includes(each))).toEqual(known);
});

test('every game has an entry in the catalogue, a lobby card and a page', () => {
  const listed = games.filter(({ ready }) => ready).map(({ id }) => id);
  const known = new Set([...Object.keys(SLOT_THEMES), ...Object.keys(posters)]);
  const unfinished = pages
    .filter(({ scripts }) => scripts.includes('site/pages/soon.css'))
    .map(({ file }) => file.split('/')[1]);
  const missing = [
    ...[...known].filter(id => !listed.includes(id)).map(id => `Add ${id} to logic/games.ts`),
    ...listed.filter(id => !posters[id]).map(id => `Add site/games/${id}/poster.ts`),
    ...listed
      .filter(id => unfinished.includes(id))
      .map(
        id =>
          `Add site/games/${id}/page.ts or a theme to logic/slots/themes/index.ts, or set ready: false`,
      ),
  ];
  expect(missing).toEqual([]);
});

test('every game without tables and category is a slot machine', () => {
  const others = games.filter(
    ({ id, ready, cat, multi }) => ready && !cat && !multi && !SLOT_THEMES[id],
  );
  const advice = 'Set `cat` in the catalogue; without it, these games count as slot machines';
  expect(
    others.map(({ id }) => id),
    advice,
  ).toEqual([]);
});

test('in the multiplayer row, games without a fixed place come last', () => {
  const row = sortedGames(games, CATS.find(cat => cat.id === 'multiplayer')!);
  const named = row.map(({ id }) => posters[id]?.rows?.multiplayer !== undefined);
  expect(named.lastIndexOf(true)).toBeLessThan(named.indexOf(false));
  const late = row.slice(named.indexOf(false)).map(({ id }) => id);
  expect(late).toEqual(expect.arrayContaining(['turneu_remi', 'remi101', 'pokerlive', 'bjlive']));
});

const KB = 1024;
const file = (address: string): string => `public/${address.replace(/\?.*/, '')}`;

const cards = games.map(cardPicture);
const tiles = CATS.flatMap(category => [tilePicture(category), outlineOf(category)]);

test('every picture that the lobby loads exists', () => {
  const asked = [...pictures(), ...cards, ...tiles].map(file);
  const missing = asked.filter(each => !existsSync(each));
  expect(missing, 'See "Adding a game" in docs/contributing.md').toEqual([]);
});

test('the lobby preloads the symbols of the first slot machine from the addresses that the game uses', () => {
  const { img, imgVer, symbols } = SLOT_THEMES.fructe;
  const shown = symbols.map(({ id }) => `games/fructe/${img}${id}.webp?v=${imgVer}`);
  expect(pictures()).toEqual(expect.arrayContaining(shown));
});

test('no lobby card has a picture larger than 45 KB', () => {
  const heavy = cards.map(file).filter(each => statSync(each).size > 45 * KB);
  expect(heavy).toEqual([]);
});
