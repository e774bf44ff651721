import { NuTeSuparaEngine } from '../../../logic/boards/nutesupara.ts';
import { el, need } from '../../base/dom.ts';
import { skipsMotion, wait } from '../../base/motion.ts';
import { rovingFocus } from '../../base/roving-focus.ts';
import { cellCentre, visibleRow } from './rotation.ts';

const { COLOR_NAME, cell } = NuTeSuparaEngine;
const HOP_MS = 150;
const FLY_MS = 550;

interface Pawn {
  root: HTMLButtonElement;
  figure: HTMLElement;
  /** Number of cells that the pawn has moved from its start; −1 while it is in the base. */
  at: number;
}

/**
 * Draws the pawns of all seats. They hop from cell to cell, and fly when they leave the base or
 * return to it.
 */
export function pawnLayer(choose: (seat: number, piece: number) => void) {
  const host = need('pawns');
  rovingFocus(host);
  let pawns: Pawn[][] = [];
  let colours: number[] = [];
  let turns = 0;

  const put = (seat: number, piece: number, at: number, ms: number) => {
    const pawn = pawns[seat][piece];
    const spot = cell(colours[seat], at, piece);
    const { x, y } = cellCentre(spot);
    pawn.at = at;
    pawn.root.style.transitionDuration = `${skipsMotion() ? 0 : ms}ms`;
    pawn.root.style.translate = `${x}px ${y}px`;
    pawn.root.style.zIndex = String(10 + 2 * visibleRow(spot, turns));
  };
  const each = (run: (pawn: Pawn, seat: number, piece: number) => void) => {
    for (const [seat, own] of pawns.entries())
      for (const [piece, pawn] of own.entries()) run(pawn, seat, piece);
  };

  return {
    /** Creates the pawns if the seats' colours have changed; with `fresh`, in any case. */
    build(next: number[], fresh: boolean): void {
      if (!fresh && next.join() === colours.join()) return;
      colours = next;
      pawns = next.map((colour, seat) =>
        [0, 1, 2, 3].map(piece => {
          const figure = el('span', {});
          const root = el(
            'button',
            {
              type: 'button',
              class: `pawn c${colour}`,
              disabled: true,
              'aria-label': `Piesa ${piece + 1} (${COLOR_NAME[colour]})`,
              onClick: () => choose(seat, piece),
            },
            figure,
          );
          return { root, figure, at: -1 };
        }),
      );
      host.replaceChildren(...pawns.flat().map(({ root }) => root));
      each((_, seat, piece) => put(seat, piece, -1, 0));
    },
    /**
     * Updates the pawns after the board was rotated: their order from back to front has changed.
     */
    turn(next: number): void {
      turns = next;
      each(({ at }, seat, piece) => put(seat, piece, at, 0));
    },
    match(positions: readonly (readonly number[])[]): void {
      each(({ at }, seat, piece) => {
        const wanted = positions[seat]?.[piece] ?? -1;
        if (at !== wanted) put(seat, piece, wanted, 140);
      });
    },
    /** Moves a pawn cell by cell; calls `land` after every step. */
    async hop(seat: number, piece: number, to: number, land: () => void): Promise<void> {
      const { at, figure } = pawns[seat][piece];
      for (let next = skipsMotion() ? to : at + 1; next <= to; next++) {
        put(seat, piece, next, HOP_MS);
        if (!skipsMotion()) {
          figure.animate(
            [
              { translate: '0 0', scale: '1 1' },
              { translate: '0 -34px', scale: '0.95 1.08', offset: 0.45 },
              { translate: '0 0', scale: '1.08 0.9', offset: 0.9 },
              { translate: '0 0', scale: '1 1' },
            ],
            HOP_MS,
          );
          await wait(HOP_MS);
        }
        land();
      }
    },
    /** Moves a pawn through the air: out of the base, or somersaulting back into it. */
    async fly(seat: number, piece: number, to: number): Promise<void> {
      put(seat, piece, to, FLY_MS);
      const { root, figure } = pawns[seat][piece];
      root.style.zIndex = '60';
      const over = to < 0 ? '-720deg' : '0deg';
      if (!skipsMotion()) {
        figure.animate(
          [
            { translate: '0 0', scale: 1, rotate: '0deg' },
            { translate: '0 -90px', scale: 1.45, offset: 0.45 },
            { translate: '0 0', scale: 1, rotate: over },
          ],
          { duration: FLY_MS, easing: 'ease-in-out' },
        );
        await wait(FLY_MS);
      }
      put(seat, piece, to, 0);
    },
    /** Enables the pawns that the player may move, and highlights the pawn that moved last. */
    mark(
      movable: (seat: number, piece: number) => boolean,
      last?: { seat: number; piece: number },
    ) {
      each(({ root }, seat, piece) => {
        const may = movable(seat, piece);
        root.disabled = !may;
        root.classList.toggle('can', may);
        root.classList.toggle('last', last?.seat === seat && last.piece === piece);
      });
    },
    pawn: (seat: number, piece: number): HTMLButtonElement => pawns[seat][piece].root,
  };
}
