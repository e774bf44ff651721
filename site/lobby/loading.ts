import { byId, need } from '../base/dom.ts';
import { wait } from '../base/motion.ts';
import { setText } from '../base/text.ts';
import { address, cardPictures } from './card-pictures.ts';

// The first visit of a tab fetches the lobby's pictures and those of the first slot game, so that
// neither has to wait for them later.

const FULL_BAR = 1492;
const SHORTEST = 1400;
/** How long after the page's beginning a slow line may hold it back; the rest comes behind it. */
const LATEST = 4000;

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

const fetched = (src: string): Promise<void> =>
  new Promise(done => {
    const picture = new Image();
    picture.fetchPriority = 'low'; // what the first view shows comes before
    picture.onload = picture.onerror = () => done();
    picture.src = src;
  });

let shown = 0;

/** The bar only ever grows: after its end nothing that still comes counts. */
function fill(part: number): void {
  if (part <= shown) return;
  shown = part;
  need('lclip').style.width = `${FULL_BAR * part}px`;
  setText(need('lpct'), `${Math.round(part * 100)}%`);
}

/** Fills the bar while the pictures come; a missing one counts as done. */
async function preload(): Promise<void> {
  const all = pictures();
  let done = 0;
  await Promise.all(
    all.map(async src => {
      await fetched(src);
      done++;
      fill(done / all.length);
    }),
  );
}

/** Shows the loading screen to its end. */
export async function runLoading(): Promise<void> {
  const start = performance.now();
  await Promise.race([preload(), wait(LATEST - start)]);
  fill(1);
  await wait(Math.max(300, SHORTEST - (performance.now() - start)));
  need('loading').classList.add('off');
  setTimeout(endLoading, 900);
}

export const endLoading = (): void => byId('loading')?.remove();
