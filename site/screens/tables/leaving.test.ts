import { expect, test, vi } from 'vitest';
import { setInRound } from '../../base/round.ts';
import { emitter } from './emitter.ts';
import { seatLeaver } from './leaving.ts';

const player = vi.hoisted(() => ({ mode: 'remote' }));
vi.mock('../../base/toast.ts', () => ({ toast() {} }));
vi.mock('../../player/profile.ts', () => ({ VeskProfile: player }));

function sitDown(left: boolean) {
  const news = emitter<{ online: boolean }>();
  const leave = vi.fn(async () => ({ ok: true as const, left }));
  const confirm = vi.fn(async () => true);
  const at = () => ({ id: 'r1', round: 1, joined: true });
  const seat = seatLeaver({ on: news.on, leave, at, confirm, patienceMs: 9000 });
  return { news, leave, confirm, seat };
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

test('returning to the lobby asks for confirmation if a match has begun meanwhile', async () => {
  setInRound(false);
  const { leave, confirm, seat } = sitDown(true);
  leave.mockResolvedValueOnce({ ok: true, begun: true } as never);
  confirm.mockResolvedValueOnce(false);
  expect(await seat.waysOut.leaveForLobby()).toBe(false);
  expect(confirm).toHaveBeenCalledOnce();
});

test('without a reply from the server, the player leaves only after confirming', async () => {
  setInRound(false);
  const { leave, confirm, seat } = sitDown(true);
  leave.mockResolvedValue({ ok: false } as never);
  confirm.mockResolvedValueOnce(false);
  expect(await seat.waysOut.leaveForLobby()).toBe(false);
  expect(await seat.waysOut.leaveForLobby()).toBe(true);
  expect(confirm).toHaveBeenCalledTimes(2);
});

test('returning to the lobby waits for the end of a round with a stake, and of any round at a demo table', async () => {
  vi.useFakeTimers();
  for (const [mode, staked, left, ms] of [
    ['remote', false, false, 0],
    ['remote', true, true, 0],
    ['remote', true, false, 9000],
    ['local', false, true, 0],
    ['local', false, false, 9000],
  ] as const) {
    player.mode = mode;
    setInRound(staked);
    const { confirm, seat } = sitDown(left);
    const began = Date.now();
    const gone = seat.waysOut.leaveForLobby().then(() => Date.now() - began);
    await vi.advanceTimersByTimeAsync(10_000);
    expect(await gone).toBe(ms);
    expect(confirm).toHaveBeenCalledTimes(Number(staked));
  }
  vi.useRealTimers();
});
