import { type Board, CHECKERS, count } from '../../../logic/boards/backgammon/board.ts';
import { el, need } from '../../base/dom.ts';
import { reducedMotion } from '../../base/motion.ts';
import { BAR, checkerAt, OFF } from './checker-positions.ts';

const FLIGHT_MS = 340;
/** Number of different wood grains in the picture of a checker. */
const GRAINS = 3;

interface Checker {
  root: HTMLElement;
  /** The checker's position, as the number of points it still has to move. */
  way: number;
}

/** Returns how many of a seat's checkers the board has at a position. */
function countAt(board: Board, seat: number, way: number): number {
  if (way === BAR) return board.bar[seat];
  if (way === OFF) return board.off[seat];
  return count(board, seat, seat === 0 ? way : 25 - way);
}

const WAYS = Array.from({ length: BAR + 1 }, (_, way) => way);

/**
 * Draws the thirty checkers. When the board changes, they slide to their new positions: after a
 * move, after undoing one, and at the start of the next hand.
 */
export function checkerLayer() {
  const host = need('checkers');
  const seats = ['w', 'r'].map(colour =>
    Array.from({ length: CHECKERS }, (_, nth): Checker => {
      const root = el('div', { class: `checker ${colour}`, style: `--grain: ${nth % GRAINS}` });
      host.append(root);
      return { root, way: OFF };
    }),
  );
  /** Returns the checkers of a seat at a position, the lowest first. */
  const stack = (seat: number, way: number) => seats[seat].filter(each => each.way === way);
  let shownFrom: number | undefined;

  const move = (board: Board, seat: number): Set<Checker> => {
    const free = WAYS.flatMap(way => stack(seat, way).slice(countAt(board, seat, way)));
    const moved = new Set(free);
    for (const way of WAYS) {
      const missing =
        countAt(board, seat, way) - stack(seat, way).filter(c => !moved.has(c)).length;
      for (const checker of free.splice(0, Math.max(0, missing))) {
        checker.way = way;
        // The checker that arrives last lies on top.
        seats[seat].push(...seats[seat].splice(seats[seat].indexOf(checker), 1));
      }
    }
    return moved;
  };

  return {
    show(board: Board, bottom: number): void {
      const turned = shownFrom !== bottom;
      shownFrom = bottom;
      for (const seat of [0, 1]) {
        const moved = move(board, seat);
        for (const way of WAYS) {
          const pile = stack(seat, way);
          for (const [nth, checker] of pile.entries()) {
            const { x, y } = checkerAt(way, nth, pile.length, seat === bottom);
            const { root } = checker;
            root.style.translate = `${x}px ${y}px`;
            root.style.zIndex = String(10 + nth);
            root.classList.toggle('off', way === OFF);
            if (moved.has(checker) && !turned && !reducedMotion()) fly(root);
          }
        }
      }
    },
    /** Returns the uppermost checker of a seat at a position. */
    top: (seat: number, way: number): HTMLElement | undefined => stack(seat, way).at(-1)?.root,
    mark(name: 'can' | 'sel', marked: (HTMLElement | undefined)[]): void {
      for (const { root } of seats.flat()) root.classList.toggle(name, marked.includes(root));
    },
  };
}

/** Shows a moving checker above all others and slightly enlarged. */
function fly(root: HTMLElement): void {
  const low = { zIndex: 60, scale: 1 };
  root.animate([low, { zIndex: 60, scale: 1.12 }, low], FLIGHT_MS);
}
