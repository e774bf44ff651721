import { expect, test, vi } from 'vitest';
import { eventually } from '../../../tests/kit/eventually.ts';
import { leaving } from './leaving.ts';

vi.mock('../../base/toast.ts', () => ({ toast() {} }));

/** Creates a player in round 7, which the page doesn't show yet. */
function sitDown(playing = true) {
  document.body.innerHTML = `<button id="btnHome"></button><button id="btnLeave"></button>
    <div id="modal" hidden><h2 id="mTitle"></h2><p id="mText"></p><p id="mBtns"></p></div>`;
  const leave = vi.fn(async () => ({ ok: true as const, left: false }));
  const seat = leaving({
    net: { leave, on() {} },
    at: () => ({ id: 'b1', name: 'Masa 1', round: 7, joined: true, playing }),
    shown: () => ({ id: 'b1', round: 6 }),
    words: { later: '', warning: '' },
    showTables() {},
  });
  return { leave, seat };
}

test('standing up gives up only the round that the page shows, so the server can ask about a newer one', () => {
  const { leave } = sitDown(false);
  document.getElementById('btnLeave')!.click();
  expect(leave).toHaveBeenCalledWith({ id: 'b1', round: 6 });
});

test('standing up in the middle of a hand asks for confirmation, because the hand gets no more cards', () => {
  const { leave } = sitDown();
  document.getElementById('btnLeave')!.click();
  expect(document.getElementById('modal')!.hidden).toBe(false);
  expect(leave).not.toHaveBeenCalled();
});

test('an invitation can only be accepted after the hand', async () => {
  await expect(sitDown().seat.mayLeave()).rejects.toThrow('Masa 1');
});

test.each([
  ['RĂMÂN', false],
  ['DA', true],
])('leaving in the middle of a hand asks for confirmation: %s', async (answer, goes) => {
  const { leave, seat } = sitDown();
  const went = seat.leave();
  await eventually(() => expect(document.getElementById('modal')!.hidden).toBe(false));
  expect(leave).not.toHaveBeenCalled();
  const buttons = [...document.querySelectorAll<HTMLElement>('#mBtns button')];
  buttons.find(({ textContent }) => textContent === answer)!.click();
  expect(await went).toBe(goes);
  expect(leave.mock.calls).toEqual(goes ? [[{ id: 'b1', round: 7 }]] : []);
});

test('without a reply from the server, a hand may have been dealt, so the player leaves only after confirming', async () => {
  const { leave, seat } = sitDown(false);
  leave.mockResolvedValueOnce({ ok: false } as never);
  const went = seat.leave();
  await eventually(() => expect(document.getElementById('modal')!.hidden).toBe(false));
  document.querySelector<HTMLElement>('#mBtns button')!.click();
  expect(await went).toBe(false);
  expect(leave).toHaveBeenCalledOnce();
});
