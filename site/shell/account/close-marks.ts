import { loadPicture } from '../../base/picture.ts';
import frame from '../../base/pictures/frame.webp';
import grain from '../../base/pictures/grain.webp';
import { scope } from '../../base/scope.ts';
import { holdFocus, holdsFocus } from '../focus.ts';
import { closeButton } from '../window.ts';

// Every game window gets the same round × in its corner and keeps the keyboard while it is open.
// × and Escape press the window's own closing button, so that the screen behind learns of it.

const CLOSING = ['ÎNAPOI LA JOC', 'ÎNCHIDE', 'OK', 'NU', 'ANULEAZĂ', 'ÎNAPOI', 'RENUNȚĂ'];

/** Whether a button says that it closes; its text may have been translated. */
function closes(button: HTMLButtonElement): boolean {
  const text = (button.textContent ?? '').trim().toUpperCase();
  return CLOSING.some(word => text === word || text === scope.VeskI18n?.t(word).toUpperCase());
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
    buttons.find(closes) ??
    (buttons.length === 1 ? buttons[0] : undefined)
  );
}

function press(box: HTMLElement): void {
  const own = closingButton(box);
  if (own) own.click();
  else box.hidden = true;
}

function mark(box: HTMLElement): void {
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
  // Written anew it would be news for the observer below, which would look again, and so on.
  const hasOwn = isShown(box.querySelector('#mX'));
  if (cross.hidden !== hasOwn) cross.hidden = hasOwn;
}

const releases = new Map<HTMLElement, () => void>();

function guard(open: HTMLElement[]): void {
  for (const [box, release] of releases) {
    if (open.includes(box)) continue;
    releases.delete(box);
    release();
  }
  for (const box of open)
    if (!holdsFocus(box))
      releases.set(
        box,
        holdFocus(box, () => press(box)),
      );
}

export function markWindows(): void {
  // Loaded ahead: the first window may be the one that tells of a lost connection.
  for (const src of [frame, grain]) void loadPicture(src);
  let waiting = false;
  const scan = () => {
    waiting = false;
    const open = gameWindows();
    for (const box of open) mark(box);
    guard(open);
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
