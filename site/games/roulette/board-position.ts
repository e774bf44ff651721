import { followAction, NOTICE_MS } from '../../base/noticed.ts';

const CHECK_MS = 50;
/**
 * Time until presses count again after the board has stopped. It is short, because players can
 * already aim while the board is moving.
 */
const STILL_MS = 150;

/**
 * Follows the board's position and size on the screen: on phones, both change when betting opens
 * or closes, and the camera of the live table moves. Returns a function that tells whether the
 * player can have noticed the change and the board has stopped, so that a press hits the intended
 * bet.
 */
export function followPosition(board: HTMLElement): (pressedAt?: number) => boolean {
  const position = followAction();
  const check = (): void => {
    const { x, y, width, height } = board.getBoundingClientRect();
    const isMoving = !position.isNoticed();
    position.changeTo(
      [x, y, width, height].map(Math.round).join(),
      isMoving ? STILL_MS : NOTICE_MS,
    );
  };
  setInterval(check, CHECK_MS);
  return pressedAt => {
    check();
    return position.isNoticed(pressedAt);
  };
}
