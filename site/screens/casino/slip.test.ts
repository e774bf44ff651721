import { beforeEach, expect, test, vi } from 'vitest';
import type { BetMap } from '../../../logic/casino/bet-table.ts';
import { BetSlip } from './slip.ts';

beforeEach(() => void vi.useFakeTimers());
const pause = () => vi.advanceTimersByTimeAsync(1000);

test('bets: chips placed quickly are sent together, but not while they are below the minimum', async () => {
  const sent: BetMap[] = [];
  const slip = new BetSlip({
    async send(bets) {
      sent.push(bets);
      return { ok: true };
    },
    acceptedBets: () => ({}),
    onRefused() {},
    changed() {},
  });
  slip.minBet = 100;
  slip.sync({}, 1);

  slip.add([['n:1', 50]]);
  await pause();
  slip.sync({}, 1);
  expect([slip.map, slip.isBelowMinimum]).toEqual([{ 'n:1': 50 }, true]);
  slip.add([['n:2', 25]]);
  slip.add([['n:3', 25]]);
  await pause();
  expect(sent).toEqual([{}, { 'n:1': 50, 'n:2': 25, 'n:3': 25 }]);

  // Without this chip the bets are below the minimum, so the table has to refund the others, too.
  slip.undo();
  await pause();
  slip.sync({}, 1);
  expect(sent.at(-1)).toEqual({});
  expect(slip.total).toBe(75);
  // The player has bet in another tab meanwhile.
  slip.sync({ red: 500 }, 1);
  expect(slip.map).toEqual({ red: 500 });
});

test("bets: chips of a finished round are removed and don't affect the next one", async () => {
  const answers: ((reply: { ok: boolean }) => void)[] = [];
  const send = vi.fn(() => new Promise<{ ok: boolean }>(answer => answers.push(answer)));
  const refused = vi.fn();
  const slip = new BetSlip({
    send,
    acceptedBets: () => ({ odd: 5 }),
    onRefused: refused,
    changed() {},
  });
  slip.sync({}, 1);
  slip.add([['red', 10]]);
  // The connection stalled, and the next round arrives before the chip has been sent.
  slip.sync({}, 2);
  expect([slip.map, slip.canUndo]).toEqual([{}, false]);
  slip.add([['n:7', 20]]);
  answers[0]({ ok: false });
  await pause();
  expect(send.mock.calls).toEqual([
    [{ red: 10 }, 1],
    [{ 'n:7': 20 }, 2],
  ]);
  expect(refused).toHaveBeenCalledOnce();

  // After a refusal in the same round, the bets that the table accepted earlier return, and `flush`
  // reports the failure.
  const asked = slip.flush();
  answers[1]({ ok: false });
  expect(await asked).toBe(false);
  expect(slip.map).toEqual({ odd: 5 });
  expect(await slip.flush()).toBe(true);
});

test('bets: while newer chips are pending, neither a refusal nor an older state removes them', async () => {
  const answers: ((reply: { ok: boolean }) => void)[] = [];
  const send = vi.fn((_: BetMap) => new Promise<{ ok: boolean }>(answer => answers.push(answer)));
  const refused = vi.fn();
  const slip = new BetSlip({ send, acceptedBets: () => ({}), onRefused: refused, changed() {} });
  slip.sync({}, 1);
  slip.add([['red', 5]]);
  await pause();
  slip.add([['red', 5]]);
  answers[0]({ ok: false });
  await pause();
  slip.sync({ red: 5 }, 1);
  expect(slip.map).toEqual({ red: 10 });

  // The player asks for the start of the round and adds another chip before the table has replied.
  const asked = slip.flush();
  slip.add([['odd', 5]]);
  answers[1]({ ok: true });
  await vi.advanceTimersByTimeAsync(0);
  answers[2]({ ok: true });
  expect(await asked).toBe(true);
  expect(send.mock.calls.map(([bets]) => bets)).toEqual([
    { red: 5 },
    { red: 10 },
    { red: 10, odd: 5 },
  ]);
  expect(refused).not.toHaveBeenCalled();
});
