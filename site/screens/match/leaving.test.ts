import { beforeEach, expect, test, vi } from 'vitest';
import type { ShownMatch } from '../../../logic/portal/account.ts';
import { eventually } from '../../../tests/kit/eventually.ts';
import { setInRound } from '../../base/round.ts';
import { leaving } from './leaving.ts';
import type { AnyState, MatchNet } from './types.ts';

vi.mock('../../base/toast.ts', () => ({ toast() {} }));
vi.mock('../../player/profile.ts', () => ({ VeskProfile: { mode: 'remote' } }));

beforeEach(() => {
  document.body.innerHTML = `<button id="btnHome"></button><button id="btnLeave"></button>
    <div id="modal" hidden><h2 id="mTitle"></h2><p id="mText"></p><p id="mBtns"></p></div>`;
});

/**
 * Creates a player who still waits for an opponent according to the page, although round 1 has
 * already begun on the server.
 */
function sitDown() {
  const told: Record<string, (data: object) => void> = {};
  const state = { id: 'm1', me: 0, stake: 50, phase: 'waiting', round: 0 };
  const leave = vi.fn(async (lost?: ShownMatch) => {
    if (lost?.round !== 1) return { ok: true, begun: true };
    told.left({ id: 'm1' });
    return { ok: true };
  });
  const net = { leave, on: (event: string, run: () => void) => (told[event] = run) };
  const table = leaving({
    game: 'moara',
    net: net as unknown as MatchNet,
    state: () => state as AnyState,
    showTables() {},
  });
  return { state, leave, table };
}

const isAsked = () =>
  eventually(() => expect(document.getElementById('modal')!.hidden).toBe(false));
const press = async (label: string) => {
  await isAsked();
  const buttons = [...document.querySelectorAll<HTMLElement>('#mBtns button')];
  buttons.find(({ textContent }) => textContent === label)!.click();
};

test.each([
  ['PLEC', true],
  ['RĂMÂN', false],
])('leaving needs a second confirmation if a match has begun: %s', async (answer, goes) => {
  const { state, table } = sitDown();
  setInRound(false);
  const went = table.waysOut.leave();
  await isAsked();
  Object.assign(state, { phase: 'playing', round: 1 });
  await press(answer);
  // The first question was asked before the page knew about round 1, so the player has to confirm
  // again.
  if (goes) await press(answer);
  expect(await went).toBe(goes);
});

test('a player on the waiting list who opens another page gives up the place, or confirms that a match just begun is lost', async () => {
  const { state, leave, table } = sitDown();
  Object.assign(state, { me: -1, queuePos: 1 });
  setInRound(false);
  const went = table.waysOut.leaveForLobby();
  await press('RĂMÂN');
  expect(await went).toBe(false);
  leave.mockResolvedValueOnce({ ok: true });
  expect(await table.waysOut.leaveForLobby()).toBe(true);
});

test('a player who gets a seat while leaving the waiting list has to confirm before the match is lost', async () => {
  const { state, leave, table } = sitDown();
  Object.assign(state, { phase: 'playing', round: 1 });
  setInRound(true);
  const stoodUp = table.standUp();
  await press('RĂMÂN');
  expect(await stoodUp).toBe(false);
  expect(leave).not.toHaveBeenCalled();
});

test('an inactive player silently keeps the seat if a match has just begun', async () => {
  const { table } = sitDown();
  setInRound(false);
  expect(await table.leaveTable()).toBe(false);
  expect(document.getElementById('modal')!.hidden).toBe(true);
});

test("when the match ends, the question closes: a clicked link isn't followed, but an invitation can be accepted", async () => {
  const { leave, table } = sitDown();
  for (const [go, answer] of [
    [table.waysOut.leave, false],
    [table.waysOut.mayLeave, undefined],
  ] as const) {
    setInRound(true);
    const went = go();
    await isAsked();
    setInRound(false);
    table.matchEnded();
    expect(await went).toBe(answer);
  }
  expect(leave).not.toHaveBeenCalled();
});
