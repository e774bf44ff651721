import { expect, test } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { VeskRules } from '../portal/rules.ts';
import { VeskLogic } from './logic.ts';
import { SLOT_THEMES } from './themes/index.ts';

test.each(Object.values(SLOT_THEMES))('$id pays back 85 to 105 % of the bets', theme => {
  const { spin, ML } = VeskLogic.make({ theme, settings: VeskRules.merge({}), rnd: seeded(1) });
  const counters = { spins: 0, played: 0, loginClaimed: 0, nextBonusAt: 0, bestWin: 0 };
  const [s, p] = [VeskLogic.newSession(), { ...counters, level: 9, credit: 1e9 }];
  let staked = 0;
  let won = 0;
  for (let i = 0; i < 20_000; i++) {
    const { totalBet, credited } = spin(s, p, { lines: ML, bet: 1 });
    staked += totalBet;
    won += credited;
  }
  const share = Math.round((won / staked) * 100);
  const advice = `${theme.id} pays back ${share} %: check the symbols, weights and payouts of its theme`;
  expect(share, advice).toBeGreaterThanOrEqual(85);
  expect(share, advice).toBeLessThanOrEqual(105);
});

test.each(['fructe', 'fruitcrash'])('%s: the level limits the total bet of a spin', id => {
  const settings = VeskRules.merge({});
  const { spin } = VeskLogic.make({ theme: SLOT_THEMES[id], settings, rnd: seeded(1) });
  const counters = { spins: 0, played: 0, loginClaimed: 0, nextBonusAt: 0, bestWin: 0 };
  const spinAt = (level: number) => () =>
    spin(VeskLogic.newSession(), { ...counters, credit: 1000, level }, { lines: 5, bet: 20 });
  // Each spin bets 100 credits in total. The limits at levels 5, 6 and 7 are 45, 100 and 70.
  expect(spinAt(6)()).toMatchObject({ totalBet: 100 });
  for (const level of [5, 7]) {
    expect(spinAt(level)).toThrow(expect.objectContaining({ code: 'bet_cap' }));
  }
});
