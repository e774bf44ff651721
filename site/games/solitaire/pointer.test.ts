import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { deal } from '../../../logic/cards/solitaire.ts';
import { need } from '../../base/dom.ts';
import { spotOf } from './card-positions.ts';
import { page } from './page.ts';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test('solitaire: a double click on a card plays only that card, a later press the one below', async () => {
  const game = { ...deal(1, Math.random), stock: [] };
  game.tab = [
    [
      { c: 'Ah', up: false },
      { c: 'Qc', up: true },
    ],
    [{ c: 'Kh', up: true }],
    ...Array.from({ length: 5 }, () => []),
  ];
  localStorage.vq_sol_game = JSON.stringify(game);
  document.body.innerHTML = `<main id="stage">${page.body}</main>`;
  const { currentGame, play } = await import('./game.ts');
  const { layCards } = await import('./cards.ts');
  const { listenToPointer } = await import('./pointer.ts');
  need('table').setPointerCapture = () => {};
  listenToPointer({
    draw() {},
    refused() {},
    play(from, to) {
      play(from, to);
      layCards();
    },
  });
  layCards();

  const { x, y } = spotOf('t0');
  const press = () => {
    for (const type of ['pointerdown', 'pointerup'])
      need('table').dispatchEvent(new PointerEvent(type, { clientX: x + 80, clientY: y + 80 }));
    return currentGame().moves;
  };
  const moves = [press()];
  vi.advanceTimersByTime(120);
  moves.push(press());
  vi.advanceTimersByTime(120);
  moves.push(press());
  expect(moves).toEqual([1, 1, 2]);
});
