import { expect, test } from 'vitest';
import { VeskRules } from './rules.ts';

const { DEFAULTS, merge, maxBet, progress, recordSpin } = VeskRules;

const player = (more = {}) => ({ credit: 1000, level: 1, spins: 0, played: 0, ...more });

test.each([
  ['nothing', undefined],
  ['null', null],
  ['a number', 7],
  ['a list', [1]],
])('merging %s returns an independent copy of the defaults', (_, saved) => {
  const settings = merge(saved);
  expect(settings).toEqual(DEFAULTS);
  settings.timedBonus.amount = 1;
  settings.poker.tables.length = 0;
  expect(merge(saved)).toEqual(DEFAULTS);
  expect(DEFAULTS.poker.tables).toHaveLength(3);
});

test('saved sections are merged one level deep, and lists are replaced as a whole', () => {
  const settings = merge({
    timedBonus: { amount: 250 },
    poker: { tables: [] },
    levels: DEFAULTS.levels.slice(0, 3),
    unlockAll: null,
    startCredit: 0,
    extra: { a: 1 },
  });
  expect(settings.timedBonus).toEqual({ ...DEFAULTS.timedBonus, amount: 250 });
  expect(settings.poker).toEqual({ ...DEFAULTS.poker, tables: [] });
  expect(maxBet(settings, 9)).toBe(27);
  expect(settings.unlockAll).toBe(true);
  expect(settings.startCredit).toBe(0);
  expect(settings.extra).toEqual({ a: 1 });
});

test('a saved "__proto__" does not change other objects', () => {
  const settings = merge(JSON.parse('{"__proto__":{"rich":1},"promo":{"__proto__":{"rich":1}}}'));
  expect({}).not.toHaveProperty('rich');
  expect(settings.promo).not.toHaveProperty('rich');
});

test.each([
  [0, 9],
  [1, 9],
  [6, 100],
  [7, 70],
  [12, 150],
])('the maximum bet at level %i is %i', (level, stake) => {
  expect(maxBet(merge(), level)).toBe(stake);
});

test('the slower of the two counters determines the progress', () => {
  expect(progress(merge(), player({ spins: 25, played: 450 })).ratio).toBe(0.5);
  expect(progress(merge(), player({ level: 9 })).ratio).toBe(1);
});

test('a player with enough rounds and stakes reaches the next level and gets the bonus', () => {
  const p = player({ spins: 49, played: 440 });
  expect(recordSpin(merge(), p, 9)).toBeNull(); // 449 staked, 450 needed
  expect(recordSpin(merge(), p, 9)).toEqual({ level: 2, bonus: 200 });
  expect(p).toEqual({ credit: 1200, level: 2, spins: 0, played: 0 });

  const top = player({ level: 9, spins: 500, played: 1e6 });
  expect(recordSpin(merge(), top, 150)).toBeNull();
  expect(top).toEqual({ credit: 1000, level: 9, spins: 501, played: 1000150 });
});
