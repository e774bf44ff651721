import type { ShotGrid } from '../../../../logic/party/duel.ts';
import { need } from '../../../base/dom.ts';
import { rovingFocus } from '../../../base/roving.ts';
import type { DuelGrid } from './grid.ts';

// A tap aims at a cell, a second one fires. The keyboard aims as it goes, so that Enter fires.

/** In the middle, where the keyboard enters. */
const E5 = 44;
/** Left and right run on across the ends of rows. */
const STEPS: Record<string, number> = {
  ArrowLeft: -1,
  ArrowRight: 1,
  ArrowUp: -10,
  ArrowDown: 10,
};

interface Options {
  /** The first arrow key aims at the middle itself, not beside it. */
  atMiddle?: boolean;
  /** While a shot is on its way, nothing new is aimed at. */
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
    // A double click brings two of them.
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
    // Without a target a cell that was shot is only passed.
    const passing = target < 0 && shots[here];
    const from = target >= 0 ? target : passing ? here : E5;
    const enters = target < 0 && !passing && atMiddle;
    const cell = enters ? E5 : Math.min(99, Math.max(0, from + step));
    buttons[cell].focus();
    // The focus may have been there already.
    if (cell !== target) aim(cell);
  });

  return {
    /** The cell aimed at, −1 for none. */
    target: () => target,
    fire,
    /** A new match: it opens when it is shown. */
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
        // The arrow keys come by here, too.
        button.ariaDisabled = String(Boolean(shots[cell]));
        button.classList.toggle('aim', cell === target);
      });
    },
  };
}
