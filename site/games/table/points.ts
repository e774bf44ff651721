import { type Board, count, type From, type Step } from '../../../logic/boards/backgammon/board.ts';
import { el, need } from '../../base/dom.ts';
import { rovingFocus } from '../../base/roving-focus.ts';
import { columnX, isTop, landing } from './checker-positions.ts';

const NUMBERS = Array.from({ length: 24 }, (_, i) => 24 - i);

/**
 * Converts between the game's number of a point and the number on the board's rim, as the player at
 * the bottom sees it.
 */
export const rimNumber = (point: number, bottom: number): number =>
  bottom === 0 ? point : 25 - point;

export interface Marks {
  board: Board;
  bottom: number;
  /** The fields from which the player can move a checker now. */
  sources: From[];
  /** The fields to which the selected or pointed checker can move. */
  targets: Step['to'][];
  /**
   * Whether the player has selected a checker and can press its targets. If not, `targets` only
   * shows where the checker under the pointer could move.
   */
  chosen: boolean;
  /** The moves that another player has just made. */
  last: Step[];
}

/**
 * Creates the parts of the board that the player can press: the points, the bar and the player's
 * tray.
 */
export function touchAreas(touch: (field: From | 'off', pressedAt: number) => void) {
  let bottom = 0;
  const tray = need<HTMLButtonElement>('trayBot');
  const points = NUMBERS.map(number => {
    const side = isTop(number) ? 'top' : 'bot';
    const button = el(
      'button',
      {
        type: 'button',
        class: `point ${side}${number % 2 ? ' odd' : ''}`,
        style: `left: ${columnX(number) - 50}px`,
        onClick: ({ timeStamp }: MouseEvent) => touch(rimNumber(number, bottom), timeStamp),
      },
      el('small', { 'data-noi18n': true }, number),
    );
    return { number, button };
  });
  const bars = ['top', 'bot'].map(side =>
    el('button', {
      type: 'button',
      class: `bar ${side}`,
      'aria-label': 'Bara',
      onClick: ({ timeStamp }: MouseEvent) => touch('bar', timeStamp),
    }),
  );
  need('points').replaceChildren(...bars, ...points.map(({ button }) => button));
  tray.addEventListener('click', ({ timeStamp }) => touch('off', timeStamp));

  rovingFocus(need('board'));
  // The arrow keys stop only at fields that can be used now.
  const reach = (button: HTMLElement, open: boolean) =>
    button.setAttribute('aria-disabled', String(!open));

  return {
    /** Returns the field of the board to which an element of the page belongs. */
    fieldOf(element: unknown): From | 'off' | undefined {
      const button = element instanceof Element && element.closest('button');
      if (!button) return undefined;
      if (button === tray) return 'off';
      if (bars.includes(button as HTMLButtonElement)) return 'bar';
      const point = points.find(each => each.button === button);
      return point && rimNumber(point.number, bottom);
    },
    mark({ board, bottom: from, sources, targets, chosen, last }: Marks): void {
      bottom = from;
      for (const { number, button } of points) {
        const onRim = rimNumber(number, bottom);
        const [light, dark] = [0, 1].map(seat => count(board, seat, onRim));
        const target = targets.includes(onRim);
        button.classList.toggle('dest', target);
        button.classList.toggle(
          'lastF',
          last.some(step => step.from === onRim),
        );
        button.classList.toggle(
          'lastT',
          last.some(step => step.to === onRim),
        );
        button.style.setProperty('--landing', `${landing(light + dark)}px`);
        reach(button, (chosen && target) || sources.includes(onRim));
        const label = `Punctul ${number}`;
        const pieces = dark > 0 ? `${label}: ${dark} închise` : `${label}: ${light} deschise`;
        button.setAttribute('aria-label', light + dark > 0 ? pieces : label);
      }
      for (const [i, bar] of bars.entries()) reach(bar, i === 1 && sources.includes('bar'));
      tray.classList.toggle('dest', targets.includes('off'));
      reach(tray, chosen && targets.includes('off'));
    },
  };
}
