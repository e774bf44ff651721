/** Returns whether a control is enabled and visible, so that it can have the focus. */
export const isUsable = (control: Element): boolean =>
  !control.matches(':disabled, [hidden]') && control.getClientRects().length > 0;

/**
 * Gives the keyboard focus back to a button that lost it by being disabled. If the button is still
 * disabled or hidden, `next` gets the focus. Does nothing if the player has moved the focus.
 */
export function restoreFocus(button: Element | null, next?: HTMLElement): void {
  const { activeElement, body } = document;
  if (!(button instanceof HTMLElement) || button === body) return;
  // Browsers remove the focus from a hidden or disabled button only when they draw the next frame.
  if (activeElement !== body && activeElement !== button) return;
  (isUsable(button) ? button : next)?.focus({ preventScroll: true });
}
