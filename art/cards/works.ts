import { writeFileSync } from 'node:fs';
import sharp from 'sharp';
import type { Sheet } from '../relief/canvas.ts';
import { save } from '../save.ts';
import type { Work } from '../work.ts';
import { back } from './back.ts';
import {
  classicFace,
  columnFace,
  deckSheet,
  type Face,
  gambleFace,
  joker,
  modernFace,
  SUITS,
  tableFace,
} from './decks.ts';
import { type Suit, suitRow } from './pip.ts';

const KB = 1024;

const picture = (to: string, draw: () => Sheet | Promise<Sheet>, most = 25 * KB): Work => ({
  to: `public/games/${to}.webp`,
  from: 'cards/works.ts',
  make: async file => save(await draw(), file, most),
});

const RANKS = '2 3 4 5 6 7 8 9 10 J Q K A'.split(' ');

/**
 * Returns the pictures of a deck, named by number. 0 to 51 are spades, hearts, diamonds and clubs,
 * each from the two to the ace; 52 is the joker.
 */
const deck = (folder: string, face: Face, [w, h]: [number, number]): Work[] => [
  ...SUITS.flatMap((suit, row) =>
    RANKS.map((rank, column) =>
      picture(`${folder}/${row * RANKS.length + column}`, () => face(rank, suit)),
    ),
  ),
  {
    ...picture(`${folder}/52`, () => joker(w, h)),
    from: ['cards/works.ts', 'cards/jester.webp'],
  },
];

const GAMBLE_CARDS: Record<string, [rank: string, suit: Suit]> = {
  card_red_1: ['A', 'h'],
  card_red_2: ['K', 'd'],
  card_red_3: ['10', 'h'],
  card_red_4: ['J', 'd'],
  card_red_6: ['Q', 'h'],
  card_black_1: ['A', 's'],
  card_black_2: ['K', 'c'],
  card_black_3: ['10', 's'],
  card_black_4: ['J', 'c'],
  card_black_5: ['Q', 's'],
  card_black_6: ['9', 'c'],
};
const GAMBLING = 'atlantis dacii egipt fructe pirati pirati2 roma samurai vampir zombi'.split(' ');

export const cards: Work[] = [
  {
    to: 'public/games/pokerro/img/cards.webp',
    from: 'cards/works.ts',
    async make(file) {
      const sheet = await deckSheet(tableFace, ['A', ...RANKS.slice(0, -1)]);
      // Most card games load this file. The slowest compression makes it a tenth smaller.
      await sharp(sheet.toBuffer('image/png')).webp({ quality: 70, effort: 6 }).toFile(file);
    },
  },
  picture('pokerro/img/back', () => back(216, 304)),
  // The number cards of a suit share one picture, because the page writes the rank.
  picture('solitaire/img/fete', () => deckSheet(columnFace, ['A', '2', 'J', 'Q', 'K']), 130 * KB),
  {
    to: 'public/games/solitaire/img/semne.svg',
    from: 'cards/works.ts',
    make: file => writeFileSync(file, suitRow(SUITS)),
  },
  ...deck('vpoker/assets/cards', modernFace, [524, 716]),
  picture('vpoker/assets/cards/back', () => back(524, 716), 40 * KB),
  picture('vpoker/assets/cards/back_black', () => back(524, 716, { colour: 'black' }), 40 * KB),
  ...deck('starpoker/assets/cards', classicFace, [460, 632]),
  picture('starpoker/assets/cards/back', () => back(460, 632, { colour: 'black' }), 40 * KB),
  ...GAMBLING.flatMap(game => [
    ...Object.entries(GAMBLE_CARDS).map(([name, card]) =>
      picture(`${game}/assets/img/${name}`, () => gambleFace(...card)),
    ),
    picture(`${game}/assets/img/back_red`, () => back(320, 456, { sign: '?' })),
    picture(`${game}/assets/img/back_black`, () => back(320, 456, { colour: 'black', sign: '?' })),
  ]),
];
