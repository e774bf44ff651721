/*
 * Renders two states in a row on the real page markup and reads the ball shown on top, to check
 * that the drum follows the drawn numbers themselves.
 */
import { expect, test } from 'vitest';
import { BingoEngine } from '../../../logic/party/bingo.ts';
import { players } from '../../../tests/kit/timed-match.ts';
import { page } from './page.ts';
import { bingoScreen } from './screen.ts';
import type { BingoState } from './types.ts';

test('bingo: shows the last ball of the running match, even if the connection was lost when it began', () => {
  document.body.innerHTML = page.body;
  const render = bingoScreen();
  const game = BingoEngine.Game.view(BingoEngine.Game.newGame(players(2), Math.random, {}), 0);
  const shownAfter = (...drawn: number[]) => {
    const state = {
      phase: 'playing',
      me: 0,
      seats: [],
      game: { ...game, drawn, last: drawn.at(-1) },
    };
    render(state as unknown as BingoState, [], { play() {}, toast() {} });
    return document.querySelector('#bTop b')?.textContent;
  };
  // Both states have three drawn balls, so a drum that compared only the count would still show 61
  // after the second one.
  expect(shownAfter(4, 20, 61)).toBe('61');
  expect(shownAfter(9, 33, 50)).toBe('50');
});
