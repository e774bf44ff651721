import { NuTeSuparaEngine } from '../../../logic/boards/nutesupara.ts';
import { el, need } from '../../base/dom.ts';
import { unseen, wait } from '../../base/motion.ts';
import { rovingFocus } from '../../base/roving.ts';
import { middle, seenRow } from './turned.ts';

const { COLOR_NAME, cell } = NuTeSuparaEngine;
const HOP_MS = 150;
const FLY_MS = 550;

interface Pawn {
  root: HTMLButtonElement;
  figure: HTMLElement;
  /** Where it stands, counted from its own start. */
  at: number;
}

/** The pawns of all seats. They hop from cell to cell, and fly when they are sent back. */
export function pawnLayer(choose: (seat: number, piece: number) => void) {
  const host = need('pawns');
  rovingFocus(host);
  let pawns: Pawn[][] = [];
  let colours: number[] = [];
  let turns = 0;

  const put = (seat: number, piece: number, at: number, ms: number) => {
    const pawn = pawns[seat][piece];
    const spot = cell(colours[seat], at, piece);
    const { x, y } = middle(spot);
    pawn.at = at;
    pawn.root.style.transitionDuration = `${unseen() ? 0 : ms}ms`;
    pawn.root.style.translate = `${x}px ${y}px`;
    pawn.root.style.zIndex = String(10 + 2 * seenRow(spot, turns));
  };
  const each = (run: (pawn: Pawn, seat: number, piece: number) => void) => {
    for (const [seat, own] of pawns.entries())
      for (const [piece, pawn] of own.entries()) run(pawn, seat, piece);
  };

  return {
    /** Sets up anew for these colours; `fresh` also when they are the same. */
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
    /** The board was turned: who stands in front has changed. */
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
    /** Walks cell by cell; `land` hears every step. */
    async hop(seat: number, piece: number, to: number, land: () => void): Promise<void> {
      const { at, figure } = pawns[seat][piece];
      for (let next = unseen() ? to : at + 1; next <= to; next++) {
        put(seat, piece, next, HOP_MS);
        if (!unseen()) {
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
    /** Through the air: out of the base, or back into it head over heels. */
    async fly(seat: number, piece: number, to: number): Promise<void> {
      put(seat, piece, to, FLY_MS);
      const { root, figure } = pawns[seat][piece];
      root.style.zIndex = '60';
      const over = to < 0 ? '-720deg' : '0deg';
      if (!unseen()) {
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
    /** Which pawns may be pressed, and which one moved last. */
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
