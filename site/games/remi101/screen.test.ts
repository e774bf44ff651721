import { beforeEach, expect, test, vi } from 'vitest';
import { Remi101Engine } from '../../../logic/rummy/remi101.ts';
import { seeded } from '../../../tests/kit/chance.ts';
import { players } from '../../../tests/kit/clock-match.ts';
import { page } from './page.ts';
import { remi101Screen } from './screen.ts';
import type { R1State, R1Ui } from './types.ts';

const { Game } = Remi101Engine;
const ui = {
  play() {},
  toast() {},
  myTurn: () => false,
  mayAct: () => false,
  timeLeft: () => 9000,
} as unknown as R1Ui;

beforeEach(() => {
  vi.useFakeTimers();
  document.body.innerHTML = `<main id="stage">${page.body}</main>`;
  Element.prototype.animate ??= vi.fn();
});

test('whoever missed the next deal sees the new hand, not the points of the last one', () => {
  const g = Game.newGame(players(2), seeded(1), {});
  const seats = ['Ana', 'Ion'].map(name => ({ name }));
  const table = { id: 't', phase: 'playing', round: 1, me: 0, stake: 10, seatsN: 2, seats };
  const screen = remi101Screen();
  const show = () => {
    const state = { ...table, current: Game.current(g), timeLeft: 9000, game: Game.view(g, 0) };
    screen.render({ ...state, ev: [] } as unknown as R1State, [], ui);
  };
  const points = () => !document.getElementById('r1Round')!.hidden;
  show();
  expect(points()).toBe(false);

  // Without a tile left to draw the hand is over.
  Object.assign(g, { phase: 'draw', stacks: [] });
  Game.act(g, g.turn, { type: 'draw', from: 'deck' }, seeded(1));
  show();
  expect(points()).toBe(true);

  Game.act(g, g.turn, { type: 'next' }, seeded(1));
  show();
  expect(points()).toBe(false);
  const tiles = document.querySelectorAll('#rack > .tile');
  expect(tiles).toHaveLength(g.hands[0].length);
});
