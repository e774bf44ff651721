import { NuTeSuparaEngine } from '../../../logic/boards/nutesupara.ts';
import { el, need } from '../../base/dom.ts';
import { cellCentre } from './rotation.ts';

interface Target {
  piece: number;
  to: number;
  cap: number;
}

/** Marks the cells that the player's pawns can reach. Clicking a cell moves the pawn there. */
export function targetMarks(choose: (piece: number) => void, pawn: (piece: number) => HTMLElement) {
  const host = need('marks');
  return (colour: number, targets: readonly Target[]): void => {
    // All pawns that leave the base arrive at the same cell, which needs only one mark.
    const goals = targets.filter((way, i) => targets.findIndex(({ to }) => to === way.to) === i);
    const marks = goals.map(({ piece, to, cap }) => {
      const { x, y } = cellCentre(NuTeSuparaEngine.cell(colour, to, piece));
      const own = pawn(piece);
      // Pointing at a pawn also highlights its target cell, and the other way round.
      const point = (on: boolean) => () => {
        own.classList.toggle('over', on);
        mark.classList.toggle('over', on);
      };
      const mark = el('button', {
        type: 'button',
        class: cap > 0 ? 'hits' : `c${colour}`,
        tabindex: -1, // keyboard users select the pawn instead
        'aria-label': 'Mută aici',
        style: `left: ${x}px; top: ${y}px`,
        onClick: () => choose(piece),
        onPointerenter: point(true),
        onPointerleave: point(false),
      });
      own.onpointerenter = point(true);
      own.onpointerleave = point(false);
      own.onfocus = point(true);
      own.onblur = point(false);
      return mark;
    });
    host.replaceChildren(...marks);
  };
}
