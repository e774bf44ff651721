import { el } from '../../../base/dom.ts';
import { fmt, setText } from '../../../base/text.ts';

export interface PayTable {
  show(pays: number[], bet: number): void;
  /**
   * Marks the row of a hand: "maybe" if the dealt cards already form it, "hit" if it has been paid.
   * Without `kind`, it removes the mark.
   */
  mark(kind?: 'maybe' | 'hit', value?: number): void;
}

/**
 * Draws a pay table with a row for each hand. `order` lists the hands' values from top to bottom.
 */
export function payTable(
  host: HTMLElement,
  hands: readonly { name: string }[],
  order = [...hands.keys()].reverse(),
): PayTable {
  const rows = order.map(value => {
    const pays = el('b', { class: 'number' });
    const row = el('li', {}, el('span', {}, hands[value].name), pays);
    host.append(row);
    return { value, row, pays };
  });
  return {
    show(pays, bet) {
      for (const row of rows) setText(row.pays, fmt(pays[row.value] * bet));
    },
    mark: (kind, marked) => markRows(rows, kind, marked),
  };
}

export function markRows(
  rows: { value: number; row: Element }[],
  kind?: 'maybe' | 'hit',
  marked?: number,
): void {
  for (const { value, row } of rows) {
    row.classList.toggle('maybe', kind === 'maybe' && value === marked);
    row.classList.toggle('hit', kind === 'hit' && value === marked);
  }
}
