import { expect, test, vi } from 'vitest';
import { eventually } from '../../../tests/kit/eventually.ts';
import { emitter } from '../tables/emitter.ts';
import { tableList } from './table-list.ts';
import type { MatchEvents, MatchList, TableRow } from './types.ts';

const friends = new Set<unknown>();
vi.mock('../../player/known-friends.ts', async original => ({
  ...(await original<object>()),
  friendSet: async () => friends,
  isFriend: ({ uid }: { uid: unknown }) => friends.has(uid),
}));

const parts = ['lobby', 'tables', 'lnote', 'lobbyClose', 'result'];

test('redraws only the cards of tables that have changed', async () => {
  document.body.innerHTML = parts.map(id => `<div id="${id}"></div>`).join('');
  const row = (id: string, facts: object = {}) =>
    ({ id, name: id, seq: 1, stake: 50, seats: 2, players: 0, taken: 0, ...facts }) as TableRow;
  const ana = { uid: 7, name: 'Ana' };
  let tables = [row('a'), row('b', { queue: 1, waiting: [ana] }), row('c')];
  const { on, emit } = emitter<MatchEvents>();
  const choose = vi.fn();
  const toSeat = vi.fn();
  const list = tableList({
    title: 'Șah',
    net: {
      lobby: async () => ({ ok: true, tables, seatedAt: null }) as MatchList & { ok: true },
      on,
    },
    atTable: () => false,
    choose,
    toSeat,
  });
  const cards = () => [...document.getElementById('tables')!.children];
  const update = (...rows: TableRow[]) => {
    tables = rows;
    emit('lobby', { tables });
  };

  await list.show();
  const [a, b, c] = cards();
  update(tables[0], tables[1], row('c', { running: true }));
  expect(cards()[0]).toBe(a);
  expect(cards()[1]).toBe(b);
  expect(cards()[2]).not.toBe(c);
  expect(cards()[2].textContent).toContain('ÎN JOC');

  // The player on the waiting list of table b has become a friend.
  friends.add(7);
  update(...tables);
  expect(cards()[1].textContent).toContain('★ Ana');

  update(tables[2], row('d'), tables[0]);
  expect(cards().map(card => card.querySelector('button')!.dataset.t)).toEqual(['c', 'd', 'a']);
  expect(cards()[2]).toBe(a);
  cards()[1].querySelector('button')!.click();
  expect(choose).toHaveBeenCalledWith('d', null);

  // After a reconnection while no table is open, `toSeat` is called, because the player may still
  // have a seat.
  emit('online', true);
  await eventually(() => expect(toSeat).toHaveBeenCalledWith({ ok: true, tables, seatedAt: null }));
});
