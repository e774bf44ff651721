import { expect, test, vi } from 'vitest';
import { wait } from '../../base/motion.ts';
import { trackStake } from '../../base/pending-stakes.ts';
import { setInRound } from '../../base/round.ts';
import { emitter } from './emitter.ts';
import { seatLeaver } from './stand-up.ts';

const player = vi.hoisted(() => ({ mode: 'remote' }));
vi.mock('../../base/toast.ts', () => ({ toast() {} }));
vi.mock('../../player/profile.ts', () => ({ VeskProfile: player }));

function sitDown(left: boolean) {
  const news = emitter<{ online: boolean }>();
  const leave = vi.fn(async () => ({ ok: true as const, left }));
  const home = vi.fn();
  const question = vi.fn();
  const at = () => ({ id: 'r1', seated: true });
  const seat = seatLeaver({
    on: news.on,
    leave,
    at,
    home,
    showTables() {},
    question,
    maxWaitMs: 9000,
  });
  return { news, leave, home, question, seat };
}

test('a player who asked to leave at the end of the round still leaves after a short disconnection', async () => {
  const { news, leave, seat } = sitDown(false);
  await seat.standUp();
  news.emit('online', true);
  expect(leave).toHaveBeenCalledTimes(2);
  // Once the seat is free, reconnecting must not give up the player's next seat.
  await Promise.resolve();
  seat.seatIsFree('r1');
  news.emit('online', true);
  expect(leave).toHaveBeenCalledTimes(2);
});

test('returning to the lobby asks for confirmation if a match has begun meanwhile, also on a slow connection', async () => {
  vi.useFakeTimers();
  const { home, leave, question, seat } = sitDown(true);
  const answer = { ok: true, begun: true } as never;
  leave.mockImplementationOnce(() => trackStake(wait(9500).then(() => answer)));
  seat.goHome();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(home).not.toHaveBeenCalled();
  expect(question).toHaveBeenCalledOnce();
  vi.useRealTimers();
});

test('without a stake, returning to the lobby needs no confirmation, and only a running round at a demo table delays it', async () => {
  vi.useFakeTimers();
  setInRound(false);
  for (const [mode, left, ms] of [
    ['remote', false, 0],
    ['local', true, 0],
    ['local', false, 9000],
  ] as const) {
    player.mode = mode;
    const { home, question, seat } = sitDown(left);
    seat.goHome();
    await vi.advanceTimersByTimeAsync(Math.max(0, ms - 1));
    expect(home.mock.calls.length > 0).toBe(ms === 0);
    await vi.advanceTimersByTimeAsync(1);
    expect(home).toHaveBeenCalledOnce();
    // The browser may keep the page for Back.
    await vi.advanceTimersByTimeAsync(10_000);
    expect(home).toHaveBeenCalledOnce();
    expect(question).not.toHaveBeenCalled();
  }
  vi.useRealTimers();
});
