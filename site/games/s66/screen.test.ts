import { beforeEach, expect, test, vi } from 'vitest';
import { S66Engine } from '../../../logic/cards/s66.ts';
import { seeded } from '../../../tests/kit/chance.ts';
import { players } from '../../../tests/kit/clock-match.ts';
import { page } from './page.ts';
import { s66Screen } from './screen.ts';
import type { S66State, S66Ui } from './types.ts';

const { Game } = S66Engine;
const ui = {
  play() {},
  toast() {},
  myTurn: () => false,
  mayAct: () => false,
  timeLeft: () => 9000,
} as unknown as S66Ui;

beforeEach(() => {
  vi.useFakeTimers();
  document.body.innerHTML = `<main id="stage">${page.body}</main>`;
  Element.prototype.animate ??= vi.fn();
});

test('the last hand is told of over the fresh cards, never over the tricks that follow', () => {
  const rnd = seeded(1);
  const g = Game.newGame(players(2), rnd, { points: 7 });
  const seats = ['Ana', 'Ion'].map(name => ({ name }));
  const table = { id: 't', phase: 'playing', round: 1, me: 0, stake: 10, seatsN: 2, seats };
  const screen = s66Screen();
  /** Plays on to the next event of that name. */
  const playTo = (name: string) => {
    for (let heard = false; !heard; ) {
      const seat = Game.current(g);
      Game.act(g, seat, Game.bot(g, seat, rnd), rnd);
      const ev = Game.drain(g);
      heard = ev.some(({ t }) => t === name);
      const state = { ...table, current: Game.current(g), timeLeft: 9000, game: Game.view(g, 0) };
      screen.render({ ...state, ev } as unknown as S66State, ev, ui);
    }
  };
  const told = () => !document.getElementById('handEnd')!.hidden;

  playTo('handEnd');
  vi.advanceTimersByTime(1000);
  expect(told()).toBe(true);
  playTo('trick');
  expect(told()).toBe(false);

  // A line that stood still brings all of this at once.
  playTo('handEnd');
  playTo('trick');
  vi.advanceTimersByTime(1000);
  expect(told()).toBe(false);
});
