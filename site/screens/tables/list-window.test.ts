import { expect, test } from 'vitest';
import type { Answer } from './connection.ts';
import { emitter } from './emitter.ts';
import { listWindow, type TableList } from './list-window.ts';

test('a table list that is still loading does not open if the player has reached a table meanwhile', async () => {
  const parts = ['lobby', 'tables', 'lnote', 'lobbyClose', 'lobbyHome'];
  document.body.innerHTML = parts.map(id => `<div id="${id}"></div>`).join('');
  let answer = (_: Answer<TableList<object>>) => {};
  const list = listWindow<object, TableList<object>>({
    on: emitter<{ online: boolean; lobby: { tables: object[] } }>().on,
    read: () =>
      new Promise(done => {
        answer = done;
      }),
    friends: async () => {},
    cards: () => [],
    closed: '',
    note: '',
    demoNote: '',
    atTable: () => true,
    toSeat: () => {},
    home: () => {},
  });
  for (const reached of [true, false]) {
    const shown = list.show();
    if (reached) list.hide();
    answer({ ok: true, tables: [], seatedAt: null });
    await shown;
    expect(document.getElementById('lobby')?.hidden).toBe(reached);
  }
});
