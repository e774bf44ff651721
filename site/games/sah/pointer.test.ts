import { expect, test, vi } from 'vitest';
import { squareAt } from './geometry.ts';
import { followPointer } from './pointer.ts';

test('chess: a mouse chooses the pressed square only if it is released there', () => {
  const board = document.createElement('div');
  board.setPointerCapture = () => {};
  document.body.replaceChildren(board);
  const tap = vi.fn();
  followPointer({
    board,
    tap,
    white: () => true,
    pressedSquare: point => squareAt(point, true),
    movable: () => false,
    over() {},
    lift: () => undefined,
    drag() {},
    drop() {},
  });
  const send = (type: string, clientX: number) => {
    const mouse = { pointerType: 'mouse', isPrimary: true, buttons: 1, bubbles: true };
    board.dispatchEvent(new PointerEvent(type, { ...mouse, clientX, clientY: 60 }));
  };
  const pressAndMove = (from: number, to: number) => {
    send('pointerdown', from);
    send('pointermove', to);
    send('pointerup', to);
    return tap.mock.calls.splice(0).map(([square]) => square);
  };
  expect(pressAndMove(60, 300)).toEqual([]);
  expect(pressAndMove(60, 120)).toEqual([0]);
});
