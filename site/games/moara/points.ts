import { MoaraEngine } from '../../../logic/boards/moara.ts';
import { el, need } from '../../base/dom.ts';
import { rovingFocus } from '../../base/roving-focus.ts';
import { pointPosition } from './stones.ts';

const POINTS = MoaraEngine.XY.map((_, point) => point);

/**
 * Creates a button for each of the board's 24 points. Calls `at` with the point that has the
 * pointer or the focus, and with −1 when the pointer or the focus leaves it.
 */
export function pointButtons(
  press: (point: number, pressedAt: number) => void,
  at: (point: number) => void,
) {
  const buttons = POINTS.map(point => {
    const { x, y } = pointPosition(point);
    return el('button', {
      type: 'button',
      'aria-label': `Punctul ${point + 1}`,
      style: `left: ${x - 48}px; top: ${y - 48}px`,
      onClick: ({ timeStamp }: MouseEvent) => press(point, timeStamp),
      onPointerenter: () => at(point),
      onPointerleave: () => at(-1),
      onFocus: () => at(point),
      onBlur: () => at(-1),
    });
  });
  need('points').replaceChildren(...buttons);
  rovingFocus(need('points'));

  return {
    mark(name: string, marked: (point: number) => boolean): void {
      for (const point of POINTS) buttons[point].classList.toggle(name, marked(point));
    },
    enable(useful: (point: number) => boolean): void {
      for (const point of POINTS)
        buttons[point].setAttribute('aria-disabled', String(!useful(point)));
    },
    /** Updates the labels for screen readers, which name the stone on each point. */
    name(board: readonly number[], white: number): void {
      for (const point of POINTS) {
        const colour = board[point] === white ? 'albă' : 'neagră';
        const stone = board[point] < 0 ? '' : `: piesă ${colour}`;
        const label = `Punctul ${point + 1}${stone}`;
        const button = buttons[point];
        if (button.dataset.named === label) continue;
        button.dataset.named = label;
        button.setAttribute('aria-label', label);
      }
    },
  };
}
