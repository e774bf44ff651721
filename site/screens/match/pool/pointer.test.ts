import { expect, test, vi } from 'vitest';
import { followPointer } from './pointer.ts';

test('pool: only the finger that aims moves and ends the drag, even if another came first', () => {
  const element = document.createElement('canvas');
  element.setPointerCapture = () => {};
  const aimAt = vi.fn();
  followPointer({
    canvas: { element, toTable: ({ clientX: x, clientY: y }: MouseEvent) => ({ x, y }) },
    open: () => true,
    overCue: () => false,
    overStick: () => false,
    aimAt,
  } as unknown as Parameters<typeof followPointer>[0]);
  // The first finger, 1, rests on the power slider.
  const finger = (type: string, pointerId: number, clientX: number) =>
    element.dispatchEvent(new PointerEvent(type, { pointerId, clientX }));
  finger('pointerdown', 2, 10);
  finger('pointerdown', 3, 90);
  finger('pointermove', 3, 95);
  finger('pointerup', 3, 95);
  finger('pointermove', 2, 20);
  expect(aimAt).toHaveBeenLastCalledWith({ x: 20, y: 0 });
  finger('pointerup', 2, 20);
  finger('pointermove', 2, 30);
  expect(aimAt).toHaveBeenLastCalledWith({ x: 20, y: 0 });
});
