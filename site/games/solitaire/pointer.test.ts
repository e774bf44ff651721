/*
 * Sends pointer events to the page's own markup and reads the outcome from the state of the game.
 * `open` prepares storage and document, loads the modules, connects the listener and returns
 * `touch` for the events. The clock is simulated, so the time between two presses is exact.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { deal, type Solitaire } from '../../../logic/cards/solitaire.ts';
import { need } from '../../base/dom.ts';
import { spotOf } from './card-positions.ts';
import { page } from './page.ts';

beforeEach(() => {
  vi.useFakeTimers();
  // Makes the imports in `open` run the modules again; otherwise a test would receive the copies,
  // and the state, of the test before it.
  vi.resetModules();
});
afterEach(() => {
  vi.useRealTimers();
});

/** Opens a saved game with these piles. `touch` sends a pointer event to the top card of a pile. */
async function open(piles: Partial<Solitaire>) {
  // Storage and markup are filled before the imports below, so that code running on load finds
  // them. `piles` is spread last and therefore replaces dealt piles, including the empty stock.
  localStorage.vq_sol_game = JSON.stringify({ ...deal(1, Math.random), stock: [], ...piles });
  document.body.innerHTML = `<main id="stage">${page.body}</main>`;
  const { currentGame, play, turnStock } = await import('./game.ts');
  const { layCards } = await import('./cards.ts');
  const { listenToPointer } = await import('./pointer.ts');
  // A dispatched event has no active pointer that could be captured, so the call made when a card
  // is pressed gets an empty function.
  need('table').setPointerCapture = () => {};
  listenToPointer({
    draw() {
      turnStock();
      layCards();
    },
    refused() {},
    play(from, to) {
      play(from, to);
      layCards();
    },
  });
  layCards();
  return {
    currentGame,
    touch(type: 'pointerdown' | 'pointermove' | 'pointerup', pile: string, pointerId = 1) {
      const { x, y } = spotOf(pile);
      const at = { clientX: x + 80, clientY: y + 80, buttons: 1 };
      need('table').dispatchEvent(new PointerEvent(type, { ...at, pointerId }));
    },
  };
}

test('solitaire: a double click on a card plays only that card, a later press the one below', async () => {
  const { currentGame, touch } = await open({
    tab: [
      [
        { c: 'Ah', up: false },
        { c: 'Qc', up: true },
      ],
      [{ c: 'Kh', up: true }],
      ...Array.from({ length: 5 }, () => []),
    ],
  });
  const press = () => {
    touch('pointerdown', 't0');
    touch('pointerup', 't0');
    return currentGame().moves;
  };
  // The first press moves the queen onto the king and turns the ace. The second, 120 ms later, is
  // ignored because it hits the pile just played from. The third, after 240 ms, plays the ace.
  const moves = [press()];
  vi.advanceTimersByTime(120);
  moves.push(press());
  vi.advanceTimersByTime(120);
  moves.push(press());
  expect(moves).toEqual([1, 1, 2]);
});

test('solitaire: if one thumb presses a card and the other one the stock, both count in this order', async () => {
  const { currentGame, touch } = await open({
    stock: [{ c: '5d', up: false }],
    waste: [{ c: 'Qh', up: true }],
    tab: [[{ c: 'Ks', up: true }], ...Array.from({ length: 6 }, () => [])],
  });
  // The queen must be played before the stock turns. Otherwise the five would cover her, the
  // pressed cards would no longer match the pile, and her press would be dropped.
  touch('pointerdown', 'waste', 1);
  touch('pointerdown', 'stock', 2);
  touch('pointerup', 'stock', 2);
  touch('pointerup', 'waste', 1);
  const { tab, waste } = currentGame();
  expect(tab[0].map(({ c }) => c)).toEqual(['Ks', 'Qh']);
  expect(waste).toEqual([{ c: '5d', up: true }]);
});

test('solitaire: a mouse that slides from the stock to another pile turns no card', async () => {
  const { currentGame, touch } = await open({ stock: [{ c: '5d', up: false }] });
  touch('pointerdown', 'stock');
  touch('pointermove', 'waste');
  touch('pointerup', 'waste');
  expect(currentGame().moves).toBe(0);
  // A plain press and release does count, which shows that the slide alone prevented the draw
  // above.
  touch('pointerdown', 'stock');
  touch('pointerup', 'stock');
  expect(currentGame().moves).toBe(1);
});
