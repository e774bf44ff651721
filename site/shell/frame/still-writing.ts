import { DOUBLE_CLICK_MS } from '../../base/noticed.ts';

// Another site can close its own page while somebody is writing there. The browser then shows the portal's
// page that lies behind, and the next keys would press its buttons. So after the page has come to the front,
// keys press nothing until the player has stopped writing.

/** People who write rarely pause for longer than this, also when they go on to the next field. */
const PAUSE_MS = 1000;

let isWriting = false;
let ignoresUntil = 0;
const start = ({ timeStamp }: Event): void => {
  isWriting = false;
  ignoresUntil = timeStamp + DOUBLE_CLICK_MS;
};
addEventListener('focus', start);
document.addEventListener('visibilitychange', start);

const listen = <Name extends keyof WindowEventMap>(
  name: Name,
  run: (event: WindowEventMap[Name]) => void,
): void => addEventListener(name, run, { capture: true });

listen('keydown', ({ key, timeStamp }) => {
  if (timeStamp >= ignoresUntil) return;
  isWriting ||= /^\S$/.test(key);
  if (isWriting) ignoresUntil = timeStamp + PAUSE_MS;
});
listen('pointerdown', () => {
  ignoresUntil = 0;
});
listen('click', event => {
  // Clicks by keyboard have the `detail` 0.
  if (event.detail > 0 || !event.isTrusted || event.timeStamp >= ignoresUntil) return;
  event.preventDefault();
  event.stopImmediatePropagation();
});
