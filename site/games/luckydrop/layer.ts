/*
 * Builds and controls the layer that shows the Plinko board, both for the bonus and for the
 * gamble. The elements are created once, at the first call of `board`, and used again after that.
 * A caller labels the buckets, opens the board in one of its two modes, and finally awaits
 * `closeBoard`. The fall of the ball and the presses on the buttons are handled in plinko.ts.
 */
import './plinko.css';
import type { Buckets } from '../../../logic/slots/theme.ts';
import { rootHref } from '../../base/addresses.ts';
import { el, markup, need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { makeInertWhileShown } from '../../base/inert.ts';
import { wait } from '../../base/motion.ts';
import { scope } from '../../base/scope.ts';
import { setText } from '../../base/text.ts';
import { BUCKETS, toStage } from './board.ts';

// The Plinko board covers the whole stage; pegs, buckets and buttons are part of its picture.

const MULTS = { plinko: [2, 5, 10, 100, 50, 25], plinkoGamble: [0, 1, 2, 10, 2, 0] };

const PICTURE = rootHref('games/luckydrop/assets/img/plinko_bg.webp');

const LAYER = `
<div id="plinko" hidden>
  <div id="plIntro" class="plCard">Câștigi puncte virtuale în funcție de găleata în care cade bila!</div>
  <div id="plGamble" class="plCard">
    <span class="label">CÂȘTIGUL TĂU</span><b id="plWin" class="amount"></b>
    <button id="plCollect" class="button small" type="button">ÎNCASEAZĂ</button>
    <button id="plHalf" class="button small violet" type="button">ÎNCASEAZĂ ½</button>
  </div>
  <div class="plWon"><span id="plLabel" class="label"></span><b id="plWon" class="number"></b></div>
  <p id="plSide"></p>
  <p id="plCount"></p>
  <p id="plMsg" role="status"></p>
  <button id="plDrop" type="button" aria-label="Lansează bila"></button>
  <button id="plHelp" type="button" aria-label="Reguli și tabel de câștiguri"></button>
  <button id="plInfo" type="button" aria-label="Tabel de câștiguri"></button>
  <i id="plBall" hidden></i>
  <button id="plEnd" type="button" hidden>
    <span class="title">BONUS PLINKO</span><b id="plTotal" class="amount"></b>
    <span>Atinge ecranul pentru a continua</span>
  </button>
</div>`;

function build() {
  const layer = markup(LAYER);
  layer.style.backgroundImage = `url(${PICTURE})`;
  const buckets = BUCKETS.map((x, i) => {
    // Converts from picture to stage coordinates: for the first bucket, x 380 and y 668 become
    // about 487 and 797 pixels.
    const at = (y: number) => {
      const point = toStage({ x, y });
      return `left:${point.x}px;top:${point.y}px`;
    };
    const flash = el('i', { class: 'plFlash', style: at(668) });
    // Index 3 has the largest multiplier in both default tables, 100 and 10, and gets the wide
    // plate.
    const plate = el(
      'div',
      { class: i === 3 ? 'plPlate wide' : 'plPlate', style: at(678) },
      el('b'),
      el('span'),
    );
    return { flash, plate };
  });
  // Placed before the cards and buttons in document order, so that they don't come to lie over
  // them where the stacking is equal.
  layer.prepend(...buckets.flatMap(({ flash, plate }) => [flash, plate]));
  need('stage').append(layer);
  fitLine(need('plMsg'));
  makeInertWhileShown(layer, '#info, #modal');

  for (const id of ['plHelp', 'plInfo'])
    need(id).addEventListener('click', () => {
      // Clicking the page's own info button reuses whatever that button does to open the panel.
      need('btnInfo').click();
      need('info').style.zIndex = '120';
    });
  return {
    layer,
    buckets,
    ball: need('plBall'),
    drop: need<HTMLButtonElement>('plDrop'),
  };
}

/**
 * Kept as long as the page lives, so the layer and its listeners are added just once.
 */
let built: ReturnType<typeof build> | undefined;

/** Returns the board's elements, which are created at the first call. */
export function board() {
  built ??= build();
  return built;
}

/** Labels each bucket with its multiplier and the resulting win. */
export function labelBuckets(
  use: keyof typeof MULTS,
  base: number,
  fmt: (amount: number) => string,
): void {
  // A theme's own multipliers take precedence over the defaults. With the default gamble table and
  // a base of 50, the plates show 0x, 1x, 2x, 10x, 2x and 0x with wins of 0, 50, 100, 500, 100 and
  // 0.
  const { mults = MULTS[use] }: Partial<Buckets> = scope.VESK_THEME?.[use] ?? {};
  board().buckets.forEach(({ plate }, i) => {
    plate.classList.toggle('zero', mults[i] === 0);
    setText(plate.querySelector('b'), `${mults[i]}x`);
    setText(plate.querySelector('span'), fmt(mults[i] * base));
  });
}

export function openBoard(mode: 'bonus' | 'gamble', label: string, side: string): void {
  // This has to come first, because it creates the elements that the `need` calls below look up.
  const { layer, ball } = board();
  need('plIntro').hidden = mode !== 'bonus';
  need('plGamble').hidden = mode !== 'gamble';
  // The end card, or a ball that has just lost the gamble, can still be showing from the last use.
  for (const hidden of [need('plEnd'), ball]) hidden.hidden = true;
  setText(need('plLabel'), label);
  setText(need('plSide'), side);
  setText(need('plMsg'), '');
  layer.hidden = false;
  layer.classList.remove('leaving');
}

export async function closeBoard(): Promise<void> {
  const { layer } = board();
  layer.classList.add('leaving');
  // The layer stays visible for 350 ms with the `leaving` class. Callers in plinko.ts await this
  // before they give the board free, so a late hiding can't hit a board that has just been opened
  // again.
  await wait(350);
  layer.hidden = true;
}
