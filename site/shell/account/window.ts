import './account.css';
import { el, need } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import { trapFocus } from '../focus.ts';
import { blockGameKeys, closeButton, closeOnBackground, showError } from '../window.ts';

type Content = Node | string | false | null | undefined;

// The account window. It shows one view at a time; each view replaces the previous one.

const panel = el('section', { class: 'panel vq-account-panel' });
const shade = el(
  'div',
  {
    id: 'vq-account-shade',
    class: 'overlay shell vq-account-shade',
    role: 'dialog',
    'aria-modal': 'true',
    'aria-label': 'Contul meu',
    hidden: true,
  },
  panel,
);
let release = () => {};
let view = '';
let onClose = () => {};

export const isOpen = (): boolean => !shade.hidden;

/** Whether the window is open and shows the view with this title. */
export const isShowing = (title: string): boolean => isOpen() && view === title;

export function close(): void {
  if (shade.hidden) return;
  shade.hidden = true;
  release();
  onClose();
}

/** Sets a function that runs when the player closes the window while it shows the current view. */
export function whenClosed(run: () => void): void {
  onClose = run;
}

closeOnBackground(shade, close);
blockGameKeys(shade);

export const addWindow = (): void => need('stage').append(shade);

/** Shows a view, and opens the window if necessary. */
export function show(title: string, ...content: Content[]): void {
  view = title;
  onClose = () => {};
  const cross = closeButton(close);
  cross.classList.add('vq-close');
  panel.replaceChildren(
    el('header', { class: 'head' }, el('h2', { class: 'title' }, title), cross),
    el('div', { class: 'body scroll' }, ...content),
  );
  if (shade.hidden) {
    shade.hidden = false;
    release = trapFocus(shade, close);
  } else shade.focus({ preventScroll: true });
}

export const reload = (): void => location.reload();

// ---------- Parts of views ----------

export const info = (...text: Content[]): HTMLElement => el('p', { class: 'vq-info' }, ...text);

/** Returns an element with a name or an e-mail address, which is excluded from translation. */
export const typed = (text: string): HTMLElement => el('span', { 'data-noi18n': true }, text);

export const errorLine = (text = ''): HTMLElement =>
  el('p', { class: 'vq-error error-text', role: 'alert' }, text);

export const action = (text: string, press: () => void, look = ''): HTMLButtonElement =>
  el('button', { type: 'button', class: `button ${look}`, onClick: press }, text);

export const secondary = (text: string, press: () => void): HTMLButtonElement =>
  action(text, press, 'alt secondary');

export const actions = (...buttons: Content[]): HTMLElement =>
  el('div', { class: 'vq-actions' }, ...buttons);

export const textLink = (text: string, press: () => void): HTMLButtonElement =>
  el('button', { type: 'button', class: 'vq-link', onClick: press }, text);

export const bonus = (amount: number): HTMLElement =>
  el(
    'div',
    { class: 'vq-bonus' },
    el('b', { class: 'amount' }, `+${fmt(amount)}`),
    el('span', { class: 'label' }, 'PUNCTE GRATUITE'),
  );

export interface Field {
  id: string;
  label: string;
  value?: string;
  /** The `autocomplete` attribute; by default, it depends on the id. */
  hint?: string;
}

const TYPES: Record<string, string> = {
  email: 'email',
  password: 'password',
  old: 'password',
  new: 'password',
};
/**
 * Only the sign-in form lets the browser fill in a stored password. The question for the present
 * password makes sure that the player is there.
 */
const HINTS: Record<string, string> = {
  email: 'email',
  password: 'current-password',
  name: 'nickname',
  conf: 'off',
};

export function field({
  id,
  label,
  value = '',
  hint = HINTS[id] ?? 'new-password',
}: Field): HTMLLabelElement {
  const input = el('input', {
    class: 'input',
    id,
    name: id,
    type: TYPES[id] ?? 'text',
    autocomplete: hint,
  });
  input.value = value;
  return el('label', { class: 'field' }, el('span', {}, label), input);
}

export const inputValue = (id: string): string =>
  panel.querySelector<HTMLInputElement>(`#${id}`)?.value ?? '';

/**
 * Runs a button's action and disables the button meanwhile. If the action fails, shows the error,
 * or `defaultMessage` if it has no message, and keeps what the player has entered.
 */
export async function runAction(
  button: HTMLButtonElement,
  error: HTMLElement,
  run: () => Promise<unknown>,
  defaultMessage: string,
): Promise<void> {
  button.disabled = true;
  error.textContent = '';
  try {
    await run();
  } catch (failure) {
    showError(error, (failure as Error).message || defaultMessage);
    button.disabled = false;
  }
}
