// Browsers send `click` only for the first finger on the screen. While a thumb rests on a slider or
// on the board, a tap with another finger would do nothing, so its click is sent here.

/** A longer press isn't a tap, for example that of a resting finger. */
const TAP_MS = 500;
/** A finger that moves further than this drags or zooms. Browsers use a similar limit for taps. */
const TAP_PX = 15;

let press: PointerEvent | undefined;

addEventListener('pointerdown', event => {
  press = event;
});
addEventListener('pointerup', event => {
  const { isPrimary, pointerId, target, timeStamp, clientX, clientY } = event;
  if (isPrimary || press?.pointerId !== pointerId || timeStamp - press.timeStamp > TAP_MS) return;
  if (Math.hypot(clientX - press.clientX, clientY - press.clientY) > TAP_PX) return;
  const button = target instanceof Element ? target.closest('button') : null;
  const below = document.elementFromPoint(clientX, clientY);
  // A finger that has left the button doesn't press it.
  if (!below || !button?.contains(below) || button.disabled) return;
  const place = { clientX, clientY, detail: 1 }; // 0 would be a click by keyboard
  const click = new MouseEvent('click', { bubbles: true, cancelable: true, ...place });
  // Keeps the time of the tap. Some controls compare it with the time of their last change, and a
  // busy page may handle the click later.
  Object.defineProperty(click, 'timeStamp', { value: timeStamp });
  below.dispatchEvent(click);
});
