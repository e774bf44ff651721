import { byId, need } from '../base/dom.ts';
import { wait } from '../base/motion.ts';
import { loadPicture } from '../base/picture.ts';
import frame from '../base/pictures/frame.webp';
import grain from '../base/pictures/grain.webp';
import { fillBar, OWN_FILES } from '../shell/frame/loading-bar.ts';
import { address, cardPicture, cardPictures } from './card-pictures.ts';
import { CATS } from './categories.ts';
import { catGames } from './state.ts';

// The first time a tab opens the lobby, a loading screen covers it until the visible pictures have
// loaded. The other pictures of the lobby and those of the slot machine `fructe` are downloaded,
// too, but the loading screen waits only a few seconds for them.

const MIN_MS = 1400;
/**
 * Until this time (in ms since the page was opened), the loading screen also waits for pictures
 * that aren't visible yet. After that, they load in the background.
 */
const PRELOAD_UNTIL_MS = 4000;
/** The loading screen closes at this time even if visible pictures are still missing. */
const MAX_MS = 10_000;
/** Share of the loading bar that is filled when the visible pictures have loaded. */
const FIRST_VIEW = 0.8;
const VISIBLE_CARDS = 5;
const PARALLEL = 4;
const FAST_MS = 130;
const POLL_MS = 60;

const menu = (
  'char_poker char_bj char_roulette char_roulette_us char_fructe char_pirati char_egipt ' +
  'char_vampir char_samurai char_roma char_neonzombi char_vpoker4 char_starpoker char_draw ' +
  'char_septica char_septicaro char_baccarat char_caribbean char_oasis hub_cards char_table ' +
  'char_table_ro char_moara char_nutesupara char_s66 char_arena char_doiari char_trio char_fructe2 ' +
  'char_avioane char_navala char_sah char_bj21 char_biliard char_snooker char_remi hub_slots ' +
  'hub_poker char_pirati2 char_dacii char_atlantis char_oceanul char_vikingi char_templul ' +
  'char_timpului char_lupulargint char_bingo char_jad char_neon char_alchimist char_sicbo ' +
  'char_craps char_barbut hub_dice mystery'
).split(' ');

const slot = 'bg frame_over start_txt'.split(' ');
const symbols = 'cherry lemon orange plum grapes melon seven scatter wild'.split(' ');

/**
 * These addresses must be identical to those used later, or the browser would download the pictures
 * twice.
 */
export const pictures = (): string[] => [
  'assets/menu/pano.webp',
  'assets/menu/logo.webp',
  ...cardPictures(),
  ...menu.map(name => address(`menu/${name}`)),
  ...slot.map(name => `games/fructe/assets/img/${name}.webp`),
  ...symbols.map(name => `games/fructe/assets/img/${name}.webp?v=5`),
];

/** Returns the pictures of the games that each category shows first. */
const firstCards = (): string[] =>
  CATS.flatMap(category => catGames(category).slice(0, VISIBLE_CARDS).map(cardPicture));

/** Returns the visible pictures that haven't loaded yet. */
const missingPictures = (): HTMLImageElement[] =>
  [...document.images].filter(picture => {
    if (picture.complete || picture.closest('#loading')) return false;
    const { left, right, top, bottom, width } = picture.getBoundingClientRect();
    return width > 0 && right > 0 && left < innerWidth && bottom > 0 && top < innerHeight;
  });

/** Resolves when all visible pictures have loaded. */
async function visiblePicturesLoaded(): Promise<void> {
  while (missingPictures().length > 0) await wait(POLL_MS);
}

/**
 * Fills the loading bar from `from` to `to` while these pictures load; a failed one counts as
 * loaded.
 */
async function fillWith(loads: Promise<void>[], from: number, to: number): Promise<void> {
  let done = 0;
  const count = () => fillBar(from + ((to - from) * ++done) / loads.length);
  await Promise.all(loads.map(load => load.then(count)));
}

/**
 * Loads what the player sees first: the pictures of the open row and the frame of the welcome
 * window.
 */
function firstView(): Promise<void> {
  const row = missingPictures().map(({ src }) => loadPicture(src, 'high'));
  return fillWith([...row, loadPicture(frame), loadPicture(grain)], OWN_FILES, FIRST_VIEW);
}

/**
 * Loads the other pictures with low priority, and pauses while visible ones are missing. The number
 * of parallel downloads grows as long as the connection is fast.
 */
async function preload(): Promise<void> {
  const waiting = [...new Set([...firstCards(), ...pictures()])];
  const all = waiting.length;
  let done = 0;
  const next = async (): Promise<void> => {
    const src = waiting.shift();
    if (!src) return;
    await visiblePicturesLoaded();
    const asked = performance.now();
    await loadPicture(src, 'low');
    fillBar(FIRST_VIEW + ((1 - FIRST_VIEW) * ++done) / all);
    const quick = performance.now() - asked < FAST_MS;
    await Promise.all(quick ? [next(), next()] : [next()]);
  };
  await Promise.all(Array.from({ length: PARALLEL }, next));
}

/** Shows the loading screen until the pictures have loaded or the time is over. */
export async function runLoading(): Promise<void> {
  const start = performance.now();
  const first = firstView();
  const enough = first.then(() => wait(PRELOAD_UNTIL_MS - performance.now()));
  await Promise.race([first.then(preload), enough, wait(MAX_MS - start)]);
  fillBar(1);
  await wait(Math.max(300, MIN_MS - (performance.now() - start)));
  need('loading').classList.add('off');
  setTimeout(endLoading, 900);
}

export const endLoading = (): void => byId('loading')?.remove();
