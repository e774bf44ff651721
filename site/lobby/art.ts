import type { ListedGame } from '../../logic/portal/catalog.ts';
import type { Category } from './categories.ts';

// Which picture stands on a card, and in which colour.

const ids = (text: string): string[] => text.split(' ');

/** Games with a card picture of their own. */
export const SITECARD = ids(
  'atlantis baccarat blackjack caribbean dacii doiari vpdeluxe draw egipt fructe fructe2 sapte ' +
    'legume oasis pirati pirati2 poker roma samurai septica septicaro starpoker templul timpului ' +
    'trio vampir vikingi vpoker zombi remi remi_tabla remi_cob sah moara avioane navala roulette ' +
    'roulette_us pokerro remiro pokerlv filcai fazan solitaire turneu remi101 turneu_remi ' +
    'turneu_remi_tabla turneu_table turneu_sah',
);

/** A changed picture gets a new version, or caches would go on showing the old one. */
const CARDV: Record<string, number> = {
  remi101: 2,
  remiro: 2,
  turneu: 4,
  turneu_remi: 3,
  turneu_remi_tabla: 3,
  turneu_table: 3,
  sah: 2,
  turneu_sah: 2,
};

const LUX = ids('baccarat septica septicaro caribbean oasis blackjack whist');

const MODERN: Record<string, string> = {
  starpoker: 'Video Poker',
  vpoker: 'Poker cu Joker',
  poker: "Texas Hold'em",
  draw: 'Poker cu 5 cărți',
  blackjack: 'Joc 21',
  septica: 'Șeptică americană',
  septicaro: 'Șeptică românească',
  caribbean: 'Caribbean Stud',
  oasis: 'Oasis Poker',
  baccarat: 'Baccarat',
  whist: 'Whist',
  remi: 'Remi clasic',
  remi_tabla: 'Remi pe tablă',
  remi_cob: 'Remi coborât',
};

/** Games whose whole card is one drawn picture with title and play button. */
const FULL = ids('starpoker vpoker poker draw bingo arena');

/** Their pictures already say that others play too. */
export const SAYS_MULTIPLAYER = ids('bingo arena remi101 remiro');

export const isDrawnCard = (id: string): boolean => FULL.includes(id) && !SITECARD.includes(id);

export const cardPicture = (id: string): string => `assets/carduri/${id}.webp?v=${CARDV[id] ?? 1}`;

interface Picture {
  src: string;
  /** How it fills a frame that it was not made for. */
  fit?: 'upper' | 'whole';
}

export function pictureOf(game: ListedGame): Picture {
  const { id, img } = game;
  if (SITECARD.includes(id)) return { src: cardPicture(id) };
  if (LUX.includes(id)) return { src: `assets/menu/lx_${id}.webp?v=1`, fit: 'upper' };
  if (id in MODERN) return { src: `assets/menu/m_${id}.webp?v=1`, fit: 'whole' };
  return { src: `assets/menu/${img ?? 'mystery'}.webp?v=1`, fit: 'upper' };
}

export const titleOf = ({ id, name }: ListedGame): string =>
  (LUX.includes(id) && MODERN[id]) || name;

export const tilePicture = (category: Category): string =>
  `assets/cat/${category.picture}.webp?v=1`;

/** The colour of a game or category as a hue, with how strong it is. */
const LOOK: Record<string, [hue: number, chroma?: number]> = {
  favorite: [12],
  recente: [75, 0.13],
  sloturi: [305],
  poker: [25],
  ruleta: [155, 0.13],
  carti: [262],
  table: [40, 0.1],
  remi: [140, 0.13],
  multiplayer: [290],
  zaruri: [45],
  societate: [205, 0.1],
  biliard: [235, 0.12],
  pokerlive: [258],
  pokerro: [280],
  pokerlv: [318],
  turneu: [300],
  draw: [62, 0.13],
  starpoker: [265],
  vpoker: [295],
  vpdeluxe: [20],
  doiari: [158, 0.12],
  trio: [310],
  caribbean: [210, 0.11],
  oasis: [55],
  blackjack: [160, 0.12],
  bj21: [315],
  bjlive: [185, 0.1],
  baccarat: [5],
  septica: [38],
  septicaro: [22, 0.13],
  s66: [355],
  whist: [264],
  filcai: [70, 0.09],
  solitaire: [165, 0.11],
  roulettelive: [15],
  roulette: [285],
  roulette_us: [195, 0.1],
  sicbo: [10],
  craps: [150, 0.13],
  barbut: [50, 0.1],
  snooker: [145, 0.13],
  table_ro: [35, 0.12],
  turneu_table: [30, 0.13],
  sah: [60, 0.08],
  turneu_sah: [180, 0.1],
  moara: [60],
  nutesupara: [170, 0.12],
  avioane: [240],
  navala: [245],
  remiro: [18],
  remi_tabla: [255],
  remi_cob: [175, 0.1],
  remi101: [62, 0.12],
  turneu_remi: [148, 0.13],
  turneu_remi_tabla: [8],
  bingo: [325],
  arena: [278],
  fazan: [160, 0.11],
  pinball: [298],
  fructe: [28],
  legume: [58, 0.1],
  comori: [30],
  pirati: [25],
  pirati2: [190, 0.1],
  oceanul: [225, 0.12],
  dacii: [350, 0.1],
  vikingi: [240, 0.07],
  atlantis: [200, 0.11],
  templul: [130, 0.11],
  egipt: [268],
  timpului: [52, 0.11],
  samurai: [16],
  lupulargint: [255, 0.05],
  roma: [14],
  vampir: [325, 0.12],
  zombi: [128, 0.14],
  jad: [162, 0.13],
  neon: [288],
  alchimist: [285],
  ferma: [120, 0.12],
  fructe2: [340],
  sapte: [32],
  luckydrop: [310],
  fruitcrash: [240, 0.12],
  _: [300, 0.03],
};

/** Style properties that colour a card: its ground from a light tint to near black, and a glow. */
export function colours(id: string): string {
  const [hue, chroma = 0.16] = LOOK[id] ?? LOOK._;
  const tone = (light: number, part: number) => `oklch(${light} ${chroma * part} ${hue})`;
  return (
    `--bgc:linear-gradient(160deg,${tone(0.62, 1)},${tone(0.4, 1)} 52%,${tone(0.17, 0.5)});` +
    `--glow:oklch(0.8 ${chroma * 0.8} ${hue}/.5)`
  );
}
