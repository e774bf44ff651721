import { expect, test, vi } from 'vitest';
import { followPointer } from './pointer.ts';

test('pool: lifting a second finger does not end the drag of the first', () => {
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
  const finger = (type: string, isPrimary: boolean, clientX: number) =>
    element.dispatchEvent(new PointerEvent(type, { isPrimary, clientX }));
  finger('pointerdown', true, 10);
  finger('pointerdown', false, 90);
  finger('pointerup', false, 90);
  finger('pointermove', true, 20);
  expect(aimAt).toHaveBeenLastCalledWith({ x: 20, y: 0 });
  finger('pointerup', true, 20);
  finger('pointermove', true, 30);
  expect(aimAt).toHaveBeenLastCalledWith({ x: 20, y: 0 });
});
