import { beforeEach, expect, test, vi } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { cardIndex } from '../base/cards.ts';
import type { Payment } from '../base/task-queue.ts';
import { type Action, BJEngine, type Seat } from './blackjack.ts';

beforeEach(() => {
  vi.useFakeTimers();
});

const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

/** Creates a table with these players; its shoe deals the given cards in this order. */
function open(cards: string, names = ['Ana'], credit = 1000) {
  const purse = Object.fromEntries(names.map(name => [name, credit]));
  const paid: Payment[] = [];
  const table = new BJEngine.Table(
    { id: 'b1', name: 'Masa', minBet: 10, maxBet: 200 },
    {
      rnd: seeded(1),
      async debit({ name }: Seat, amount: number) {
        if (purse[name] < amount) return false;
        purse[name] -= amount;
        return true;
      },
      async credit({ name }: Seat, amount: number, payment: Payment) {
        purse[name] += amount;
        paid.push(payment);
      },
    },
  );
  for (const name of names) table.sit({ uid: name, name });
  const next = cards.split(' ').map(cardIndex).reverse();
  Object.assign(table, { shoe: [...Array(100).fill(0), ...next] });
  table.drainEvents();
  const bet = async (amount: number) => {
    for (const name of names) await table.setBet(name, amount);
    for (const name of names) table.setReady(name);
    await pass(0);
  };
  return { table, purse, paid, bet };
}

test.each([
  ['As 6d', 17, true],
  ['As 6d 9h', 16, false],
  ['As Ad', 12, true],
  ['As Ad 9h Kc', 21, false],
])('the cards %s are worth %i', (cards, total, soft) => {
  expect(BJEngine.value(cards.split(' '))).toEqual({ total, soft });
});

// Order of the cards: player, dealer, player, dealer, then the drawn ones.
test.each<[string, string, number, Action[], number, string[]]>([
  ['a blackjack pays 3 to 2, rounded down', 'As 6d Ks Td 5c', 15, [], 22, ['bj']],
  ['two blackjacks tie', 'As Kd Ks Ad', 10, [], 0, ['push']],
  [
    'a blackjack of the dealer ends the round before anybody plays',
    'Ts Kd Ks Ad',
    10,
    [],
    -10,
    ['lose'],
  ],
  ['the dealer stands on a soft 17', 'Ts 6d 8s Ad', 10, ['stand'], 10, ['win']],
  ['a bust hand loses', 'Ts 6d 6s Td Kc', 10, ['hit'], -10, ['lose']],
  ['21 ends a hand', 'Ts 6d 6s Td 5c 5d', 10, ['hit'], 0, ['push']],
  ['a doubled hand gets one card', '6s 6d 5s Td 9c Kd', 10, ['double'], 20, ['win']],
  [
    'king and ten can be split, and 21 after a split is no blackjack',
    'Ks 7d Ts Td Ac 9c',
    10,
    ['split', 'stand'],
    20,
    ['win', 'win'],
  ],
  ['split aces get one card each', 'As 7d Ad Td 2c 9c', 10, ['split'], 0, ['lose', 'win']],
  [
    'a split hand may be doubled',
    '9s 7d 9d Td 2c Tc Kd',
    10,
    ['split', 'double', 'stand'],
    30,
    ['win', 'win'],
  ],
])('%s', async (_, cards, stake, actions, won, results) => {
  const { table, purse, paid, bet } = open(cards);
  await bet(stake);
  expect(table.view('Ana').dealer.cards[1]).toBeNull();
  expect(table.view('Ana').dealer.bj).toBe(false);
  await pass(900);
  for (const action of actions) expect(await table.act('Ana', action)).toBe(true);
  expect(await table.act('Ana', 'hit')).toBe(false);
  while (table.phase !== 'settle') await pass(100);
  await pass(0);
  expect(table.view('Ana').seats[0]?.hands.map(({ result }) => result)).toEqual(results);
  expect(purse.Ana).toBe(1000 + won);
  expect(paid).toEqual([{ payout: true, staked: expect.any(Number) }]);
});

test('a bet below the minimum is returned, and a player who never bets loses the seat', async () => {
  const { table, purse } = open('2s', ['Ana', 'Dan']);
  for (let round = 0; round < 4; round++) {
    expect(table.seatOf('Dan')).toBe(1);
    await table.setBet('Ana', 5);
    table.setReady('Ana');
    await pass(11_999);
    expect(table.view('Ana').seats[0]).toMatchObject({ bet: 5, ready: false });
    await pass(1);
    expect(table.view('Ana')).toMatchObject({ phase: 'betting', round: 0, timeLeft: 0 });
  }
  expect(table.seatOf('Dan')).toBe(-1);
  expect(table.seatOf('Ana')).toBe(0);
  expect(purse).toEqual({ Ana: 1000, Dan: 1000 });
  await expect(table.setBet('Ana', 201)).rejects.toThrow('Pariul maxim este 200.');
  await expect(table.setBet('Dan', 10)).rejects.toThrow('Nu stai la masă.');
});

