import { expect, test, vi } from 'vitest';
import type { Answer } from './connection.ts';
import { emitter } from './emitter.ts';
import { listWindow, type TableList } from './list-window.ts';

const EMPTY: Answer<TableList<object>> = { ok: true, tables: [], seatedAt: null };

function openList(read: () => Promise<Answer<TableList<object>>>, cards: HTMLElement[] = []) {
  const parts = ['lobby', 'tables', 'lnote', 'lobbyClose'];
  document.body.innerHTML = parts.map(id => `<div id="${id}"></div>`).join('');
  return listWindow<object, TableList<object>>({
    on: emitter<{ online: boolean; lobby: { tables: object[] } }>().on,
    read,
    friends: async () => {},
    cards: () => cards,
    closed: '',
    note: '',
    demoNote: '',
    atTable: () => true,
    toSeat: () => {},
  });
}

test('a table list that is still loading does not open if the player has reached a table meanwhile', async () => {
  let answer = (_: Answer<TableList<object>>) => {};
  const list = openList(
    () =>
      new Promise(done => {
        answer = done;
      }),
  );
  for (const reached of [true, false]) {
    const shown = list.show();
    if (reached) list.hide();
    answer(EMPTY);
    await shown;
    expect(document.getElementById('lobby')?.hidden).toBe(reached);
  }
});

test('a press right after the table list has opened again takes no seat', async () => {
  vi.useFakeTimers({ toFake: ['performance'] });
  const table = document.createElement('button');
  const sit = vi.fn();
  table.addEventListener('click', sit);
  const list = openList(async () => EMPTY, [table]);
  await list.show();
  list.hide();
  await list.show();
  table.click();
  expect(sit).not.toHaveBeenCalled();
  vi.advanceTimersByTime(200);
  table.click();
  expect(sit).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
