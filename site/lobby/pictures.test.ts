import { existsSync, statSync } from 'node:fs';
import { expect, test } from 'vitest';
import { VeskCatalog } from '../../logic/portal/catalog.ts';
import { isDrawnCard, pictureOf, tilePicture } from './art.ts';
import { CATS } from './categories.ts';
import { PICTURES } from './loading.ts';

const KB = 1024;
const file = (address: string): string => `public/${address.replace(/\?.*/, '')}`;

const cards = VeskCatalog.GAMES.map(game =>
  isDrawnCard(game.id)
    ? `assets/menu/mc_${game.id}.webp`
    : pictureOf({ ...game, enabled: true }).src,
);
const tiles = CATS.filter(category => category.picture).flatMap(category => {
  const picture = file(tilePicture(category)).replace('public/', '');
  return [picture, picture.replace('.webp', '-front.webp')];
});

test('every picture that the lobby asks for is there', () => {
  const asked = [...PICTURES, ...cards, ...tiles].map(file);
  expect(asked.filter(each => !existsSync(each))).toEqual([]);
});

test('cards are light enough for a row of them on a phone', () => {
  const heavy = cards.map(file).filter(each => existsSync(each) && statSync(each).size > 45 * KB);
  expect(heavy).toEqual([]);
});
