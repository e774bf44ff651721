import type { Layout, Spot } from './layout.ts';

/** What a finger meets without aiming, in pixels of the screen. */
const FINGER = 32;

interface Hands {
  /** Shows what the finger would bet on; nothing when it has left. */
  point(key?: string): void;
  place(key: string): void;
  /** Answers whether there was anything to take. */
  takeBack(key: string): boolean;
}

/**
 * A finger is broader than the lines between the numbers. Where the styles leave the board itself
 * to it, it shows what it means, can still slide from there, and bets when it is lifted.
 */
export function fingerBets(board: HTMLElement, { cells, spots }: Layout, hands: Hands): void {
  const number = cells.find(({ key }) => key === 'n:1') ?? cells[0];
  let held: string | undefined;

  function under({ clientX, clientY }: PointerEvent): string | undefined {
    const box = board.getBoundingClientRect();
    const [across, down] = [board.offsetWidth / box.width, board.offsetHeight / box.height];
    const [x, y] = [(clientX - box.left) * across, (clientY - box.top) * down];
    /** How far off the middle, where 1 is the edge of what a finger may miss. */
    const off = (spot: Spot, wide: number, high: number): number =>
      2 *
      Math.max(Math.abs(x - spot.x - spot.w / 2) / wide, Math.abs(y - spot.y - spot.h / 2) / high);

    // Half of each number stays its own.
    const [wide, high] = [
      Math.min(FINGER * across, number.w / 2),
      Math.min(FINGER * down, number.h / 2),
    ];
    const lines = spots.map(spot => off(spot, Math.max(spot.w, wide), Math.max(spot.h, high)));
    const nearest = Math.min(...lines);
    if (nearest <= 1) return spots[lines.indexOf(nearest)].key;
    return cells.find(cell => off(cell, cell.w, cell.h) <= 1)?.key;
  }

  const show = (key?: string): void => {
    if (key === held) return;
    held = key;
    hands.point(key);
  };
  board.addEventListener('pointerdown', event => {
    if (event.target === board) show(under(event));
  });
  board.addEventListener('pointermove', event => {
    if (held) show(under(event));
  });
  board.addEventListener('pointerup', () => {
    if (held) hands.place(held);
    show();
  });
  board.addEventListener('pointercancel', () => show());
  // The click that follows would press whatever the bet has just opened under the finger.
  board.addEventListener('touchend', event => {
    if (event.target === board) event.preventDefault();
  });
  board.addEventListener('contextmenu', event => {
    event.preventDefault();
    if (held && hands.takeBack(held)) show();
  });
}
