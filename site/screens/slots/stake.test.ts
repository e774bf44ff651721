import { beforeAll, expect, test, vi } from 'vitest';
import { SLOT_THEMES } from '../../../logic/slots/themes/index.ts';
import { scope } from '../../base/scope.ts';
import { VeskProfile } from '../../player/profile.ts';

type Modules = typeof import('./config.ts') &
  typeof import('./stake.ts') &
  typeof import('./state.ts');
let slot: Modules;

beforeAll(async () => {
  scope.VESK_THEME = SLOT_THEMES.dacii;
  slot = {
    ...(await import('./config.ts')),
    ...(await import('./stake.ts')),
    ...(await import('./state.ts')),
  };
});

test.each([
  ['default bets', [1, 2, 5], undefined, 9, { lines: 9, bet: 1 }],
  ['a lowest bet of 2 needs fewer lines', [2, 5], undefined, 9, { lines: 4, bet: 2 }],
  ['the last bet is still offered', [2, 5], 5, 90, { lines: 9, bet: 5 }],
  ['the last bet is no longer offered', [2, 5], 3, 90, { lines: 9, bet: 2 }],
])(
  'slot machine: the first stake is one that the server accepts: %s',
  (_, bets, last, cap, stake) => {
    vi.spyOn(VeskProfile, 'maxBet').mockReturnValue(cap);
    Object.assign(slot.config, { bets });
    Object.assign(slot.player, { dacii_lines: undefined, dacii_bet: last });
    slot.restoreStake();
    expect(slot.S).toMatchObject(stake);
  },
);
