import { stageScale } from '../../base/stage.ts';

// Places messages where they don't cover the dice, which may come to rest anywhere on the table.

/** A rectangle in stage coordinates. */
export interface Area {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

const STEP = 12;
const GAP = 10;

/**
 * Moves a message to the free position nearest to the centre of the table. In the rare case that
 * there is none, it goes to the centre.
 */
export function moveToFreePlace(notice: HTMLElement, table: Area, obstacles: Element[]): void {
  const stage = notice.offsetParent!.getBoundingClientRect();
  const taken = obstacles.map(thing => {
    const box = thing.getBoundingClientRect();
    const point = (at: number, start: number) => (at - start) / stageScale();
    return {
      left: point(box.left, stage.left) - GAP,
      top: point(box.top, stage.top) - GAP,
      right: point(box.right, stage.left) + GAP,
      bottom: point(box.bottom, stage.top) + GAP,
    };
  });
  const [w, h] = [notice.offsetWidth / 2, notice.offsetHeight / 2];
  const free = (x: number, y: number) =>
    taken.every(
      ({ left, top, right, bottom }) =>
        x + w <= left || x - w >= right || y + h <= top || y - h >= bottom,
    );

  const middle = { x: (table.left + table.right) / 2, y: (table.top + table.bottom) / 2 };
  let best = { ...middle, far: Number.POSITIVE_INFINITY };
  for (let x = table.left + w; x <= table.right - w; x += STEP)
    for (let y = table.top + h; y <= table.bottom - h; y += STEP) {
      const far = Math.hypot(x - middle.x, y - middle.y);
      if (far < best.far && free(x, y)) best = { x, y, far };
    }
  notice.style.left = `${best.x}px`;
  notice.style.top = `${best.y}px`;
}