test('a changed bet must be confirmed again; after the last confirmation, betting is closed', async () => {
  const { table } = open('Ts 9s 6d 8s 9d Td', ['Ana', 'Dan']);
  await table.setBet('Ana', 10);
  await table.setBet('Dan', 10);
  table.setReady('Ana');
  await table.setBet('Ana', 20);
  table.setReady('Dan');
  await pass(0);
  expect(table.phase).toBe('betting');
  table.setReady('Ana');
  await expect(table.setBet('Ana', 30)).rejects.toThrow('Pariurile s-au închis');
  expect(table.phase).toBe('playing');
});

test('a player without credit to double or split can still play the hand', async () => {
  const { table, purse, bet } = open('8s 6d 8d Td', ['Ana'], 15);
  await bet(10);
  await pass(900);
  await expect(table.act('Ana', 'double')).rejects.toThrow('Credit insuficient pentru dublare.');
  await expect(table.act('Ana', 'split')).rejects.toThrow('Credit insuficient pentru împărțire.');
  expect(table.options('Ana')).toMatchObject({ split: true, bet: 10, value: 16 });
  expect(purse.Ana).toBe(5);
});

test('a player who leaves or runs out of time during a hand stands and is still paid', async () => {
  const { table, purse, bet } = open('Ts 9s 6d 9c 9d Td Kc', ['Ana', 'Dan']);
  await bet(10);
  await pass(900);
  await table.stand('Ana');
  expect(table.view('Dan')).toMatchObject({ turn: { seat: 1, hand: 0 }, timeLeft: 15_000 });
  await pass(15_000);
  expect(table.drainEvents()).toContainEqual({
    t: 'act',
    seat: 1,
    hand: 0,
    a: 'stand',
    auto: true,
  });
  await pass(500 + 800 + 750 + 600);
  expect(purse).toEqual({ Ana: 1010, Dan: 1010 });
  expect(table.seatOf('Ana')).toBe(0);
  await pass(4500);
  expect(table.seatOf('Ana')).toBe(-1);
  expect(table.view('Dan').phase).toBe('betting');
});

test('a delayed action counts neither for the next hand nor for the next round', async () => {
  const { table, purse, bet } = open('8s 6d 8d Td 2c 3c');
  const { turnNo: first } = table.view('Ana');
  await bet(10);
  await pass(900);
  await table.act('Ana', 'split');
  const { turnNo } = table.view('Ana');
  await pass(15_000);
  expect(table.view('Ana').turn).toEqual({ seat: 0, hand: 1 });
  await expect(table.act('Ana', 'double', turnNo)).rejects.toThrow('Timpul a expirat.');
  expect(purse.Ana).toBe(980);
  const { turnNo: last } = table.view('Ana');
  expect(await table.act('Ana', 'double', last)).toBe(true);
  await expect(table.act('Ana', 'hit', last)).rejects.toThrow('Timpul a expirat.');

  while (table.phase !== 'betting') await pass(100);
  await expect(table.setBet('Ana', 50, first)).rejects.toThrow('Pariurile s-au închis');
  expect(await table.setBet('Ana', 50, table.view('Ana').turnNo)).toBe(50);
  table.setReady('Ana', first);
  expect(table.view('Ana').seats[0]?.ready).toBe(false);
});

test('a player who always bets too late keeps the seat; a player who never bets loses it', async () => {
  const { table } = open('Ts 6d 8s Td', ['Ana', 'Dan', 'Eva']);
  for (let round = 0; round < 5; round++) {
    await table.setBet('Ana', 10);
    table.setReady('Ana');
    await pass(0);
    await expect(table.setBet('Dan', 10)).rejects.toThrow('Pariurile s-au închis');
    while (table.phase !== 'betting') await pass(1000);
  }
  expect(table.players.map(({ name }) => name)).toEqual(['Ana', 'Dan']);
});

test('closing the table returns every stake exactly once', async () => {
  const { table, purse, bet } = open('8s 6d 8d Td 2c 3c', ['Ana']);
  await bet(10);
  await pass(900);
  await table.act('Ana', 'split');
  const late = table.act('Ana', 'double');
  await table.close();
  await late;
  await pass(60_000);
  expect(purse.Ana).toBe(1000);
});
