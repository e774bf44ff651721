import './window.css';
import { el } from '../base/dom.ts';
import { icon } from '../base/icons.ts';
import { trapFocus } from './focus.ts';

type Content = Node | string | null | false | undefined;

interface WindowOptions {
  /** CSS classes of the dark background, which covers the whole host element. */
  name: string;
  /** Additional CSS classes of the panel. */
  panel?: string;
  title?: string;
  /** The window's name for screen readers; by default, its title. */
  label?: string;
  role?: 'dialog' | 'alertdialog';
  closable?: boolean;
  content: Content[];
  onClose?(): void;
}

export interface Shown {
  overlay: HTMLElement;
  panel: HTMLElement;
  body: HTMLElement;
  close(): void;
}

export const closeButton = (close: () => void, label = 'Închide'): HTMLButtonElement =>
  el(
    'button',
    { type: 'button', class: 'round close', 'aria-label': label, onClick: close },
    icon('x'),
  );

/**
 * Calls `close` for a click on the dark background, unless the button was pressed inside the panel,
 * for example to select text.
 */
export function closeOnBackground(ground: HTMLElement, close: () => void): void {
  let began = false;
  ground.addEventListener('pointerdown', event => {
    began = event.target === ground;
  });
  ground.addEventListener('click', event => {
    if (began && event.target === ground) close();
  });
}

/**
 * Stops key events inside a window, so that typing doesn't trigger the game's keyboard shortcuts.
 */
export function blockGameKeys(box: HTMLElement): void {
  for (const type of ['keydown', 'keyup', 'keypress'])
    box.addEventListener(type, event => event.stopPropagation());
}

/**
 * Shows an error message and scrolls to it, because it may be outside the visible part of the form.
 */
export function showError(line: HTMLElement, text: string): void {
  line.textContent = text;
  line.scrollIntoView({ block: 'nearest' });
}

/** Opens a window with a title, a × and content that scrolls. */
export function showWindow(host: HTMLElement, options: WindowOptions): Shown {
  const { name, panel: kind = '', title, role = 'dialog', closable = true } = options;
  const close = () => {
    if (!overlay.isConnected) return;
    overlay.remove();
    release();
    options.onClose?.();
  };
  const cross = closable && closeButton(close);
  const body = el('div', { class: 'body scroll' }, ...options.content);
  const panel = el(
    'section',
    { class: `panel ${kind}` },
    title ? el('header', { class: 'head' }, el('h2', { class: 'title' }, title), cross) : cross,
    body,
  );
  const overlay = el(
    'div',
    {
      class: `overlay shell ${name}`,
      role,
      'aria-modal': 'true',
      'aria-label': options.label ?? title,
    },
    panel,
  );
  closeOnBackground(overlay, close);
  blockGameKeys(overlay);
  host.append(overlay);
  const release = trapFocus(overlay, close);
  return { overlay, panel, body, close };
}
