import type { ShotGrid } from '../../../../logic/party/duel.ts';
import { need } from '../../../base/dom.ts';
import { rovingFocus } from '../../../base/roving-focus.ts';
import type { DuelGrid } from './grid.ts';

// Selects the target on the opponent's grid: the first tap on a cell aims at it, a second tap
// fires. Moving with the arrow keys also aims, and Enter fires.

/** Index of cell E5, near the middle of the grid; it receives the keyboard focus first. */
const E5 = 44;
/**
 * Index offsets of the arrow keys. Beyond the end of a row, right continues on the next row and
 * left on the previous one.
 */
const STEPS: Record<string, number> = {
  ArrowLeft: -1,
  ArrowRight: 1,
  ArrowUp: -10,
  ArrowDown: 10,
};

interface Options {
  /** If true, the first arrow key aims at the middle cell itself instead of its neighbour. */
  atMiddle?: boolean;
  /** Returns whether a shot is being sent; until the reply, no other cell can be aimed at. */
  sending(): boolean;
  aimed(): void;
  shoot(cell: number): void;
}

export function aiming(grid: DuelGrid, { atMiddle, sending, aimed, shoot }: Options) {
  const { buttons } = grid;
  const root = need('gridOp');
  const enterAt = rovingFocus(root);
  let open = false;
  let shots: ShotGrid = [];
  let target = -1;

  function fire(): void {
    if (target < 0) return;
    const cell = target;
    target = -1;
    shoot(cell);
  }

  function aim(cell: number): void {
    if (!open || sending() || shots[cell]) return;
    if (cell === target) return fire();
    target = cell;
    aimed();
  }

  root.addEventListener('click', event => {
    const cell = (event.target as Element).closest<HTMLElement>('[data-cell]')?.dataset.cell;
    // A double click triggers this twice: the first click aims at the cell, the second one fires.
    if (cell !== undefined) aim(Number(cell));
  });
  root.addEventListener('focusin', ({ target: button }) => {
    const cell = buttons.indexOf(button as HTMLButtonElement);
    if (cell !== target && buttons[cell]?.matches(':focus-visible')) aim(cell);
  });
  root.addEventListener('keydown', event => {
    if (!open || event.altKey || event.ctrlKey || event.metaKey) return;
    const step = STEPS[event.key];
    const fires = event.key === 'Enter' && target >= 0;
    if (!step && !fires) return;
    event.preventDefault();
    if (fires) return fire();
    const here = buttons.indexOf(document.activeElement as HTMLButtonElement);
    // If the focus is on a cell that was already shot at, the arrow keys continue from there.
    const passing = target < 0 && shots[here];
    const from = target >= 0 ? target : passing ? here : E5;
    const enters = target < 0 && !passing && atMiddle;
    const cell = enters ? E5 : Math.min(99, Math.max(0, from + step));
    buttons[cell].focus();
    // If the cell already had the focus, there is no `focusin` event that would aim at it.
    if (cell !== target) aim(cell);
  });

  return {
    /** Returns the index of the cell aimed at, or −1 if there is none. */
    target: () => target,
    fire,
    /** Resets the target for a new match. Aiming stays disabled until `show` allows it. */
    begin(): void {
      open = false;
      target = -1;
      enterAt(buttons[E5]);
    },
    show(mayShoot: boolean, known: ShotGrid = []): void {
      open = mayShoot;
      shots = known;
      if (!open || shots[target]) target = -1;
      buttons.forEach((button, cell) => {
        button.disabled = !open;
        // Cells already shot at are only marked as disabled, so that the arrow keys can still cross
        // them.
        button.ariaDisabled = String(Boolean(shots[cell]));
        button.classList.toggle('aim', cell === target);
      });
    },
  };
}
