import { Remi101Engine } from '../../../logic/rummy/remi101.ts';
import { el, need } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';
import { arrive, type Point } from '../../screens/match/rummy/flight.ts';
import { backView, type Looks, showTile, tileView } from '../../screens/match/rummy/tile.ts';
import { seatBefore } from './people.ts';
import type { R1State } from './types.ts';

const LAYER = 4;
const IN_ROW = 3;
/** The stacks and the number of tiles that are shown before a match. */
const FULL = { stacks: [7, 7, 7], deck: 105 };

/**
 * Shows the stacks to draw from, the discard that may be taken, the turned-up tile and the joker.
 */
export function piles(looks: Looks, draw: (from: 'deck' | 'discard') => void) {
  const drawArea = need<HTMLButtonElement>('r1Draw');
  const takeArea = need<HTMLButtonElement>('r1Take');
  const stacks = drawArea.querySelector('.stacks')!;
  const [atu, joker] = need('r1Atu').querySelectorAll('i');
  let drawn = '';
  drawArea.addEventListener('click', () => draw('deck'));
  takeArea.addEventListener('click', () => draw('discard'));

  const build = (heights: readonly number[]) => {
    if (drawn === heights.join()) return;
    drawn = heights.join();
    const views = heights.map((high, i) => {
      const stack = el('span');
      stack.style.gridArea = `${1 + Math.floor(i / IN_ROW)} / ${1 + (i % IN_ROW)}`;
      for (let layer = 0; layer < high; layer++) {
        const tile = backView();
        tile.style.translate = `0 ${-layer * LAYER}px`;
        stack.append(tile);
      }
      return stack;
    });
    stacks.replaceChildren(...views);
  };

  return {
    show(S: R1State | undefined, mayDraw: boolean, from?: Point): void {
      const game = S?.game;
      const { stacks: heights, deck } = game ?? FULL;
      build(heights);
      setText(drawArea.querySelector('b'), `(${deck})`);
      drawArea.disabled = !mayDraw;

      const top = S && game ? game.discards[seatBefore(S)].top : null;
      takeArea.disabled = !mayDraw || top === null;
      const view = need('r1Top');
      const fresh = view.dataset.tile !== String(top);
      view.hidden = top === null;
      view.dataset.tile = String(top);
      if (top !== null) showTile(view, top, looks);
      if (top !== null && fresh) arrive(view, from);

      need('r1Atu').hidden = !game;
      if (!game) return;
      const { c, n } = game.okey;
      const { rawCol, rawNum } = Remi101Engine;
      const key = `${rawCol(game.indicator)} ${rawNum(game.indicator)}`;
      if (atu.dataset.tile === key) return;
      atu.dataset.tile = key;
      atu.replaceChildren(tileView(game.indicator, looks));
      joker.replaceChildren(tileView(13 * c + n - 1, looks));
    },
  };
}
