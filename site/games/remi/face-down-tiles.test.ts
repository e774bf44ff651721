import { expect, test, vi } from 'vitest';
import type { AnyGame } from '../../../logic/match/game.ts';
import { RemiEngine } from '../../../logic/rummy/remi.ts';
import { seeded } from '../../../tests/kit/chance.ts';
import { faceDownTiles, scatter } from './face-down-tiles.ts';
import { stacksOf } from './stock.ts';

test('rummy: face-down tiles lie the same way for all players, but differently in the next round', () => {
  const spread = { wide: 66, columns: 13, rows: 5 };
  const look = (round: number) => scatter(round, spread, [1260, 560]);
  expect(look(3)).toEqual(look(3));
  expect(look(3)).not.toEqual(look(4));
  expect(look(3)).toHaveLength(65);
  for (const { x, y, turn } of look(3)) {
    expect(x >= 14 && x <= 1260 - 66 - 14 && y >= 38 && y <= 560 - 91 - 14).toBe(true);
    expect(Math.abs(turn)).toBeLessThanOrEqual(20);
  }
});

test.each([
  [106, [11, 11, 11, 11, 11, 11, 11, 11, 11, 7]],
  [49, [8, 8, 8, 8, 8, 8, 1]],
  [5, [5]],
  [0, []],
])('rummy: divides a stock of %i tiles into at most ten stacks', (left, stacks) => {
  expect(stacksOf(left)).toEqual(stacks);
});

/**
 * Plays a match in which the player in seat 0 draws only by tapping tiles; returns the number of
 * draws.
 */
function drawByHand(variant: string, seats: number, seed: number): number {
  const rnd = seeded(seed);
  const tileCount = variant === 'tabla' ? 65 : 10;
  const Game: AnyGame = RemiEngine.forVariant(variant).Game;
  const g = Game.newGame(Array(seats).fill({}), rnd, {});
  document.body.innerHTML = '<div id="stage"><div id="rPool"><p id="rCount"></p></div></div>';
  const tap = vi.fn();
  const spread = faceDownTiles(variant, () => tap);
  let draws = 0;
  while (!Game.over(g)) {
    const { phase, deck } = Game.view(g, 0);
    const seat = Game.current(g);
    const mayDraw = seat === 0 && phase === 'draw';
    spread.show(seed, deck, mayDraw);
    const shown = [...document.querySelectorAll<HTMLElement>('#rPool > .tile:not([hidden])')];
    expect(shown).toHaveLength(Math.min(deck, tileCount));
    if (mayDraw) {
      expect(shown.filter(tile => tile.matches('.out, :disabled'))).toEqual([]);
      shown[Math.floor(rnd() * shown.length)].click();
      vi.runAllTimers();
      expect(tap).toHaveBeenCalledTimes(++draws);
      Game.act(g, 0, { type: 'draw', from: 'deck' }, rnd);
    } else Game.act(g, seat, Game.bot(g, seat, rnd), rnd);
  }
  return draws;
}

test.each(['tabla', 'cob'])(
  'rummy variant "%s": there is a tile to tap for every draw of a match',
  variant => {
    vi.useFakeTimers();
    const draws = [2, 3, 4, 2, 3, 4].map((seats, seed) => drawByHand(variant, seats, seed + 1));
    expect(Math.max(...draws)).toBeGreaterThan(10);
    vi.useRealTimers();
  },
);
