import { isTyping } from '../../base/dom.ts';
import { isUsable } from '../../base/focus.ts';
import { DOUBLE_CLICK_MS, repeatedPress } from '../../base/noticed.ts';

// Controls appear, move and change their meaning during a game: the betting fields lie behind the
// table list, and BET becomes FOLD. The second press of a double click then hits something that the
// player hasn't seen yet, so it is ignored. The same applies to a double press of Enter or Space if
// the focus has moved meanwhile, or if the pressed button has lost it.

/**
 * Presses within this distance count as the same point, because a finger never hits a point
 * exactly.
 */
const SAME_POINT_PX = 20;
/**
 * Elements that react to a press. `.overlay` is the dark background of a window, which closes the
 * window.
 */
const CONTROL = 'button, a, label, input, select, [role="button"], .overlay';
/** Presses in these elements always count, because players press them quickly in a row. */
const QUICK = '[data-quick]';

interface Seen {
  control: Element | null;
  label: string;
}

const see = (element: Element | null): Seen => {
  const control = element?.closest(CONTROL) ?? null;
  return { control, label: control?.getAttribute('aria-label') ?? control?.textContent ?? '' };
};

/**
 * Returns the first word of a label. Numbers, such as amounts or remaining seconds, are ignored,
 * because they change without changing the button's meaning.
 */
const meaning = (label: string): string => label.match(/\p{L}+/u)?.[0] ?? '';

/**
 * Some games redraw a button after each press, so a new button with the same label and id counts as
 * the same control. The ids distinguish the buttons of different tables, whose labels are equal.
 */
const isSame = (a: Seen, b: Seen): boolean =>
  a.control === b.control
    ? meaning(a.label) === meaning(b.label)
    : a.label !== '' && a.label === b.label && a.control?.id === b.control?.id;

const isQuick = ({ target }: Event): boolean =>
  target instanceof Element && target.closest(QUICK) !== null;

function ignore(event: Event): void {
  event.preventDefault();
  event.stopImmediatePropagation();
}

/**
 * Recognises double presses of a pointer or of keys. `isOther` returns whether two presses hit
 * different controls.
 */
function followPresses(isOther: (now: Seen, last: Seen) => boolean) {
  let isRepeated = repeatedPress(DOUBLE_CLICK_MS);
  let last = see(null);
  return {
    /**
     * Returns whether this press belongs to a double click that began on another control. `at` is
     * the time of the press, because a busy page may handle it later.
     */
    hitOther(now: Seen, at: number): boolean {
      if (isRepeated(at) && isOther(now, last)) return true;
      isRepeated = repeatedPress(DOUBLE_CLICK_MS);
      isRepeated(at);
      last = now;
      return false;
    },
    /** Ends a series of presses. The next press begins a new one. */
    end(): void {
      isRepeated = repeatedPress(DOUBLE_CLICK_MS);
    },
  };
}

// Mouse, finger and pen

/** Where the last press was. */
let lastPoint = { x: 0, y: 0 };
/** The pointer of the last press. */
let lastPointer = 0;
/** The control on which the last press began. */
let pressed = see(null);
const isOther = (now: Seen, last: Seen): boolean => now.control !== null && !isSame(now, last);
const clicks = followPresses(isOther);
/** The pointer whose current press is ignored. */
let ignoredPointer: number | undefined;

const listen = <Name extends keyof WindowEventMap>(
  name: Name,
  run: (event: WindowEventMap[Name]) => void,
): void => addEventListener(name, run, { capture: true });

// A player who moves to another control or scrolls presses deliberately. The event `scroll` doesn't
// tell who scrolled: lists such as the moves of a chess match also scroll by themselves. The event
// `pointercancel` means that a finger has begun to scroll.
const follow = ({ clientX: x, clientY: y }: PointerEvent): void => {
  if (Math.hypot(x - lastPoint.x, y - lastPoint.y) < SAME_POINT_PX) return;
  lastPoint = { x, y };
  clicks.end();
};
listen('wheel', clicks.end);
listen('pointercancel', clicks.end);
listen('pointermove', event => {
  // A thumb that rests elsewhere also moves a little.
  if (event.pointerId === lastPointer) follow(event);
});
listen('pointerdown', event => {
  lastPointer = event.pointerId;
  pressed = see(event.target as Element);
  follow(event);
  // The second press of a finger may land beside the first and hit a neighbouring control, so the
  // control at the point of the first press counts. If there is none at that point, the browser has
  // moved the press to a control nearby, which is then the event's target.
  const there = see(document.elementFromPoint(lastPoint.x, lastPoint.y));
  const hit = there.control ? there : pressed;
  const isIgnored = clicks.hitOther(hit, event.timeStamp) && !isQuick(event);
  ignoredPointer = isIgnored ? event.pointerId : undefined;
  if (isIgnored) ignore(event);
});
listen('pointerup', event => {
  if (event.pointerId === ignoredPointer) ignore(event);
});
/**
 * Returns whether the pressed control has disappeared before the finger was lifted, for example
 * because the table list has closed. The browser then clicks the control behind it.
 */
const hasMissed = ({ target, pointerId }: PointerEvent): boolean =>
  pointerId === lastPointer &&
  pressed.control !== null &&
  !isUsable(pressed.control) &&
  isOther(see(target as Element), pressed);
for (const name of ['mousedown', 'mouseup', 'click'] as const)
  listen(name, event => {
    // Clicks by keyboard or script have the `detail` 0.
    if (event.detail === 0) return;
    if (ignoredPointer !== undefined || hasMissed(event as PointerEvent)) ignore(event);
  });

// Keyboard

// A button loses the focus when it is disabled or hidden; the + button, for example, is disabled at
// the highest stake. In many games, the next press of the same key would then start a round.
const keys = followPresses(
  (now, last) =>
    last.control !== null && (now.control ? !isSame(now, last) : !isUsable(last.control)),
);
let ignoresKey = false;
/** The first event of the key that is held down. */
let first: KeyboardEvent | undefined;

listen('keydown', event => {
  const { key, repeat } = event;
  // After another key, such as Tab, the next press is meant for the control that has the focus.
  if (key !== first?.key) keys.end();
  if (!repeat) first = event;
  if ((key !== 'Enter' && key !== ' ') || isTyping()) return;
  // A held key counts as one press. Browsers repeat the click for Enter. If a game has already
  // reacted to a held space bar, or if the focus has moved meanwhile, releasing it would press the
  // focused button, too.
  const isUsed = first?.defaultPrevented || first?.target !== event.target;
  if (repeat && (key === 'Enter' || isUsed)) return ignore(event);
  if (isQuick(event)) return;
  if (!repeat) ignoresKey = keys.hitOther(see(document.activeElement), event.timeStamp);
  if (ignoresKey) ignore(event);
});
// Browsers press the focused button when the space bar is released.
listen('keyup', event => {
  if (ignoresKey && event.key === ' ') ignore(event);
  ignoresKey = false;
});
