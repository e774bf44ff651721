import { el, need } from '../../base/dom.ts';
import { tableSound } from '../../base/sound.ts';
import { fmt } from '../../base/text.ts';
import { CASINO_CHIPS, type ChipTable } from '../cards/chips.ts';
import { pileLook, short } from './chips.ts';

/** The rack from which the player takes a chip; `word` comes before its value for who cannot see it. */
export function chipRack(changed: () => void, chips: ChipTable = CASINO_CHIPS, word = 'Jeton') {
  const rack = need('rack');
  let chosen = 0;

  const mark = () => {
    for (const chip of rack.querySelectorAll<HTMLElement>('[role=radio]'))
      chip.setAttribute('aria-checked', String(Number(chip.dataset.value) === chosen));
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
        'aria-label': `${word} ${fmt(value)}`,
        dataset: { value },
        style: pileLook(chips, value),
        onclick: () => choose(value),
      },
      el('span', {}, short(value)),
    );

  return {
    get chosen() {
      return chosen;
    },
    /** Offers these chips, with one of them in hand. */
    offer(values: number[], inHand: number): void {
      chosen = inHand;
      rack.replaceChildren(...values.map(pile));
      mark();
    },
    enable(on: boolean): void {
      for (const chip of rack.querySelectorAll('button')) chip.disabled = !on;
    },
  };
}
