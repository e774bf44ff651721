import { makeInertUnder } from '../base/inert.ts';

// Focus trap for windows: Tab stays inside the top window, Escape closes it, and the element that
// had the focus before gets it back. Everything behind the window is inert.

interface FocusTrap {
  box: HTMLElement;
  close(): void;
  before: Element | null;
  uncover(): void;
}

const traps: FocusTrap[] = [];

const REACHABLE = 'a[href], button, input, select, textarea, summary, [tabindex]';

const isShown = (element: Element): boolean => element.getClientRects().length > 0;

const reachable = (box: HTMLElement): HTMLElement[] =>
  [...box.querySelectorAll<HTMLElement>(REACHABLE)].filter(
    element => element.tabIndex >= 0 && !element.matches(':disabled') && isShown(element),
  );

/**
 * Forgets windows that disappeared without being closed. Returns the element that had the focus
 * before they opened.
 */
function removeVanished(): Element | null {
  let before: Element | null = null;
  for (let i = traps.length - 1; i >= 0; i--)
    if (!isShown(traps[i].box)) {
      const [vanished] = traps.splice(i, 1);
      vanished.uncover();
      before = vanished.before;
    }
  return before;
}

/** Whether a window is open. Offers and other automatic windows then have to wait. */
export function isWindowOpen(): boolean {
  removeVanished();
  return traps.length > 0;
}

export const hasFocusTrap = (box: HTMLElement): boolean => traps.some(each => each.box === box);

/**
 * Keeps the focus inside a window that has just been shown. Returns a function that releases it.
 */
export function trapFocus(box: HTMLElement, close: () => void): () => void {
  const vanished = removeVanished();
  const active = document.activeElement;
  const before = active === document.body ? vanished : active;
  const entry: FocusTrap = { box, close, before, uncover: makeInertUnder(box) };
  traps.push(entry);
  if (!box.contains(active)) {
    // Focuses the window instead of its first button, which would show a focus ring after a touch.
    box.tabIndex = -1;
    box.focus({ preventScroll: true });
  }
  let holds = true;
  const release = () => {
    if (!holds) return;
    holds = false;
    watch.disconnect();
    const at = traps.indexOf(entry);
    if (at >= 0) traps.splice(at, 1);
    entry.uncover();
    const now = document.activeElement;
    const lost = now === null || now === document.body || box.contains(now);
    if (lost && entry.before instanceof HTMLElement && entry.before.isConnected)
      entry.before.focus({ preventScroll: true });
  };
  // Other code may hide or remove the window without closing it; the page behind must not stay
  // inert.
  const watch = new MutationObserver(() => (box.hidden || !box.isConnected) && release());
  watch.observe(box, { attributes: true, attributeFilter: ['hidden'] });
  if (box.parentNode) watch.observe(box.parentNode, { childList: true });
  return release;
}

function moveFocus(box: HTMLElement, event: KeyboardEvent): void {
  const stops = reachable(box);
  const first = stops[0];
  const last = stops.at(-1);
  const active = document.activeElement;
  const inside = active !== null && active !== box && box.contains(active);
  const leaves = event.shiftKey ? active === first : active === last;
  if (inside && !leaves) return;
  event.preventDefault();
  (event.shiftKey ? last : first)?.focus();
}

addEventListener(
  'keydown',
  event => {
    if (event.key !== 'Tab' && event.key !== 'Escape') return;
    removeVanished();
    const top = traps.at(-1);
    if (!top) return;
    if (event.key === 'Tab') {
      moveFocus(top.box, event);
      return;
    }
    event.preventDefault();
    event.stopImmediatePropagation();
    top.close();
  },
  { capture: true },
);
