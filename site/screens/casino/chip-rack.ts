import { el, need } from '../../base/dom.ts';
import { tableSound } from '../../base/sound.ts';
import { fmt } from '../../base/text.ts';
import { CASINO_CHIPS, type ChipTable } from '../cards/chips.ts';
import { pileStyle, shortAmount } from './chips.ts';

const STEPS: Record<string, number> = {
  ArrowLeft: -1,
  ArrowUp: -1,
  ArrowRight: 1,
  ArrowDown: 1,
};

/**
 * Controls the rack in which the player selects a chip. `name` returns a chip's label for screen
 * readers.
 */
export function chipRack(
  changed: () => void,
  chips: ChipTable = CASINO_CHIPS,
  name = (value: string) => `Jeton ${value}`,
) {
  const rack = need('rack');
  let chosen = 0;

  const mark = () => {
    for (const chip of rack.querySelectorAll<HTMLElement>('[role=radio]')) {
      const checked = Number(chip.dataset.value) === chosen;
      chip.setAttribute('aria-checked', String(checked));
      chip.tabIndex = checked ? 0 : -1;
    }
  };
  const choose = (value: number) => {
    chosen = value;
    tableSound('chip');
    mark();
    changed();
  };
  const pile = (value: number): HTMLElement =>
    el(
      'button',
      {
        type: 'button',
        role: 'radio',
        class: 'pile',
        'aria-label': name(fmt(value)),
        dataset: { value },
        style: pileStyle(chips, value),
        onclick: () => choose(value),
      },
      el('span', {}, shortAmount(value)),
    );

  // The rack is a single tab stop; the arrow keys select the next chip.
  rack.addEventListener('keydown', event => {
    const piles = [...rack.querySelectorAll('button')];
    const step = STEPS[event.key];
    const next = step && piles[piles.indexOf(event.target as HTMLButtonElement) + step];
    if (!next) return;
    event.preventDefault();
    next.click();
    next.focus();
  });

  return {
    get chosen() {
      return chosen;
    },
    /** Shows these chips and selects one of them. */
    setChips(values: number[], inHand: number): void {
      chosen = inHand;
      rack.replaceChildren(...values.map(pile));
      mark();
    },
    enable(on: boolean): void {
      for (const chip of rack.querySelectorAll('button')) chip.disabled = !on;
    },
  };
}
