import { el, need } from '../../../base/dom.ts';
import { setText } from '../../../base/text.ts';
import { redraw } from '../redraw.ts';
import { LOW_MS } from '../turn.ts';
import type { Skin } from './ball.ts';
import { ballMark } from './marks.ts';
import type { Standing } from './types.ts';

interface Side extends Partial<Standing> {
  /** Name of the player; undefined if the seat is free. */
  name?: string;
  turn: boolean;
}

/**
 * Controls the strip in the top bar that shows both players and, between them, the time left for
 * the turn.
 */
export function duelStrip(skin: (n: number) => Skin) {
  const sides = [need('duel0'), need('duel1')];
  // Moves the strip into the top bar, where it takes the space that the other elements leave.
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
                // Only "Tu" (you) may be translated; the names of other players may not.
                el('span', { 'data-noi18n': name !== 'Tu' }, name),
                ...(count === undefined ? [] : [el('b', {}, count)]),
              ],
        );
      });
    },
    /** `left` is the time left in milliseconds, undefined if no match is running. */
    tick(left?: number): void {
      setText(need('dTime'), left === undefined ? '--' : Math.ceil(left / 1000));
      need('dTime').classList.toggle('low', left !== undefined && left < LOW_MS);
    },
  };
}
