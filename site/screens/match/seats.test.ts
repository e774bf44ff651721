import { expect, test, vi } from 'vitest';
import { tableSeats } from './seats.ts';
import type { AnyState } from './types.ts';

const person = (name: string, me = false) => ({ name, me, bot: false, pid: 1, botLv: 0 });
const state = (facts: object): AnyState =>
  ({ seatsN: 3, me: 1, phase: 'playing', current: 2, timeLeft: 20_000, ...facts }) as never;

test("the player's own plate is at the bottom, and a spectator can take a free seat", () => {
  document.body.innerHTML = '<div id="plates"></div>';
  const host = document.getElementById('plates')!;
  const platePositions = {
    3: [
      [0, 900],
      [0, 100],
      [900, 100],
    ],
  } as const;
  const seats = tableSeats({ host, platePositions, line: seat => `Piese ${seat}` });
  const ui = { timeLeft: () => 5000, me: () => true, sit: vi.fn() };
  const plates = () =>
    [...host.children].map(each => {
      const { left, top } = (each as HTMLElement).style;
      return [left, top, each.querySelector('.sb')?.textContent];
    });

  seats.show(state({ seats: [person('Ana'), person('Dan', true), person('Eva')] }), ui);
  expect(plates()).toEqual([
    ['900px', '100px', 'Piese 0'],
    ['0px', '900px', 'Piese 1'],
    ['0px', '100px', 'Piese 2'],
  ]);
  expect(host.querySelectorAll('.turnRing.low').length).toBe(1);

  const waiting = state({ me: -1, phase: 'waiting', seats: [person('Ana'), null, person('Eva')] });
  seats.show(waiting, { ...ui, me: () => false });
  expect(plates()[1]).toEqual(['0px', '100px', 'Așteaptă jucător']);
  for (const each of host.children) (each as HTMLElement).click();
  expect(ui.sit.mock.calls).toEqual([[1]]);
});
