import { expect, test } from 'vitest';
import { discardRow } from './discard-row.ts';

test('rummy: the discards of a whole match fit in their row', () => {
  document.body.innerHTML = '<div id="rRow"></div>';
  const row = discardRow({ looks: () => ({ name: '' }), marked() {}, take() {} });
  row.show(
    Array.from({ length: 77 }, (_, tile) => tile),
    false,
  );
  const ends = [...document.querySelectorAll<HTMLElement>('#rRow > button')].map(
    ({ style }) =>
      Number.parseFloat(style.translate) + Number.parseFloat(style.getPropertyValue('--w')),
  );
  expect(ends).toHaveLength(77);
  expect(Math.max(...ends)).toBeLessThanOrEqual(1240.01);
});
