/*
 * Checks how hands are rated, which cards the player is told to hold and which cards are marked as
 * the winning ones. Hands are written as text; `cards` turns the text into card indices, and
 * `held` turns a mask back into text, so that a failed row shows readable cards.
 */
import { expect, test } from 'vitest';
import { cardIndex } from '../base/cards.ts';
import { DeucesWild } from './deuces.ts';

const cards = (text: string) => text.split(' ').map(cardIndex);
const held = (text: string, mask: boolean[]) =>
  text
    .split(' ')
    .filter((_, index) => mask[index])
    .join(' ');

// Each row gives the hand, its expected rating and the cards to hold. `9s 9d 4c 4h 7s` is rated
// nothing, and of its two pairs the lower one is held.
test.each([
  ['Ts Js Qs Ks As', 'nroyal', 'Ts Js Qs Ks As'],
  ['2h Js Qs Ks As', 'wroyal', '2h Js Qs Ks As'],
  ['2s 2h 2d 2c As', 'deuces', '2s 2h 2d 2c As'],
  ['2h 2d 2s Ks Kd', 'five', '2h 2d 2s Ks Kd'],
  ['2h 2d 2s Ks Qs', 'wroyal', '2h 2d 2s Ks Qs'],
  ['2h 2d 2s 5s 9d', 'four', '2h 2d 2s'],
  ['2h 2d 2s 5s 6s', 'sflush', '2h 2d 2s'],
  ['2h Kd Kc 9s 9d', 'full', '2h Kd Kc 9s 9d'],
  ['9s 9d 9c 4h 4d', 'full', '9s 9d 9c 4h 4d'],
  ['9s 9d 4c 4h 7s', 'nothing', '4c 4h'],
  ['Ah 2c 3d 4s 5h', 'straight', 'Ah 2c 3d 4s 5h'],
  ['Kh 2c 3d 4s Ah', 'nothing', '2c Kh Ah'],
  // Two wild twos make three of a kind with any other card.
  ['2h 2c 3d 8s Jh', 'three', '2h 2c'],
  ['2h 2c 7s 6s Kd', 'three', '2h 2c 7s 6s'],
  ['2h 2c 6s 5s Kd', 'three', '2h 2c'],
  ['2h 2c As 3s 7h', 'three', '2h 2c As 3s'],
  ['2h 2c Ks Ts 7h', 'three', '2h 2c Ks Ts'],
  ['2h 2c Ks Kd 7h', 'four', '2h 2c Ks Kd'],
  // One wild two.
  ['2h Ks Qs Ts 9d', 'straight', '2h Ks Qs Ts'],
  ['2h 9s 9d Ts Jd', 'three', '2h 9s 9d'],
  ['2h 5s 6s 8s Kd', 'nothing', '2h 5s 6s 8s'],
  ['2h 5s 9d Ks Qs', 'nothing', '2h Ks Qs'],
  ['2h 5s 9d Kc Qs', 'nothing', '2h'],
  // No wild two.
  ['Ks Qs Js Ts 5d', 'nothing', 'Ks Qs Js Ts'],
  ['Ks Qs Js Ts 9s', 'sflush', 'Ks Qs Js Ts 9s'],
  ['Ks Qs Js Ts 4s', 'flush', 'Ks Qs Js Ts'],
  ['5s 6s 8s 9s 9d', 'nothing', '5s 6s 8s 9s'],
  ['4s 7s 9s Ks Kd', 'nothing', 'Ks Kd'],
  ['4s 7s 9s Ks Qd', 'nothing', '4s 7s 9s Ks'],
  ['5s 6d 8c 9h Ks', 'nothing', '5s 6d 8c 9h'],
  ['Ts 6d Ks As 3h', 'nothing', 'Ts Ks As'],
  ['4s 6d 9c Jh Ks', 'nothing', ''],
])('%s is rated "%s"; recommended cards to hold: %s', (text, id, keep) => {
  const value = DeucesWild.evaluate(cards(text));
  // `evaluate` returns -1 for a hand that doesn't pay, and `HANDS` has no entry there.
  expect(DeucesWild.HANDS[value]?.id ?? 'nothing').toBe(id);
  const kept = held(text, DeucesWild.suggestHold(cards(text)));
  // Sorted, because some rows name the cards in another order than the hand does.
  expect(kept.split(' ').sort()).toEqual(keep.split(' ').sort());
});

test('three and four of a kind: marks the matching cards and the wild twos', () => {
  const mask = (text: string) =>
    held(text, DeucesWild.winMask(cards(text), DeucesWild.evaluate(cards(text))));
  // Three of a kind could use any of the other cards; the highest one, the jack, is marked.
  expect(mask('2h 2c 3d 8s Jh')).toBe('2h 2c Jh');
  expect(mask('2h 8d 8s Jh 8c')).toBe('2h 8d 8s 8c');
  expect(mask('9s 9d 4c 4h 7s')).toBe('');
});
