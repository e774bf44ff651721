// When several fingers touch the screen at the same time, browsers send no `click` for them: a tap
// would do nothing while the other thumb still presses another button or rests on a slider. The
// clicks of such taps are sent here.

/** A longer press isn't a tap, for example that of a resting finger. */
const TAP_MS = 500;
/** A finger that moves further than this drags or zooms. Browsers use a similar limit for taps. */
const TAP_PX = 15;

interface Press {
  began: PointerEvent;
  /** Whether another finger was on the screen at the same time, even outside the page's frame. */
  isShared: boolean;
  /** False once the finger has moved or its click has been sent. */
  mayClick: boolean;
}

/**
 * Of the links, only those that look like buttons are included: a hand that rests on the screen must
 * not leave the page.
 */
const CONTROL = 'button, a.button, input, label, summary, [role="button"]';

/** The fingers on the screen, by `pointerId`, in the order in which they touched it. */
const presses = new Map<number, Press>();

/** Clicks the control under this finger if the press is a tap. `now` is the time of the click. */
function click(press: Press, now: number): void {
  const { target, timeStamp, clientX, clientY } = press.began;
  if (!press.isShared || !press.mayClick || now - timeStamp > TAP_MS) return;
  press.mayClick = false;
  const control = target instanceof Element ? target.closest(CONTROL) : null;
  const below = document.elementFromPoint(clientX, clientY);
  // Something else may cover the button by now.
  if (!below || !control?.contains(below) || control.matches(':disabled')) return;
  const place = { clientX, clientY, detail: 1 }; // 0 would be a click by keyboard
  const event = new MouseEvent('click', { bubbles: true, cancelable: true, ...place });
  // Keeps the time of the tap. Some controls compare it with the time of their last change, and a
  // busy page may handle the click later.
  Object.defineProperty(event, 'timeStamp', { value: now });
  below.dispatchEvent(event);
  // Browsers focus a text field when it is pressed; a click alone doesn't.
  if (below instanceof HTMLInputElement) below.focus();
}

function follow({ pointerId, clientX, clientY }: PointerEvent): void {
  const press = presses.get(pointerId);
  if (!press) return;
  const { began } = press;
  if (Math.hypot(clientX - began.clientX, clientY - began.clientY) > TAP_PX) press.mayClick = false;
}

addEventListener('pointerdown', event => {
  if (event.pointerType !== 'touch') return;
  // The first finger of a new gesture: no other one can be left.
  if (event.isPrimary) presses.clear();
  for (const other of presses.values()) other.isShared = true;
  presses.set(event.pointerId, { began: event, isShared: !event.isPrimary, mayClick: true });
});
addEventListener('pointermove', follow, { capture: true });
addEventListener('pointercancel', ({ pointerId }) => presses.delete(pointerId));

// Taps count in the order in which they began, even if the second thumb is lifted first: a player
// who holds a reel with one thumb and presses START with the other must not pay for a spin without
// the held reel. START reacts to `pointerup`, so the clicks of earlier taps are sent before that.
const clickEarlier = (event: PointerEvent): void => {
  follow(event);
  if (!presses.has(event.pointerId)) return;
  for (const [finger, press] of presses) {
    if (finger === event.pointerId) return;
    click(press, event.timeStamp);
  }
};
addEventListener('pointerup', clickEarlier, { capture: true });
addEventListener('pointerup', ({ pointerId, timeStamp }) => {
  const press = presses.get(pointerId);
  presses.delete(pointerId);
  if (press) click(press, timeStamp);
});
