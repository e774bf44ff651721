import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Game } from '../../../logic/match/game.ts';
import { demoNet } from './demo.ts';

// Test game: the first player to act wins immediately.
const dash: Game<{ winner: number }, object, never> = {
  id: 'dash',
  minSeats: 2,
  newGame: () => ({ winner: -1 }),
  current: () => 0,
  act: (g, seat) => {
    g.winner = seat;
    return { ok: true };
  },
  auto: () => ({ type: 'run' }),
  bot: () => ({ type: 'run' }),
  over: g => (g.winner < 0 ? null : { winner: g.winner }),
  view: () => ({}),
  drain: () => [],
};

const KEY = 'veskora_dash_local';
const player = { name: 'Ana', credit: 1000 };
const settings = {
  dash: {
    tables: [
      { id: 'a', name: 'Sprint', stake: 300, seats: 2 },
      { id: 'b', stake: 5000 },
    ],
  },
};
vi.mock('../../player/profile.ts', () => ({
  VeskProfile: {
    get: () => player,
    settings: () => settings,
    localCredit(amount: number) {
      player.credit += amount;
    },
  },
}));
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

beforeEach(() => {
  vi.useFakeTimers();
  localStorage.clear();
  player.credit = 1000;
});
afterEach(() => {
  vi.useRealTimers();
});

test.each([
  ['{"amount":250}', 1250],
  ['{"amount":0}', 1000],
  ['{', 1000],
])('demo table: after an interrupted game (%s) the credit is %i', (stored, credit) => {
  localStorage.setItem(KEY, stored);
  demoNet('dash', { Game: dash });
  expect(player.credit).toBe(credit);
  expect(localStorage.getItem(KEY)).toBe(null);
});

test('demo table: the stake stays stored until the match is settled', async () => {
  const net = demoNet('dash', { Game: dash });
  const states: { phase: string; ev: { t: string }[] }[] = [];
  net.on('state', state => states.push(state));
  expect(await net.lobby()).toMatchObject({ ok: true, seatedAt: null, enabled: true });
  expect(await net.sit('a', null)).toMatchObject({
    ok: true,
    state: { me: 0, name: 'Sprint · Masa 1' },
  });
  await pass(4000);
  expect(player.credit).toBe(700);
  expect(JSON.parse(localStorage.getItem(KEY) ?? '')).toEqual({ amount: 300 });

  expect(await net.act({ type: 'run' })).toEqual({ ok: true });
  await pass(0);
  expect(player.credit).toBe(1300);
  expect(localStorage.getItem(KEY)).toBe(null);
  expect(states.at(-1)).toMatchObject({ phase: 'result', ev: [{ t: 'end' }] });
});

test.each([
  ['no such table', 'x', { ok: false }],
  [
    'too little credit',
    'b',
    { ok: false, error: 'Ai nevoie de cel puțin 5.000 credite la această masă.' },
  ],
])('demo table: refuses a seat: %s', async (_, id, reply) => {
  expect(await demoNet('dash', { Game: dash }).sit(id, null)).toEqual(reply);
});

test('demo table: leaving a running match loses the stake', async () => {
  const net = demoNet('dash', { Game: dash });
  const left = vi.fn();
  net.on('left', left);
  await net.sit('a', 1);
  await pass(4000);
  await net.leave();
  await pass(0);
  expect(left).toHaveBeenCalledOnce();
  expect(player.credit).toBe(700);
  expect(localStorage.getItem(KEY)).toBe(null);
  expect(await net.act({ type: 'run' })).toEqual({ ok: false, error: 'Nu stai la masă.' });
});
