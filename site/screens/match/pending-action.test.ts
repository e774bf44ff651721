import { expect, test } from 'vitest';
import type { Answer } from '../tables/connection.ts';
import { pendingAction } from './pending-action.ts';

const ME = 1;
const drawn = { t: 'draw', seat: ME };
const state = (ev: object[] = [], turnNo = 7) => ({ me: ME, turnNo, ev });
const yes = { ok: true } as const;
const no = { ok: false } as const;

test.each<[string, (Answer | ReturnType<typeof state>)[], boolean[]]>([
  ['the reply arrives before the state', [yes, state([drawn])], [true, false]],
  ['the state arrives before the reply, as at demo tables', [state([drawn]), yes], [false, false]],
  ['the action is refused', [no], [false]],
  [
    'earlier events of other players are ignored',
    [state(), state([{ t: 'answered', seat: 0 }]), yes, state([drawn])],
    [true, true, true, false],
  ],
  ['the state is sent again after a reconnection', [yes, state()], [true, false]],
  ['the turn times out before the reply', [state([], 8), no], [false, false]],
  ['a new hand begins', [state([{ t: 'deal', round: 2 }]), yes], [false, false]],
])('an action is pending until a state shows it: %s', async (_, news, running) => {
  const moves = pendingAction();
  let answered = (_: Answer): void => {};
  const followed = moves.track(new Promise(done => (answered = done)), 7);
  expect(moves.running()).toBe(true);
  for (const [i, each] of news.entries()) {
    if ('ok' in each) {
      answered(each);
      await followed;
    } else moves.update(each);
    expect(moves.running()).toBe(running[i]);
  }
});

test('an action stays pending if the refusal of an earlier one arrives late', async () => {
  const moves = pendingAction();
  let refuse = (_: Answer): void => {};
  const first = moves.track(new Promise(done => (refuse = done)), 7);
  moves.update(state([], 8));
  void moves.track(new Promise(() => {}), 8);
  refuse(no);
  await first;
  expect(moves.running()).toBe(true);
});
