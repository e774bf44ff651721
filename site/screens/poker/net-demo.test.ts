import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { VeskRules } from '../../../logic/portal/rules.ts';
import { seeded } from '../../../tests/kit/chance.ts';
import type { PokerState } from './net.ts';
import { demoNet } from './net-demo.ts';

const KEY = 'veskora_pokerro_local';
const player = { name: 'Ana', credit: 0 };
vi.mock('../../player/profile.ts', () => ({
  VeskProfile: {
    get: () => player,
    settings: () => VeskRules.merge(),
    localCredit(amount: number) {
      player.credit += amount;
    },
  },
}));

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(Math, 'random').mockImplementation(seeded(2));
  localStorage.clear();
  player.credit = 1500;
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const LIMITS = 'Suma trebuie să fie între 200 și 1000.';
const MOST = 'Poți avea cel mult 1000 jetoane la această masă.';

test.each([
  ['nowhere', 500, 'Masa nu există.'],
  ['r1', 199, LIMITS],
  ['r1', 1001, LIMITS],
  ['r1', 500.5, LIMITS],
  ['r1', Number.NaN, LIMITS],
  ['r2', 1501, 'Credit insuficient.'],
])('table %s refuses a buy-in of %s chips', async (id, buyIn, error) => {
  expect(await demoNet('pokerro').sit(id, null, buyIn)).toEqual({ ok: false, error });
  expect(player.credit).toBe(1500);
});

test('chips are paid from the credit, and return to it when the player leaves', async () => {
  const net = demoNet('pokerro');
  const states: PokerState[] = [];
  const left = vi.fn();
  net.on('state', state => states.push(state));
  net.on('left', left);
  expect(await net.sit('r1', 4, 900)).toMatchObject({
    ok: true,
    credit: 600,
    state: { you: 4, players: 6, variant: 'holdem' },
  });
  expect(await net.sit('r1', 3, 200)).toEqual({ ok: false, error: 'Stai deja la această masă.' });
  expect(await net.rebuy(101)).toEqual({ ok: false, error: MOST });
  expect(await net.rebuy(0.5)).toEqual({ ok: false, error: MOST });
  expect(await net.rebuy(100)).toEqual({ ok: true, credit: 500 });

  await vi.advanceTimersByTimeAsync(1200);
  expect(states.flatMap(({ ev }) => ev)).toContainEqual(expect.objectContaining({ t: 'hand' }));
  for (let i = 0; i < 400 && !states.at(-1)?.opts; i++) await vi.advanceTimersByTimeAsync(50);
  net.act('allin');
  await vi.advanceTimersByTimeAsync(0);
  expect(states.at(-1)?.seats[4]).toMatchObject({ chips: 0, bet: 1000, allin: true });
  // If the page were closed now, the player would get back all chips in this hand, but only once.
  expect(localStorage.getItem(KEY)).toBe('{"chips":1000}');

  // The player has agreed to lose an earlier hand only.
  const { id, handNo } = states.at(-1)!;
  expect(await net.leave({ id, round: handNo - 1 })).toEqual({ ok: true, begun: true });
  expect(await net.leave({ id, round: handNo })).toEqual({ ok: true, left: false });
  await vi.advanceTimersByTimeAsync(120_000);
  const [{ chips, credit }] = left.mock.calls[0];
  expect([credit, localStorage.getItem(KEY)]).toEqual([500 + chips, null]);
  expect(await net.lobby()).toMatchObject({ seatedAt: null, tables: [{ players: 0 }, {}, {}] });
});

test('chips left on the table when the page was closed are refunded once', () => {
  localStorage.setItem(KEY, '{"chips":730}');
  demoNet('pokerro');
  demoNet('pokerro');
  expect(player.credit).toBe(2230);
});
