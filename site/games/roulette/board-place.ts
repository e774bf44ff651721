import { followAction } from '../../base/noticed.ts';

const CHECK_MS = 50;

/**
 * Follows the board's position and size on the screen: on phones, both change when betting opens
 * or closes, and the camera of the live table moves. Returns a function that tells whether the
 * board has been still long enough for the player to aim at a bet.
 */
export function followPlace(board: HTMLElement): () => boolean {
  const place = followAction();
  const check = (): void => {
    const { x, y, width, height } = board.getBoundingClientRect();
    place.changeTo([x, y, width, height].map(Math.round).join());
  };
  setInterval(check, CHECK_MS);
  return () => {
    check();
    return place.isNoticed();
  };
}
