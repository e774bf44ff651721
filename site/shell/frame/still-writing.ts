import { DOUBLE_CLICK_MS } from '../../base/noticed.ts';

// Another site can close its own page while somebody is writing there. The browser then shows the portal's
// page that lies behind, and the next keys would press its buttons. So after the page has come to the front,
// keys press nothing until the player has stopped writing.

let writingUntil = 0;
const waitForPause = ({ timeStamp }: Event): void => {
  writingUntil = timeStamp + DOUBLE_CLICK_MS;
};
addEventListener('focus', waitForPause);
document.addEventListener('visibilitychange', waitForPause);

const listen = <Name extends keyof WindowEventMap>(
  name: Name,
  run: (event: WindowEventMap[Name]) => void,
): void => addEventListener(name, run, { capture: true });

listen('keydown', event => {
  if (event.timeStamp < writingUntil && /^\S$/.test(event.key)) waitForPause(event);
});
listen('pointerdown', () => {
  writingUntil = 0;
});
listen('click', event => {
  // Clicks by keyboard have the `detail` 0.
  if (event.detail > 0 || !event.isTrusted || event.timeStamp >= writingUntil) return;
  event.preventDefault();
  event.stopImmediatePropagation();
});
