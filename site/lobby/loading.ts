import { byId, need } from '../base/dom.ts';
import { wait } from '../base/motion.ts';
import { loadPicture } from '../base/picture.ts';
import frame from '../base/pictures/frame.webp';
import grain from '../base/pictures/grain.webp';
import { fillBar, OWN_FILES } from '../shell/frame/loading-bar.ts';
import { address, cardPicture, cardPictures } from './card-pictures.ts';
import { CATS } from './categories.ts';
import { catGames } from './state.ts';

// The first visit of a tab fetches the lobby's pictures and those of the first slot game, so that
// neither has to wait for them later.

const SHORTEST = 1400;
/** How long after the page's beginning a slow line may hold it back; the rest comes behind it. */
const LATEST = 4000;
/** The same for what is seen first. */
const LONGEST = 10_000;
/** How full the bar is when that has come. */
const FIRST_VIEW = 0.8;
const IN_SIGHT = 5;
const AT_ONCE = 4;
const QUICK_MS = 130;
const LOOK_MS = 60;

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

/** Each under the very address at which it will be shown, or it would come twice. */
export const pictures = (): string[] => [
  'assets/menu/pano.webp',
  'assets/menu/logo.webp',
  ...cardPictures(),
  ...menu.map(name => address(`menu/${name}`)),
  ...slot.map(name => `games/fructe/assets/img/${name}.webp`),
  ...symbols.map(name => `games/fructe/assets/img/${name}.webp?v=5`),
];

/** Of each category the games that its row shows first. */
const firstCards = (): string[] =>
  CATS.flatMap(category => catGames(category).slice(0, IN_SIGHT).map(cardPicture));

/** Pictures that the player looks at and that have not arrived. */
const missing = (): HTMLImageElement[] =>
  [...document.images].filter(picture => {
    if (picture.complete || picture.closest('#loading')) return false;
    const { left, right, top, bottom, width } = picture.getBoundingClientRect();
    return width > 0 && right > 0 && left < innerWidth && bottom > 0 && top < innerHeight;
  });

/** Resolves when nothing on the screen waits for its picture. */
async function screenStands(): Promise<void> {
  while (missing().length > 0) await wait(LOOK_MS);
}

/** Fills the bar up to here while these come; a missing one counts as done. */
async function fillWith(loads: Promise<void>[], from: number, to: number): Promise<void> {
  let done = 0;
  const count = () => fillBar(from + ((to - from) * ++done) / loads.length);
  await Promise.all(loads.map(load => load.then(count)));
}

/** What the player sees first: the open row, and the frame of the window that greets. */
function firstView(): Promise<void> {
  const row = missing().map(({ src }) => loadPicture(src, 'high'));
  return fillWith([...row, loadPicture(frame), loadPicture(grain)], OWN_FILES, FIRST_VIEW);
}

/**
 * Whatever comes on the screen meanwhile goes first: a slow line brings a few at a time and stays
 * free for it, a quick one ever more at once.
 */
async function preload(): Promise<void> {
  const waiting = [...new Set([...firstCards(), ...pictures()])];
  const all = waiting.length;
  let done = 0;
  const next = async (): Promise<void> => {
    const src = waiting.shift();
    if (!src) return;
    await screenStands();
    const asked = performance.now();
    await loadPicture(src, 'low');
    fillBar(FIRST_VIEW + ((1 - FIRST_VIEW) * ++done) / all);
    const quick = performance.now() - asked < QUICK_MS;
    await Promise.all(quick ? [next(), next()] : [next()]);
  };
  await Promise.all(Array.from({ length: AT_ONCE }, next));
}

/** Shows the loading screen to its end. */
export async function runLoading(): Promise<void> {
  const start = performance.now();
  const first = firstView();
  const enough = first.then(() => wait(LATEST - performance.now()));
  await Promise.race([first.then(preload), enough, wait(LONGEST - start)]);
  fillBar(1);
  await wait(Math.max(300, SHORTEST - (performance.now() - start)));
  need('loading').classList.add('off');
  setTimeout(endLoading, 900);
}

export const endLoading = (): void => byId('loading')?.remove();
