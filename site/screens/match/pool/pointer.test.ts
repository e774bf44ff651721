import { expect, test, vi } from 'vitest';
import { followPointer } from './pointer.ts';

const aimAt = vi.fn();

/**
 * Puts the table on the page. Returns a function that sends it an event of a finger, `at`
 * milliseconds after the start.
 */
function touchTable() {
  const element = document.createElement('canvas');
  element.setPointerCapture = () => {};
  followPointer({
    canvas: { element, toTable: ({ clientX: x, clientY: y }: MouseEvent) => ({ x, y }) },
    open: () => true,
    overCue: () => false,
    overStick: () => false,
    aimAt,
  } as unknown as Parameters<typeof followPointer>[0]);
  return (type: string, pointerId: number, clientX: number, at = 0) => {
    const event = new PointerEvent(type, { pointerId, clientX });
    Object.defineProperty(event, 'timeStamp', { value: at });
    element.dispatchEvent(event);
  };
}

test('pool: only the finger that aims moves and ends the drag, even if another came first', () => {
  const finger = touchTable();
  // The first finger, 1, rests on the power slider.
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

test('pool: a finger can aim while the palm rests on the table', () => {
  const finger = touchTable();
  finger('pointerdown', 1, 10);
  finger('pointerdown', 2, 50, 900);
  finger('pointermove', 2, 60, 950);
  finger('pointermove', 1, 11, 960);
  expect(aimAt).toHaveBeenLastCalledWith({ x: 60, y: 0 });
});
