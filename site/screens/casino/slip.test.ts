import { beforeEach, expect, test, vi } from 'vitest';
import type { BetMap } from '../../../logic/casino/bet-table.ts';
import { BetSlip } from './slip.ts';

beforeEach(() => void vi.useFakeTimers());

test('quick chips go to the table together, and less than it takes waits with the player', async () => {
  const sent: BetMap[] = [];
  const slip = new BetSlip({
    async send(bets) {
      sent.push(bets);
      return { ok: true };
    },
    refused() {},
    changed() {},
  });
  slip.least = 100;
  const pause = () => vi.advanceTimersByTimeAsync(1000);

  slip.add([['n:1', 50]]);
  await pause();
  slip.sync({});
  expect([slip.map, slip.short]).toEqual([{ 'n:1': 50 }, true]);
  slip.add([['n:2', 25]]);
  slip.add([['n:3', 25]]);
  await pause();
  expect(sent).toEqual([{}, { 'n:1': 50, 'n:2': 25, 'n:3': 25 }]);

  // A chip taken back leaves too little: the table gives the rest back, too.
  slip.undo();
  await pause();
  slip.sync({});
  expect(sent.at(-1)).toEqual({});
  expect(slip.total).toBe(75);
  // The player's other page has bet meanwhile.
  slip.sync({ red: 500 });
  expect(slip.map).toEqual({ red: 500 });
});
