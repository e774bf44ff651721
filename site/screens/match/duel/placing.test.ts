import { expect, test } from 'vitest';
import type { DuelGame } from './game.ts';
import type { DuelGrid } from './grid.ts';
import { placing } from './placing.ts';

/** Shows two pieces of one cell each. A cell is 10 pixels wide and high. */
function place(directions: number) {
  document.body.innerHTML =
    '<p><i data-k="0"></i><i data-k="1"></i></p><button id="btnRotate"></button><i id="btnRandom"></i>';
  const layer = document.querySelector('p')!;
  layer.setPointerCapture = () => {};
  const grid = {
    pieces: layer,
    at: ({ clientX, clientY }: MouseEvent) => ({ r: clientY / 10, c: clientX / 10 }),
    boxStyle: () => '',
  } as unknown as DuelGrid;
  const game = {
    box: (_, { r, c }) => ({ r, c, rows: 1, cols: 1 }),
    cells: (_, { r, c }) => [10 * r + c],
    turned: (_, { d, ...cell }) => ({ ...cell, d: (d + 1) % directions }),
    randomLayout: () => [0, 1].map(c => ({ r: 0, c, d: 0 })),
  } as Partial<DuelGame> as DuelGame;
  const layout = placing(grid, game, { open: () => true, dragged() {}, settled() {} });
  layout.renew();
  return {
    pieces: layout.pieces,
    touch(type: string, pointerId: number, clientX: number, at = 0) {
      const event = new PointerEvent(type, { bubbles: true, pointerId, clientX, clientY: 5 });
      Object.defineProperty(event, 'timeStamp', { value: at });
      layer.firstElementChild!.dispatchEvent(event);
    },
  };
}

test.each([
  ['a ship, which has two directions, turns once', 2, [1, 1, 0]],
  ['a plane, which has four, turns twice', 4, [1, 2, 3]],
])('after a double click, %s', (_, directions, expected) => {
  const { pieces, touch } = place(directions);
  const turned = [0, 300, 900].map(at => {
    touch('pointerdown', 1, 5, at);
    touch('pointerup', 1, 5, at);
    return pieces()[0].d;
  });
  expect(turned).toEqual(expected);
});

test('a piece can be dragged while another finger is on the next piece', () => {
  const { pieces, touch } = place(4);
  touch('pointerdown', 1, 15);
  touch('pointerdown', 2, 5);
  touch('pointermove', 2, 75);
  touch('pointerup', 1, 15);
  touch('pointerup', 2, 75);
  expect(pieces()).toEqual([
    { r: 0, c: 7, d: 0 },
    { r: 0, c: 1, d: 1 },
  ]);
});
