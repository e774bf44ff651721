import { isTyping } from '../base/dom.ts';
import { DOUBLE_CLICK_MS } from '../base/noticed.ts';

// While somebody is writing on another site, the site can open the account page, or close its own page in
// front of it. The next keys could then choose a password that the site knows. So after the page has opened
// or come to the front, keys press no button until the player has stopped writing.

/** People who write rarely pause for longer than this, also when they go on to the next field. */
const PAUSE_MS = 1000;

let isWriting = false;
let ignoresUntil = 0;
const start = ({ timeStamp } = new Event('')): void => {
  isWriting = false;
  ignoresUntil = timeStamp + DOUBLE_CLICK_MS;
};
start();
addEventListener('focus', start);
document.addEventListener('visibilitychange', start);

addEventListener(
  'keydown',
  ({ key, timeStamp }) => {
    if (timeStamp >= ignoresUntil) return;
    isWriting ||= /^\S$/.test(key);
    if (isWriting) ignoresUntil = timeStamp + PAUSE_MS;
  },
  { capture: true },
);

addEventListener(
  'click',
  event => {
    // Clicks by keyboard have the `detail` 0. Enter in a field also clicks the form's button.
    const isKey = event.isTrusted && event.detail === 0 && !isTyping();
    if (!isKey || event.timeStamp >= ignoresUntil) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  },
  { capture: true },
);
