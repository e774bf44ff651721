/*
 * Tests how coinChoice combines the stored bet with the limit set by the player's level. Stored
 * values are read when the choice is created, so each test writes them first.
 */
import { beforeEach, expect, test } from 'vitest';
import { prof } from '../../player/player.ts';
import { coinChoice } from './coins.ts';

const choice = () => coinChoice([1, 2, 3, 4, 5], [1, 2, 5, 10, 20, 50]);

beforeEach(() => localStorage.clear());

test('video poker: lowers a stored bet that the level no longer allows', () => {
  prof.level = 1; // allows bets up to 9
  localStorage.setItem('veskora_vpd_coins', '5');
  localStorage.setItem('veskora_vpd_denom', '2');
  const stake = choice();
  // Five coins of 2 make 10, above 9, so one coin is dropped.
  expect([stake.coins, stake.denom, stake.chosen]).toEqual([4, 2, 8]);
  expect(stake.allowed()).toEqual([1, 2, 5]);
  stake.nextDenom();
  // Two coins of 5 would exceed 9.
  expect([stake.coins, stake.denom]).toEqual([1, 5]);
  expect(stake.next(1)).toBeUndefined();
});

test('video poker: a higher coin value lowers the number of coins, a lower one leaves it unchanged', () => {
  prof.level = 6; // allows bets up to 100
  localStorage.setItem('veskora_vpd_denom', '20');
  const stake = choice();
  // No number of coins is stored, so the largest applies; 5 coins of 20 reach exactly 100, which
  // still fits.
  expect([stake.coins, stake.denom, stake.next(1)]).toEqual([5, 20, undefined]);
  stake.nextDenom();
  expect([stake.coins, stake.denom]).toEqual([2, 50]);
  stake.nextDenom();
  expect([stake.coins, stake.denom]).toEqual([2, 1]);
  expect(localStorage.getItem('veskora_vpd_coins')).toBe('2');
});
