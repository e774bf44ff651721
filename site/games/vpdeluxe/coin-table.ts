/*
 * Builds the video poker pay table once and returns functions that update it. Calling show
 * rewrites the amounts and highlights a column, reading the bet through staked each time, so a
 * changed bet appears only after the next call.
 */
import { HANDS } from '../../../logic/house/jacks-hands.ts';
import { el, need } from '../../base/dom.ts';
import { fmt, setText } from '../../base/text.ts';
import { markRows, type PayTable } from '../../screens/house/video-poker/pays.ts';

/**
 * The hand paid by royal() must stay last in HANDS.
 */
const ROYAL = HANDS.length - 1;

interface Staked {
  coins: number;
  denom: number;
}

/**
 * Shows the pay table. It has a column for each number of coins; that of the current bet is
 * highlighted.
 */
export function coinTable(counts: number[], royal: () => number, staked: () => Staked): PayTable {
  const most = Math.max(...counts);
  const heading = counts.map(count =>
    el('th', { scope: 'col' }, `${count} ${count === 1 ? 'CREDIT' : 'CREDITE'}`),
  );
  // Puts the last hand on top. Each row keeps its original index as value, which still finds its
  // entry in pays.
  const rows = [...HANDS.keys()].reverse().map(value => {
    const cells = counts.map(() => el('td', { class: 'number' }));
    const name = el('th', { scope: 'row' }, HANDS[value].name);
    return { value, cells, row: el('tr', {}, name, ...cells) };
  });
  need('pays').replaceChildren(
    el('tr', {}, el('th', { scope: 'col' }, 'MÂNA'), ...heading),
    ...rows.map(({ row }) => row),
  );

  return {
    show(pays) {
      const { coins, denom } = staked();
      for (const { value, cells } of rows)
        cells.forEach((cell, column) => {
          const count = counts[column];
          // Both sources are rates for one coin: a rate of 9 with 3 coins of value 5 shows 135.
          const pay = value === ROYAL && count === most ? royal() : pays[value];
          setText(cell, fmt(pay * count * denom));
        });
      for (const line of [heading, ...rows.map(({ cells }) => cells)])
        line.forEach((cell, column) => void cell.classList.toggle('now', counts[column] === coins));
    },
    mark: (kind, value) => markRows(rows, kind, value),
  };
}
