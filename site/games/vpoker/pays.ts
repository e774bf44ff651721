import { HANDS } from '../../../logic/house/joker-hands.ts';
import { el } from '../../base/dom.ts';
import { fmt, setText } from '../../base/text.ts';

/** The pay table, best hands first. */
export function payTable(host: HTMLElement) {
  const rows = HANDS.map(({ name }, value) => {
    const pays = el('b', { class: 'number' });
    const row = el(
      'li',
      { class: value >= HANDS.length - 3 ? 'top' : '' },
      el('span', {}, name),
      pays,
    );
    host.prepend(row);
    return { row, pays };
  });
  return {
    show: (pays: number[], bet: number) =>
      rows.forEach((row, value) => void setText(row.pays, fmt(pays[value] * bet))),
    /** Marks the row that the hand makes ("maybe") or is paid for ("hit"). */
    mark: (kind?: 'maybe' | 'hit', value = -1) =>
      rows.forEach(({ row }, each) => {
        row.classList.toggle('maybe', kind === 'maybe' && each === value);
        row.classList.toggle('hit', kind === 'hit' && each === value);
      }),
  };
}
