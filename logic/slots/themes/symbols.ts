import type { SlotSymbol } from '../theme.ts';

type Role = Pick<SlotSymbol, 'wild' | 'scatter' | 'jackpot' | 'linePays'>;

/** The weight of a symbol, then its payouts for 2, 3, 4 and 5 equal ones; 0 for no payout. */
type Row = [weight: number, pays: [number, number, number, number], role?: Role];

const NOTHING: Row[1] = [0, 0, 0, 0];

export function symbol(id: string, name: string, ...[weight, pays, role]: Row): SlotSymbol {
  const paying = pays.flatMap((pay, i) => (pay ? [[i + 2, pay]] : []));
  return { id, name, weight, pays: Object.fromEntries(paying), ...role };
}

/**
 * Creates a pay table for several games. Each game passes the names of its symbols in the order of
 * the rows.
 */
const table = (rows: Row[]) => (names: Record<string, string>) =>
  Object.entries(names).map(([id, name], i) => symbol(id, name, ...rows[i]));

export const common = table([
  [2, [5, 60, 300, 1000], { wild: true }],
  [2.2, [0, 2, 20, 200], { scatter: true }],
  [6, [0, 30, 125, 500]],
  [8, [0, 18, 75, 300]],
  [13, [0, 12, 36, 125]],
  [13, [0, 12, 36, 125]],
  [20, [0, 7, 20, 70]],
  [20, [0, 7, 20, 70]],
]);

export const roman = table([
  [2.5, [5, 53, 263, 1050], { wild: true }],
  [2.4, [0, 3, 15, 100], { scatter: true }],
  [6, [0, 26, 105, 420]],
  [9, [0, 16, 63, 210]],
  [11, [0, 13, 47, 158]],
  [15, [0, 8, 26, 105]],
  [17, [0, 6, 21, 84]],
  [19, [0, 5, 16, 63]],
]);

export const farm = table([
  [1.8, NOTHING, { wild: true }],
  [1.7, [0, 2, 10, 50], { scatter: true }],
  [5.8, NOTHING, { jackpot: true }],
  [4, [0, 37, 147, 588]],
  [6, [0, 22, 88, 294]],
  [7, [0, 18, 59, 220]],
  [9, [0, 12, 37, 147]],
  [12, [0, 7, 22, 88]],
  [12, [0, 7, 22, 88]],
  [14, [3, 6, 18, 74]],
]);
