import { beforeEach, expect, test, vi } from 'vitest';
import { scripted, seeded } from '../../tests/kit/chance.ts';
import type { Payment } from '../base/task-queue.ts';
import type { BettingPlayer } from './bet-table.ts';
import { type RouletteConfig, RouletteEngine } from './roulette.ts';

const { betInfo, WHEEL, WHEEL_US } = RouletteEngine;

beforeEach(() => {
  vi.useFakeTimers();
});

/** Creates a table. `purse` is the credit of each player, `draws` are the winning numbers. */
function table(
  purse: Record<string, number>,
  draws: number[] = [],
  cfg: Partial<RouletteConfig> = {},
) {
  const wheel = cfg.variant === 'us' ? WHEEL_US : WHEEL;
  const payments: [string, number, Payment][] = [];
  const hooks = {
    rnd: scripted(...draws.map(n => (wheel.indexOf(n) + 0.5) / wheel.length)),
    debit: async ({ name }: BettingPlayer, amount: number) => {
      if (purse[name] < amount) return false;
      purse[name] -= amount;
      return true;
    },
    credit: async ({ name }: BettingPlayer, amount: number, payment: Payment) => {
      purse[name] += amount;
      payments.push([name, amount, payment]);
    },
  };
  const limits = { id: 'r1', name: 'Ruletă', minBet: 5, maxBet: 1000 };
  const t = new RouletteEngine.Table({ ...limits, ...cfg }, hooks);
  for (const name of Object.keys(purse)) t.join({ uid: name, name });
  return { t, payments };
}

test.each([
  ['n:0', [0], 35],
  ['sp:3-2', [2, 3], 17],
  ['sp:0-3', [0, 3], 17],
  ['sp:3-4', null, 0],
  ['sp:1-5', null, 0],
  ['tr:3-0-2', [0, 2, 3], 11],
  ['st:34', [34, 35, 36], 11],
  ['st:2', null, 0],
  ['co:5-1-4-2', [1, 2, 4, 5], 8],
  ['co:3-4-6-7', null, 0],
  ['li:31', [31, 32, 33, 34, 35, 36], 5],
  ['cl:1', [1, 4, 7, 10, 13, 16, 19, 22, 25, 28, 31, 34], 2],
  ['n:37', null, 0],
  ['n:01', null, 0],
  ['constructor', null, 0],
  ['__proto__', null, 0],
])('on the European wheel %s covers %j', (key, nums, pay) => {
  expect(betInfo(key)).toEqual(nums && { nums, pay });
});

test.each([
  ['n:37', true],
  ['sp:37-2', true],
  ['sp:2-37', false],
  ['sp:0-3', false],
  ['tr:0-2-3', false],
  ['fb:0', true],
  ['sp:3-2', true],
])('the American wheel accepts the bet %s: %s', (key, valid) => {
  expect(betInfo(key, true) !== null).toBe(valid);
});

test('every bet has the same average payout', () => {
  // For 37 credits bet, 36 are returned on average, whatever the bet.
  for (const key of ['n:7', 'sp:8-11', 'tr:0-1-2', 'st:4', 'co:8-9-11-12', 'li:4', 'dz:2', 'red']) {
    const info = betInfo(key);
    expect(info && info.nums.length * (info.pay + 1)).toBe(36);
  }
});

test('a round: the number stays secret until betting closes, then every bet is paid once', async () => {
  const purse = { Ana: 100, Dan: 100 };
  const { t, payments } = table(purse, [17]);
  await t.setBets('Ana', { 'n:17': 50, red: 0 });
  await t.setBets('Ana', { 'n:17': 20.9, black: '10' });
  await t.setBets('Dan', { red: 10 });
  expect(purse).toEqual({ Ana: 70, Dan: 90 });

  await vi.advanceTimersByTimeAsync(20_000);
  expect(t.view('Ana')).toMatchObject({ phase: 'spinning', betsOpen: true, result: null });
  await t.setBets('Dan', { red: 5, dz: 0, 'dz:2': 5 });

  await vi.advanceTimersByTimeAsync(4000);
  expect(t.view('Dan').result).toEqual({ n: 17, color: 'black' });
  await expect(t.setBets('Dan', {})).rejects.toThrow('Pariurile s-au închis pentru această rundă.');

  await vi.advanceTimersByTimeAsync(4000);
  expect(purse).toEqual({ Ana: 70 + 720 + 20, Dan: 90 + 15 });
  expect(payments.at(-1)).toEqual(['Dan', 15, { payout: true, staked: 10 }]);
  expect(t.view('Ana')).toMatchObject({
    phase: 'result',
    myBets: {},
    myLast: { 'n:17': 20, black: 10 },
    winners: [
      { name: 'Ana', won: 740 },
      { name: 'Dan', won: 15 },
    ],
  });
  await vi.advanceTimersByTimeAsync(5000);
  expect(t.view('Ana')).toMatchObject({ phase: 'betting', result: null, history: [17] });
});

test.each([
  [{ red: 3 }, 'Pariul minim pe rundă este 5.'],
  [{ red: 600, black: 500 }, 'Pariul maxim pe rundă este 1000.'],
  [{ red: 500 }, 'Credit insuficient.'],
  [{ 'x:1': 5 }, 'Pariu invalid.'],
  [{ toString: 5 }, 'Pariu invalid.'],
  [{ red: Number.POSITIVE_INFINITY }, 'Pariu invalid.'],
])('the bets %j are rejected and the previous ones kept', async (bets, sentence) => {
  const purse = { Ana: 100 };
  const { t } = table(purse);
  await t.setBets('Ana', { odd: 10 });
  await expect(t.setBets('Ana', bets)).rejects.toThrow(sentence);
  expect([purse.Ana, t.view('Ana').myBets]).toEqual([90, { odd: 10 }]);
});

