import { expect, test, vi } from 'vitest';
import { Remi101Engine } from '../../../logic/rummy/remi101.ts';
import { seeded } from '../../../tests/kit/chance.ts';
import { mountScreen } from '../../../tests/kit/match-screen.ts';
import { players } from '../../../tests/kit/timed-match.ts';
import { page } from './page.ts';
import { remi101Screen } from './screen.ts';
import type { R1State, R1Ui } from './types.ts';

const { Game } = Remi101Engine;

test('remi 101: after a missed deal, shows the new hand instead of the points of the last one', () => {
  vi.useFakeTimers();
  const tell = mountScreen<R1State, R1Ui>(page.body);
  const g = Game.newGame(players(2), seeded(1), {});
  const screen = remi101Screen();
  const show = () => tell(screen, Game.current(g), Game.view(g, 0));
  const points = () => !document.getElementById('r1Round')!.hidden;
  show();
  expect(points()).toBe(false);

  // The hand ends when a player has no tile left to draw.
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
