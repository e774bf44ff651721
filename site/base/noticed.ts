/**
 * People need longer than this to react to a change. A press that comes sooner was meant for what
 * was there before.
 */
export const REACTION_MS = 200;
/** The time that people need to notice a change and to hold back a press. */
export const NOTICE_MS = 400;
/** The usual time limit for double clicks. */
export const DOUBLE_CLICK_MS = 500;
/** If a player keeps pressing quickly for longer than this, further presses are deliberate. */
const INSIST_MS = 1500;

/**
 * Returns a function that tells whether a press belongs to a double or triple click. Pass it the
 * time of the press, because a busy page may handle the press later.
 */
export function repeatedPress(withinMs = NOTICE_MS) {
  let first = -Infinity;
  let last = -Infinity;
  return (now: number): boolean => {
    const isRepeated = now - last < withinMs && now - first < INSIST_MS;
    last = now;
    if (!isRepeated) first = now;
    return isRepeated;
  };
}

/**
 * Clicks a button because the player pressed a key or another button. Unlike `button.click()`,
 * keeps the time of that press, by which `repeatedPress` recognises double presses.
 */
export function forwardPress({ timeStamp }: Event, button: HTMLButtonElement): void {
  if (button.disabled) return;
  const click = new MouseEvent('click', { bubbles: true, cancelable: true });
  Object.defineProperty(click, 'timeStamp', { value: timeStamp });
  button.dispatchEvent(click);
}

/**
 * Remembers when a control last changed its action. A press right after such a change was meant for
 * the previous action and must not stake credit.
 */
export function followAction() {
  let action = '';
  let noticedAt = 0;
  let pressedAt = 0;
  /** Infinity while a button, finger or key is held down. */
  let releasedAt = 0;
  const listen = (names: string[], run: (event: Event) => void): void => {
    for (const name of names) addEventListener(name, run, { capture: true });
  };
  listen(['pointerdown', 'keydown'], event => {
    // Ignores the repeated events of a held key, and keys that can't press a control. Screen readers
    // hold down such keys, for example Control, while they click.
    if (event instanceof KeyboardEvent && (event.repeat || !/^(.|Enter)$/.test(event.key))) return;
    pressedAt = event.timeStamp;
    releasedAt = Infinity;
  });
  const end = ({ timeStamp }: Event): void => {
    releasedAt = timeStamp;
  };
  listen(['pointerup', 'pointercancel', 'keyup'], end);
  // After Alt+Tab, the browser doesn't report that the key has been released. Without `capture`,
  // this listener ignores single elements that lose the focus.
  addEventListener('blur', end);
  return {
    /** Sets the control's current action: any text that is different for each action. */
    changeTo(next: string, ms = NOTICE_MS): void {
      if (next === action) return;
      if (action) this.pause(ms);
      action = next;
    },
    /** Ignores presses for this time, for example after a control has appeared by itself. */
    pause(ms: number): void {
      noticedAt = Math.max(noticedAt, performance.now() + ms);
    },
    /**
     * Returns whether the player can have noticed the control's current action. Pass the time of a
     * click as `clickedAt`, because a busy page may handle the click later.
     */
    isNoticed(clickedAt = performance.now()): boolean {
      // Browsers click when a press ends, or a moment later, but the player decided to press when it
      // began. Screen readers click without a press.
      const isPress = clickedAt < releasedAt + REACTION_MS;
      return (isPress ? pressedAt : clickedAt) >= noticedAt;
    },
  };
}
