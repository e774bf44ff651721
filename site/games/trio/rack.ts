import { el, need } from '../../base/dom.ts';
import { tableSound } from '../../base/sound.ts';
import { fmt } from '../../base/text.ts';
import { type ChipColour, type ChipTable, chipColour, chipEl } from '../../screens/cards/chips.ts';
import type { Bets } from '../../screens/house/bets.ts';

const COLOURS: ChipColour[] = ['red', 'blue', 'green', 'purple', 'orange', 'black', 'magenta'];
const PAGE = 4;

/** Assigns a chip colour to each bet, by its index in the list. */
export const chipTable = (bets: number[]): ChipTable =>
  bets
    .map((bet, index) => [bet, COLOURS[index % COLOURS.length]] as const)
    .sort(([a], [b]) => a - b);

/** Shows the chips with which the player chooses the ante, four at a time. */
export function chipRack(table: ChipTable, bets: Bets, changed: () => void) {
  const host = need('chips');
  const button = (id: string) => need<HTMLButtonElement>(id);
  let page = Math.floor(Math.max(0, bets.allowed().indexOf(bets.chosen)) / PAGE);
  let free = false;

  function choose(bet: number): void {
    if (!free) return;
    bets.choose(bet);
    tableSound('chip');
    changed();
  }

  function draw(): void {
    const allowed = bets.allowed();
    const last = Math.max(0, Math.ceil(allowed.length / PAGE) - 1);
    page = Math.min(page, last);
    button('chipPrev').disabled = page === 0;
    button('chipNext').disabled = page === last;
    const shown = allowed.slice(page * PAGE, (page + 1) * PAGE);
    // Chips are replaced only if their values change: a chip replaced under a finger would lose its
    // tap.
    if (`${shown}` !== host.dataset.shown) {
      host.dataset.shown = `${shown}`;
      host.replaceChildren(
        ...shown.map(bet =>
          el(
            'button',
            {
              type: 'button',
              role: 'radio',
              'aria-label': `Ante ${bet}`,
              dataset: { bet },
              onclick: () => choose(bet),
            },
            chipEl(chipColour(table, bet), fmt(bet)),
          ),
        ),
      );
    }
    for (const chip of host.querySelectorAll('button')) {
      const chosen = Number(chip.dataset.bet) === bets.chosen;
      chip.setAttribute('aria-checked', String(chosen));
      chip.disabled = !free && !chosen;
    }
  }

  const turn = (way: number) => () => {
    page += way;
    draw();
  };
  button('chipPrev').addEventListener('click', turn(-1));
  button('chipNext').addEventListener('click', turn(1));

  return {
    /** Updates the chips. `on`: whether the player can choose one now. */
    refresh(on: boolean): void {
      free = on;
      draw();
    },
  };
}
