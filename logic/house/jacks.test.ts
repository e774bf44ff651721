import { expect, test } from 'vitest';
import { cardIndex } from '../base/cards.ts';
import { JacksOrBetter } from './jacks.ts';

test.each([
  ['As 2s 3s 4s 5s', 'sflush', 'As 2s 3s 4s 5s'],
  ['Ts Js Qs Ks As', 'royal', 'Ts Js Qs Ks As'],
  ['9s 9h 9d 9c 2s', 'four', '9s 9h 9d 9c'],
  ['9s 9h 9d 2c 2s', 'full', '9s 9h 9d 2c 2s'],
  ['9s 9h 9d 3c 2s', 'three', '9s 9h 9d'],
  ['As 2h 3s 4s 5s', 'straight', 'As 2h 3s 4s 5s'],
  ['Qs Kh Ad 2s 3s', 'nothing', 'Qs Kh'],
  ['Jh Jc 4d 8s 2h', 'jacks', 'Jh Jc'],
  ['Th Tc 4d 8s 2h', 'nothing', 'Th Tc'],
  ['Th Tc 4d 4s 2h', 'two', 'Th Tc 4d 4s'],
  // Holding four cards to a royal flush is better than holding a pair that pays.
  ['Ks Qs Js Ts Kh', 'jacks', 'Ks Qs Js Ts'],
  ['Ks Qs Js Ts 2s', 'flush', 'Ks Qs Js Ts 2s'],
  ['9s Qs Js Ts Th', 'nothing', '9s Qs Js Ts'],
  ['3s 5s 9s Ks Th', 'nothing', '3s 5s 9s Ks'],
  ['Ts Qs Ks 3h 4h', 'nothing', 'Ts Qs Ks'],
  ['8s 9d Tc Jh 3s', 'nothing', '8s 9d Tc Jh'],
  ['2s 3d 4c 5h 9s', 'nothing', '2s 3d 4c 5h'],
  ['Js Qd Kc Ah 3s', 'nothing', 'Js Qd'],
  ['Qh Kh Jd 4c 8s', 'nothing', 'Qh Kh'],
  ['5s 6s 7s 2d Jc', 'nothing', 'Jc'],
  ['5s 6s 7s 2d Tc', 'nothing', '5s 6s 7s'],
  ['3s 3d Js 8c 9h', 'nothing', '3s 3d'],
  ['2s 4d 6c 8h Ts', 'nothing', ''],
])('%s is rated "%s"; recommended cards to hold: %s', (text, id, keep) => {
  const cards = text.split(' ').map(cardIndex);
  const value = JacksOrBetter.evaluate(cards);
  expect(JacksOrBetter.HANDS[value]?.id ?? 'nothing').toBe(id);
  const held = JacksOrBetter.suggestHold(cards);
  const kept = text.split(' ').filter((_, index) => held[index]);
  expect(kept.join(' ')).toBe(keep);
});
