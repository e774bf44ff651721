/*
 * Plays whole matches through the inactivity watch on a fake clock, checking both when the seat is
 * given up and how long the explanation stays visible.
 */
import { expect, test, vi } from 'vitest';
import { inactivityWatch } from './inactivity.ts';
import type { BingoState } from './types.ts';

test('bingo: a player loses the seat after five matches without input, and is told why', async () => {
  vi.useFakeTimers();
  document.body.innerHTML = '<p id="toast" hidden></p>';
  const said = document.getElementById('toast')!;
  const leave = vi.fn(async () => true);
  const look = inactivityWatch();
  let round = 0;
  const play = (matches: number) => {
    for (let i = 0; i < matches; i++) {
      round++;
      // The repeated playing state has the same round, so the match must be counted once.
      for (const phase of ['playing', 'playing', 'result', 'waiting']) {
        look({ me: 0, phase, round } as BingoState, leave);
      }
    }
  };
  play(4);
  // Resets the count, so eight matches in total never reach five in a row.
  dispatchEvent(new Event('pointermove'));
  play(4);
  expect(leave).not.toHaveBeenCalled();
  leave.mockResolvedValueOnce(false); // the next match has already begun
  play(1);
  // Lets the awaited answer of leave arrive before the checks.
  await vi.advanceTimersByTimeAsync(0);
  expect(leave).toHaveBeenCalledOnce();
  expect(said.hidden).toBe(true);
  // The refused attempt also reset the count, so five more matches are needed.
  play(5);
  await vi.advanceTimersByTimeAsync(0);
  expect(leave).toHaveBeenCalledTimes(2);

  // The message must wait for the player's return, even ten hours later.
  vi.advanceTimersByTime(10 * 3_600_000);
  expect(said.hidden).toBe(false);
  dispatchEvent(new Event('pointermove'));
  vi.advanceTimersByTime(60_000);
  expect(said.hidden).toBe(true);
  vi.useRealTimers();
});
