import { beforeEach, expect, test, vi } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { BaccaratEngine } from './baccarat.ts';
import type { BettingPlayer } from './bet-table.ts';

const { bankerDraws, coup, dealMsFor, payout, validBet } = BaccaratEngine;

beforeEach(() => {
  vi.useFakeTimers();
});

const card = (text: string): number =>
  'A23456789TJQK'.indexOf(text[0]) + 13 * 'shdc'.indexOf(text[1]);
/** Deals a round with these cards: two for the player, two for the banker, then third cards. */
const dealt = (cards: string) => {
  const rest = cards.split(' ').map(card);
  return coup(() => rest.shift() as number);
};

test.each([
  ['3s 5d 8h Kc', { win: 'tie', pt: 8, bt: 8, natural: true, order: 'p3s b8h p5d bKc' }],
  ['2s 3d Jh 6c 6s 2h', { win: 'banker', pt: 1, bt: 8, order: 'p2s bJh p3d b6c p6s b2h' }],
  ['2s 3d Jh 6c 5s', { win: 'banker', pt: 0, bt: 6, order: 'p2s bJh p3d b6c p5s' }],
  ['2s 3d Jh 3c 8s', { win: 'tie', pt: 3, bt: 3, natural: false }],
  ['2s 4d Qh Qc 9s', { win: 'banker', pt: 6, bt: 9, bPair: true, order: 'p2s bQh p4d bQc b9s' }],
  ['Ts Kd 3h 4c 5s', { win: 'banker', pt: 5, bt: 7, pPair: false }],
])('%s is dealt by the drawing rules', (cards, expected) => {
  const result = dealt(cards);
  expect({ ...result, order: result.order.join(' ') }).toMatchObject(expected);
  expect(dealMsFor(result)).toBe({ 4: 4200, 5: 5700, 6: 7200 }[result.order.length]);
});

test("the banker draws depending on the player's third card", () => {
  const drawsOn = (banker: number) =>
    [...Array(10).keys()].filter(third => bankerDraws(banker, third)).join('');
  expect([0, 1, 2, 3, 4, 5, 6, 7].map(drawsOn)).toEqual([
    ...Array(3).fill('0123456789'),
    '012345679',
    '234567',
    '4567',
    '67',
    '',
  ]);
  expect([5, 6, 7].map(banker => bankerDraws(banker))).toEqual([true, false, false]);
});

test.each([
  // Payouts of bets on player, banker, tie, player pair and banker pair.
  ['Qs Qd 2h 4c 9s', [20, 0, 0, 120, 0]],
  ['2s 3d 8h Kc', [0, 19, 0, 0, 0]],
  ['4s 4d 8h Kc', [10, 10, 90, 120, 0]],
])('the cards %s pay %j for a stake of 10 on each bet', (cards, expected) => {
  const bets = ['player', 'banker', 'tie', 'pp', 'bp'];
  expect(bets.map(key => payout(key, 10, dealt(cards)))).toEqual(expected);
});

test('payouts are rounded down, and unknown bet names are invalid', () => {
  expect(payout('banker', 1, dealt('2s 3d 8h Kc'))).toBe(1);
  expect(['banker', 'toString', '__proto__', ''].map(validBet)).toEqual([
    true,
    false,
    false,
    false,
  ]);
});

test('200 rounds: all payouts match the cards that the players saw', async () => {
  const rnd = seeded(5);
  const purse: Record<string, number> = { Ana: 100_000, Dan: 100_000 };
  const t = new BaccaratEngine.Table(
    { id: 'c1', name: 'Baccarat', minBet: 10, maxBet: 2000 },
    {
      rnd,
      debit: async ({ name }: BettingPlayer, amount: number) => {
        purse[name] -= amount;
        return true;
      },
      credit: async ({ name }: BettingPlayer, amount: number) => {
        purse[name] += amount;
      },
    },
  );
  for (const name of Object.keys(purse)) t.join({ uid: name, name });

  expect(t.view('').shoe).toBe(416);
  let shoes = 0;
  let coups = 0;
  for (let round = 1; round <= 200; round++) {
    const before = { ...purse };
    const bets = { banker: 10 + Math.floor(rnd() * 50), bp: 5, pp: 0 };
    await t.setBets('Ana', bets);
    await t.setBets('Dan', { player: 15.7, tie: 5 });
    expect(t.view('Ana').result).toBeNull();
    expect(await t.requestSpin('Dan')).toEqual({ waiting: 1 });
    await t.requestSpin('Ana');

    const { phase, result, shoe } = t.view('Dan');
    expect(phase).toBe('dealing');
    if (!result) throw new Error('No cards were dealt');
    const fresh = t.drainEvents().some(event => event.t === 'shuffle');
    if (fresh) shoes++;
    coups = fresh ? 1 : coups + 1;
    expect(shoe).toBeLessThanOrEqual(416 - 4 * coups);
    await expect(t.setBets('Ana', {})).rejects.toThrow('Pariurile s-au închis');

    await vi.advanceTimersByTimeAsync(dealMsFor(result));
    const won = payout('banker', bets.banker, result) + payout('bp', 5, result);
    expect(purse.Ana - before.Ana).toBe(won - bets.banker - 5);
    expect(t.view('Ana')).toMatchObject({ phase: 'result', myWon: won });
    expect(t.view('').winners.some(({ name }) => name === 'Ana')).toBe(won > bets.banker + 5);
    expect(t.view('').history).toHaveLength(Math.min(coups, 72));
    await vi.advanceTimersByTimeAsync(5000);
  }
  // A shoe of eight decks lasts for about 75 rounds.
  expect(shoes).toBe(2);
  expect(t.summary().last).toHaveLength(10);
});
