import { expect, test, vi } from 'vitest';
import { hub } from './events.ts';
import { inRound } from './here.ts';
import { standingUp } from './stand-up.ts';

vi.mock('../../base/toast.ts', () => ({ toast() {} }));

function sitDown(left: boolean) {
  const news = hub<{ online: boolean }>();
  const leave = vi.fn(async () => ({ ok: true as const, left }));
  const home = vi.fn();
  const at = () => ({ id: 'r1', seated: true });
  const seat = standingUp({
    on: news.on,
    leave,
    at,
    home,
    showTables() {},
    patienceMs: 9000,
  });
  return { news, leave, home, seat };
}

test('a line that is lost for a moment changes nothing for whoever leaves after the round', async () => {
  const { news, leave, seat } = sitDown(false);
  await seat.standUp();
  news.emit('online', true);
  expect(leave).toHaveBeenCalledTimes(2);
  // The next seat is not given up by it.
  await Promise.resolve();
  seat.goOn('r1');
  news.emit('online', true);
  expect(leave).toHaveBeenCalledTimes(2);
});

test('without a stake the way home neither asks nor waits', async () => {
  const { home, seat } = sitDown(false);
  inRound(false);
  seat.askHome('Pleci de la masă.');
  await vi.waitFor(() => expect(home).toHaveBeenCalled());
});
