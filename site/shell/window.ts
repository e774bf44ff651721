import './window.css';
import { el } from '../base/dom.ts';
import { icon } from '../base/icons.ts';
import { holdFocus } from './focus.ts';

type Content = Node | string | null | false | undefined;

interface WindowOptions {
  /** Classes of the dark ground, which covers the whole host. */
  name: string;
  /** Further classes of the box. */
  panel?: string;
  title?: string;
  /** Said by screen readers; the title when absent. */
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

/** Runs `close` for a press on the dark ground, not for one that began inside the box. */
export function closeOnGround(ground: HTMLElement, close: () => void): void {
  let began = false;
  ground.addEventListener('pointerdown', event => {
    began = event.target === ground;
  });
  ground.addEventListener('click', event => {
    if (began && event.target === ground) close();
  });
}

/** Key shortcuts of the game behind must not answer to what is typed in a window. */
export function keepKeys(box: HTMLElement): void {
  for (const type of ['keydown', 'keyup', 'keypress'])
    box.addEventListener(type, event => event.stopPropagation());
}

/** Says what went wrong; the line may stand below the edge when a keyboard's "Go" sends the form. */
export function complain(line: HTMLElement, text: string): void {
  line.textContent = text;
  line.scrollIntoView({ block: 'nearest' });
}

/** Shows one of the shell's windows: a framed box with head, × and a body that scrolls. */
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
  closeOnGround(overlay, close);
  keepKeys(overlay);
  host.append(overlay);
  const release = holdFocus(overlay, close);
  return { overlay, panel, body, close };
}
