import { isTyping } from '../../base/dom.ts';
import { NOTICE_MS } from '../../base/noticed.ts';

// Controls appear, move and change their meaning during a game: the betting fields lie behind the
// table list, and BET becomes FOLD. Players can't react to such a change at once. A press on a
// control that has only just come under the pointer was meant for the previous one, so it is
// ignored. The same applies to a second press of a key if the focus has moved meanwhile.

/** A player who still presses this long after a change means the new control. */
const INSIST_MS = 1500;
const CHECK_MS = 50;
/** Repeated presses of a finger hit slightly different places. */
const SAME_PLACE_PX = 20;
const CONTROL = 'button, a, label, input, select, [role="button"]';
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

/** Returns the first word of a label. Numbers are amounts or remaining seconds. */
const meaning = (label: string): string => label.match(/\p{L}+/u)?.[0] ?? '';

/**
 * Some controls are drawn again after each press, so an equal label also means the same one. Tables
 * have equal labels, but different ids.
 */
const isSame = (a: Seen, b: Seen): boolean =>
  a.control === b.control
    ? meaning(a.label) === meaning(b.label)
    : a.label !== '' && a.label === b.label && a.control?.id === b.control?.id;

const isQuick = ({ target }: Event): boolean =>
  target instanceof Element && target.closest(QUICK) !== null;

/**
 * Returns whether a press comes too soon after a change. Each ignored press starts the time again,
 * so that the third press of a triple click is ignored, too.
 */
const isTooSoon = (now: number, changedAt: number, ignoredAt: number): boolean =>
  now - Math.max(changedAt, ignoredAt) < NOTICE_MS && now - changedAt < INSIST_MS;

function ignore(event: Event): void {
  event.preventDefault();
  event.stopImmediatePropagation();
}

// Mouse, finger and pen

/** The last place of the pointer, and the control there. */
let place: { x: number; y: number } | undefined;
let under = see(null);
/** What lay there before the last change. */
let previous = under;
let changedAt = -Infinity;
let ignoredAt = -Infinity;

const seePlace = (): Seen => see(place ? document.elementFromPoint(place.x, place.y) : null);

function check(): void {
  const now = seePlace();
  if (!isSame(now, under)) {
    // HIT in blackjack disappears until the table has replied. If a control returns unchanged so
    // soon, the pause counts from when it disappeared; a slow connection must not prolong it.
    const isBack =
      now.control === previous.control &&
      now.label === previous.label &&
      performance.now() - changedAt < NOTICE_MS;
    if (!isBack) changedAt = performance.now();
    previous = under;
  }
  under = now;
}
setInterval(check, CHECK_MS);

function follow({ clientX: x, clientY: y }: PointerEvent): void {
  check();
  if (place && Math.hypot(x - place.x, y - place.y) < SAME_PLACE_PX) return;
  const before = under;
  place = { x, y };
  under = seePlace();
  // The player has moved to another control, which was visible before.
  if (!under.control || under.control !== before.control) changedAt = -Infinity;
}

/** The pointer whose current press is ignored. */
let ignoredPointer: number | undefined;

const listen = <Name extends keyof WindowEventMap>(
  name: Name,
  run: (event: WindowEventMap[Name]) => void,
): void => addEventListener(name, run, { capture: true });

// Scrolling also changes what lies under the pointer, but the player does that deliberately.
listen('scroll', () => {
  place = undefined;
});
listen('pointermove', follow);
listen('pointerdown', event => {
  follow(event);
  const now = performance.now();
  const isNew = isTooSoon(now, changedAt, ignoredAt);
  ignoredPointer = isNew && !isQuick(event) ? event.pointerId : undefined;
  if (ignoredPointer === undefined) return;
  ignoredAt = now;
  ignore(event);
});
listen('pointerup', event => {
  if (event.pointerId === ignoredPointer) ignore(event);
});
for (const name of ['mousedown', 'mouseup', 'click'] as const)
  listen(name, event => {
    // Clicks by keyboard or script have the `detail` 0.
    if (ignoredPointer !== undefined && event.detail !== 0) ignore(event);
  });

// Keyboard

/** The control that was last pressed with a key, and when. */
let lastKey: (Seen & { at: number }) | undefined;
let ignoresKey = false;
let ignoredKeyAt = -Infinity;
/** The first event of the key that is held down. */
let first: KeyboardEvent | undefined;

listen('keydown', event => {
  const { key, repeat, timeStamp: at } = event;
  if (!repeat) first = event;
  if (key !== 'Enter' && key !== ' ') {
    // After another key, such as Tab, the next press is meant for the control that has the focus.
    lastKey = undefined;
    return;
  }
  if (isTyping()) return;
  const focused = see(document.activeElement);
  if (!focused.control) return;
  // A held key counts as one press. Browsers repeat the click for Enter. If a game has already
  // reacted to a held space bar, releasing it would press the focused button, too.
  if (repeat && (key === 'Enter' || first?.defaultPrevented)) return ignore(event);
  if (isQuick(event)) return;
  if (!repeat) {
    const hasMoved = lastKey !== undefined && !isSame(focused, lastKey);
    ignoresKey = hasMoved && isTooSoon(at, lastKey!.at, ignoredKeyAt);
    if (ignoresKey) ignoredKeyAt = at;
    else lastKey = { ...focused, at };
  }
  if (ignoresKey) ignore(event);
});
// Browsers press the focused button when the space bar is released.
listen('keyup', event => {
  if (ignoresKey && event.key === ' ') ignore(event);
  ignoresKey = false;
});
