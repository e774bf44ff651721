import { loadPicture } from '../../base/picture.ts';
import frame from '../../base/pictures/frame.webp';
import grain from '../../base/pictures/grain.webp';
import { scope } from '../../base/scope.ts';
import { hasFocusTrap, trapFocus } from '../focus.ts';
import { closeButton } from '../window.ts';

// Adds a round × to every window of a game and keeps the keyboard focus inside while it is open.
// The × and Escape click the window's own close button, so that the game's code notices it.

const CLOSE_TEXTS = ['ÎNAPOI LA JOC', 'ÎNCHIDE', 'OK', 'NU', 'ANULEAZĂ', 'ÎNAPOI', 'RENUNȚĂ'];

/** Whether a button's text means "close", in Romanian or in the language of the page. */
function isCloseButton(button: HTMLButtonElement): boolean {
  const text = (button.textContent ?? '').trim().toUpperCase();
  return CLOSE_TEXTS.some(word => text === word || text === scope.VeskI18n?.t(word).toUpperCase());
}

const isShown = (element: Element | null): boolean => (element?.getClientRects().length ?? 0) > 0;

const gameWindows = (): HTMLElement[] =>
  [...document.querySelectorAll<HTMLElement>('.overlay[role="dialog"], #modal')].filter(
    each => !each.hidden && !each.matches('.shell, #lobby, .lobby, .gfull'),
  );

function closingButton(box: HTMLElement): HTMLButtonElement | undefined {
  const buttons = [...box.querySelectorAll('button')].filter(
    button => isShown(button) && !button.disabled && !button.classList.contains('vq-x'),
  );
  return (
    buttons.find(button => /close$/i.test(button.id)) ??
    buttons.find(isCloseButton) ??
    (buttons.length === 1 ? buttons[0] : undefined)
  );
}

function press(box: HTMLElement): void {
  const own = closingButton(box);
  if (own) own.click();
  else box.hidden = true;
}

function addCloseButton(box: HTMLElement): void {
  const panel = box.querySelector<HTMLElement>(':scope > .panel') ?? box.firstElementChild;
  if (!(panel instanceof HTMLElement)) return;
  let cross = panel.querySelector<HTMLElement>('.vq-x');
  if (!cross) {
    cross = closeButton(() => press(box));
    cross.classList.add('vq-x');
    cross.addEventListener('click', event => event.stopPropagation());
    if (getComputedStyle(panel).position === 'static') panel.style.position = 'relative';
    panel.append(cross);
  }
  // Hides our × if the window shows one of its own. Changes the attribute only if necessary,
  // because every change triggers the observer below, which calls this function again.
  const hasOwn = isShown(box.querySelector('#mX'));
  if (cross.hidden !== hasOwn) cross.hidden = hasOwn;
}

const releases = new Map<HTMLElement, () => void>();

function updateFocusTraps(open: HTMLElement[]): void {
  for (const [box, release] of releases) {
    if (open.includes(box)) continue;
    releases.delete(box);
    release();
  }
  for (const box of open)
    if (!hasFocusTrap(box))
      releases.set(
        box,
        trapFocus(box, () => press(box)),
      );
}

export function addCloseButtons(): void {
  // Preloads the pictures of windows, because the first window may report a lost connection.
  for (const src of [frame, grain]) void loadPicture(src);
  let waiting = false;
  const scan = () => {
    waiting = false;
    const open = gameWindows();
    for (const box of open) addCloseButton(box);
    updateFocusTraps(open);
  };
  scan();
  new MutationObserver(() => {
    if (waiting) return;
    waiting = true;
    setTimeout(scan, 30);
  }).observe(document.body, {
    childList: true,
    subtree: true,
    attributes: true,
    attributeFilter: ['hidden'],
  });
}
