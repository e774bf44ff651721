import type { Layout, Spot } from './layout.ts';

/** Size of the area around a touch in which the nearest bet is found, in screen pixels. */
const FINGER = 32;

interface TouchActions {
  /** Shows the bet under the finger; without a bet, hides the last one. */
  highlight(key?: string): void;
  place(key: string, event: Event): void;
  /** Removes the player's chips from a bet; returns whether there were any. */
  takeBack(key: string): boolean;
}

/**
 * Lets the player bet by touch. A finger is wider than the lines between the numbers, so the board
 * shows the bet nearest to it. The finger can slide on to another bet; lifting it places the bet.
 * This works only where the styles let the board, not its buttons, receive the touches.
 */
export function touchBets(
  board: HTMLElement,
  { cells, spots }: Layout,
  actions: TouchActions,
): void {
  const number = cells.find(({ key }) => key === 'n:1') ?? cells[0];
  /** The bet under each finger on the board, by `pointerId`. Two thumbs can bet at the same time. */
  const held = new Map<number, string>();

  function under({ clientX, clientY }: PointerEvent): string | undefined {
    const box = board.getBoundingClientRect();
    const [across, down] = [board.offsetWidth / box.width, board.offsetHeight / box.height];
    const [x, y] = [(clientX - box.left) * across, (clientY - box.top) * down];
    /** Returns how far the touch is from a spot's centre; up to 1, it counts as a hit. */
    const off = (spot: Spot, wide: number, high: number): number =>
      2 *
      Math.max(Math.abs(x - spot.x - spot.w / 2) / wide, Math.abs(y - spot.y - spot.h / 2) / high);

    // The touch areas of lines and corners leave at least half of a number's cell to the number.
    const [wide, high] = [
      Math.min(FINGER * across, number.w / 2),
      Math.min(FINGER * down, number.h / 2),
    ];
    const lines = spots.map(spot => off(spot, Math.max(spot.w, wide), Math.max(spot.h, high)));
    const nearest = Math.min(...lines);
    if (nearest <= 1) return spots[lines.indexOf(nearest)].key;
    return cells.find(cell => off(cell, cell.w, cell.h) <= 1)?.key;
  }

  const show = ({ pointerId }: { pointerId: number }, key?: string): void => {
    if (key === held.get(pointerId)) return;
    if (key) held.set(pointerId, key);
    else held.delete(pointerId);
    actions.highlight([...held.values()].at(-1));
  };
  board.addEventListener('pointerdown', event => {
    if (event.target === board && event.button === 0) show(event, under(event));
  });
  board.addEventListener('pointermove', event => {
    if (held.has(event.pointerId)) show(event, under(event));
  });
  board.addEventListener('pointerup', event => {
    const key = held.get(event.pointerId);
    if (key) actions.place(key, event);
    show(event);
  });
  board.addEventListener('pointercancel', event => show(event));
  // Suppresses the click after a touch: placing the bet may have opened a window, which the click
  // would hit.
  board.addEventListener('touchend', event => {
    if (event.target === board) event.preventDefault();
  });
  board.addEventListener('contextmenu', event => {
    event.preventDefault();
    for (const [pointerId, key] of held) if (actions.takeBack(key)) show({ pointerId });
  });
}
