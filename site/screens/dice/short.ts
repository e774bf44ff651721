/** Short for chips and wins of the dice tables: "1.5K", "2M". */
export function short(amount: number): string {
  const [unit, sign] = amount >= 1e6 ? [1e6, 'M'] : amount >= 1000 ? [1000, 'K'] : [1, ''];
  const many = amount / unit;
  return `${Number.isInteger(many) ? many : many.toFixed(1)}${sign}`;
}
