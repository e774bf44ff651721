/*
 * Draws the mills closed by the last move as SVG lines, coloured by whether the left seat closed
 * them.
 */
import type { MoaraView } from '../../../logic/boards/moara/match.ts';
import { markup, need } from '../../base/dom.ts';
import { pointPosition } from './stones.ts';

/** Highlights the mills that the last move closed. */
export function closedLines() {
  const host = need<SVGElement>('mills');
  let shown = '';
  return (view: MoaraView | null | undefined, left: number): void => {
    const { mill, moves } = view ?? {};
    // The move count is part of the key, so the same mill closed again later is drawn anew, while
    // repeated renders of one state leave the elements alone.
    const key = mill ? JSON.stringify([moves, mill.lines, left]) : '';
    if (key === shown) return;
    shown = key;
    const paths = (mill?.lines ?? []).map(line => {
      const [from, to] = [pointPosition(line[0]), pointPosition(line[2])];
      const side = mill?.seat === left ? 'own' : 'other';
      const way = `M${from.x} ${from.y}L${to.x} ${to.y}`;
      // The `svg` wrapper makes the parser create SVG elements; just the group inside is kept.
      return markup<SVGElement>(
        `<svg><g class="${side}"><path pathLength="1" d="${way}"/><path pathLength="1" d="${way}"/></g></svg>`,
      ).firstElementChild!;
    });
    host.replaceChildren(...paths);
  };
}
