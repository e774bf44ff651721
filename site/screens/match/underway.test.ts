import { expect, test } from 'vitest';
import type { Answer } from '../tables/connection.ts';
import { underway } from './underway.ts';

const ME = 1;
const drawn = { t: 'draw', seat: ME };
const state = (ev: object[] = [], turnNo = 7) => ({ me: ME, turnNo, ev });
const yes = { ok: true } as const;
const no = { ok: false } as const;

test.each<[string, (Answer | ReturnType<typeof state>)[], boolean[]]>([
  ['an answer before the state that shows it', [yes, state([drawn])], [true, false]],
  ['a state before the answer, as at demo tables', [state([drawn]), yes], [false, false]],
  ['a refusal', [no], [false]],
  [
    'news of others that left the table earlier',
    [state(), state([{ t: 'answered', seat: 0 }]), yes, state([drawn])],
    [true, true, true, false],
  ],
  ['a state told anew after a lost line', [yes, state()], [true, false]],
  ['time that ran out before the answer', [state([], 8), no], [false, false]],
  ['a new hand, which is nobody’s own', [state([{ t: 'deal', round: 2 }]), yes], [false, false]],
])('%s', async (_, news, running) => {
  const moves = underway();
  let answered = (_: Answer): void => {};
  const followed = moves.follow(new Promise(done => (answered = done)), 7);
  expect(moves.running()).toBe(true);
  for (const [i, each] of news.entries()) {
    if ('ok' in each) {
      answered(each);
      await followed;
    } else moves.look(each);
    expect(moves.running()).toBe(running[i]);
  }
});

test('a late refusal sets nothing free that was pressed after it', async () => {
  const moves = underway();
  let refuse = (_: Answer): void => {};
  const first = moves.follow(new Promise(done => (refuse = done)), 7);
  moves.look(state([], 8));
  void moves.follow(new Promise(() => {}), 8);
  refuse(no);
  await first;
  expect(moves.running()).toBe(true);
});
