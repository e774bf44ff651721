import { expect, test } from 'vitest';
import { bareIds } from './bare-ids.ts';

test.each([
  ['#modal { top: 0 }', ['modal']],
  ['/* a > b */ .panel, :is(#lobby, #info) > .panel { top: 0 }', ['lobby', 'info']],
  ['@media (width < 9px) { #modal:not([hidden]) .title { top: 0 } }', ['modal']],
  [':where(#stage) > #modal, .bar :is(#a, #b), #ad.banner { color: #fff; & #c { top: 0 } }', []],
])('finds the ids with which selectors begin: %s', (css, ids) => {
  expect(bareIds(css)).toEqual(ids);
});
