import { el, need } from '../../../base/dom.ts';
import { setText } from '../../../base/text.ts';
import { redraw } from '../redraw.ts';
import { LOW_MS } from '../turn.ts';
import type { Skin } from './ball.ts';
import { ballMark } from './marks.ts';
import type { Standing } from './types.ts';

interface Side extends Partial<Standing> {
  /** Nobody sits there without one. */
  name?: string;
  turn: boolean;
}

/** The strip in the top bar: both players and the time between them. */
export function duelStrip(skin: (n: number) => Skin) {
  const sides = [need('duel0'), need('duel1')];
  // The bar gives it what room its own parts leave.
  need('credit').parentElement!.before(need('duel'));
  return {
    show(near: Side, far: Side): void {
      [near, far].forEach(({ name, mark, count, turn }, i) => {
        sides[i].classList.toggle('turn', turn);
        redraw(sides[i], [name, mark, count], () =>
          name === undefined
            ? ['—']
            : [
                ...(mark === undefined ? [] : [ballMark(skin(mark))]),
                // The player's own place is a word, the others' are names.
                el('span', { 'data-noi18n': name !== 'Tu' }, name),
                ...(count === undefined ? [] : [el('b', {}, count)]),
              ],
        );
      });
    },
    /** Milliseconds left; none while nobody plays. */
    tick(left?: number): void {
      setText(need('dTime'), left === undefined ? '--' : Math.ceil(left / 1000));
      need('dTime').classList.toggle('low', left !== undefined && left < LOW_MS);
    },
  };
}
