import { el, need } from '../base/dom.ts';
import { rootHref } from '../base/place.ts';
import { tableSound } from '../base/sound.ts';
import { fmt } from '../base/text.ts';
import { CHIPS, pilePicture, short } from './chips.ts';

/** The chips that suit a table's limits, at most six. */
const chipsFor = (minBet: number, maxBet: number): number[] =>
  CHIPS.filter(value => value <= maxBet && value * 200 >= minBet).slice(0, 6);

/** Which chip is taken up where the table has none of the chosen value. */
export type FirstChip = (values: number[], minBet: number) => number | undefined;

/** The rack from which the player takes a chip. */
export function chipRack(changed: () => void, first: FirstChip = () => undefined) {
  const rack = need('rack');
  let chosen = 5;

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
        'aria-label': `Jeton ${fmt(value)}`,
        dataset: { value },
        style: `background-image:url("${rootHref(pilePicture(value))}")`,
        onclick: () => choose(value),
      },
      el('span', {}, short(value)),
    );

  return {
    get chosen() {
      return chosen;
    },
    build(minBet: number, maxBet: number): void {
      const values = chipsFor(minBet, maxBet);
      if (!values.includes(chosen)) chosen = first(values, minBet) ?? values[1] ?? values[0];
      rack.replaceChildren(...values.map(pile));
      mark();
    },
    enable(on: boolean): void {
      for (const chip of rack.querySelectorAll('button')) chip.disabled = !on;
    },
  };
}