test('the ball starts early when all players with bets are ready', async () => {
  const { t } = table({ Ana: 100, Dan: 100, Eva: 100 }, [0]);
  await t.setBets('Ana', { red: 10 });
  await t.setBets('Dan', { red: 10 });
  expect(await t.requestSpin('Ana')).toEqual({ waiting: 1 });
  await expect(t.requestSpin('Eva')).rejects.toThrow('Pune întâi un pariu.');
  expect(await t.requestSpin('Dan')).toEqual({ waiting: 0 });
  expect(t.view('Eva')).toMatchObject({ betsOpen: false, result: { n: 0, color: 'green' } });
});

test('delayed bets count until betting closes, but not for the next round', async () => {
  const purse = { Ana: 100 };
  const { t } = table(purse, [7], { lateMs: 4000 });
  const { turnNo } = t.view('Ana');
  await t.setBets('Ana', { 'n:8': 10 }, turnNo);
  await vi.advanceTimersByTimeAsync(20_000);
  expect(t.phase).toBe('spinning');
  await t.setBets('Ana', { 'n:8': 20 }, turnNo);
  while (t.phase !== 'betting') await vi.advanceTimersByTimeAsync(100);
  await expect(t.setBets('Ana', { 'n:8': 30 }, turnNo)).rejects.toThrow('Pariurile s-au închis');
  expect(purse.Ana).toBe(80);
  expect(await t.setBets('Ana', { 'n:8': 30 }, t.view('Ana').turnNo)).toBe(30);
  await expect(t.requestSpin('Ana', turnNo)).rejects.toThrow('Pariurile s-au închis');
});

test('a leaving player gets open bets back; after betting has closed, they are still paid out', async () => {
  const purse = { Ana: 100, Dan: 100 };
  const { t } = table(purse, [1]);
  await t.setBets('Ana', { red: 10 });
  await t.setBets('Dan', { red: 10 });
  await vi.advanceTimersByTimeAsync(22_000);
  await t.leave('Ana');
  expect([purse.Ana, t.players.has('Ana')]).toEqual([100, false]);
  await vi.advanceTimersByTimeAsync(2000);
  await t.leave('Dan');
  await vi.advanceTimersByTimeAsync(4000);
  expect([purse.Dan, t.players.has('Dan')]).toEqual([110, true]);
  await vi.advanceTimersByTimeAsync(5000);
  expect(t.summary()).toMatchObject({ players: 0, running: false, last: [1] });
});

test('a player who never bets is removed after 20 rounds', async () => {
  const { t } = table({ Ana: 100 }, new Array(20).fill(5));
  await vi.advanceTimersByTimeAsync(20 * 33_000 - 1);
  expect(t.players.size).toBe(1);
  await vi.advanceTimersByTimeAsync(1);
  expect(t.players.size).toBe(0);
});

test('a player who always bets too late keeps the seat', async () => {
  const { t } = table({ Ana: 100, Dan: 100 }, new Array(20).fill(5));
  for (let round = 0; round < 20; round++) {
    await vi.advanceTimersByTimeAsync(24_000);
    await expect(t.setBets('Ana', { red: 10 })).rejects.toThrow('Pariurile s-au închis');
    await vi.advanceTimersByTimeAsync(9000);
  }
  expect([...t.players.keys()]).toEqual(['Ana']);
});

test('closing the table at any time neither loses nor duplicates credit', async () => {
  const rnd = seeded(4);
  for (let ms = 0; ms < 33_000; ms += 1500) {
    const purse: Record<string, number> = { Ana: 1000, Dan: 1000 };
    const { t, payments } = table(purse, [17, 17]);
    void t.setBets('Ana', { red: 100 }).catch(() => {});
    await t.setBets('Dan', { red: 100 });
    await vi.advanceTimersByTimeAsync(ms);
    const change = t.setBets('Ana', { red: 10 + Math.floor(rnd() * 300) }).catch(() => {});
    await Promise.all([t.close(), change]);
    await vi.advanceTimersByTimeAsync(60_000);
    const lost = payments.filter(([, , payment]) => 'payout' in payment).length * 100;
    expect(purse.Ana + purse.Dan).toBe(2000 - lost);
  }
});

test('a failed payment affects neither the other players nor the table', async () => {
  const noted = vi.spyOn(console, 'error').mockImplementation(() => {});
  const paid: string[] = [];
  const t = new RouletteEngine.Table(
    { id: 'r1', name: 'Ruletă', minBet: 5, maxBet: 1000 },
    {
      credit: async ({ name }: BettingPlayer) => {
        if (name === 'Ana') throw new Error('The account cannot be reached');
        paid.push(name);
      },
    },
  );
  for (const name of ['Ana', 'Dan']) {
    t.join({ uid: name, name });
    await t.setBets(name, { red: 10 });
  }
  await vi.advanceTimersByTimeAsync(33_000);
  expect([paid, t.phase]).toEqual([['Dan'], 'betting']);
  expect(noted).toHaveBeenCalledTimes(1);
  noted.mockRestore();
});

test('the round ends on time even if the system clock is set back', async () => {
  const { t } = table({ ana: 100 }, [7]);
  await vi.advanceTimersByTimeAsync(23_000);
  vi.setSystemTime(Date.now() - 3_600_000);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(t.history).toEqual([7]);
});
