import { el, need } from '../base/dom.ts';
import { trapFocus } from '../shell/focus.ts';
import { closeButton, closeOnBackground, showError } from '../shell/window.ts';
import { loadAccount } from './state.ts';

let release = () => {};

export function closeDialog(): void {
  const modal = need('modal');
  if (modal.hidden) return;
  modal.hidden = true;
  modal.classList.remove('on');
  release();
}

export const bindDialog = (): void => closeOnBackground(need('modal'), closeDialog);

/** Opens the page's dialog, or replaces its title and content if it is already open. */
export function showDialog(title: string, ...content: (Node | false)[]): void {
  const modal = need('modal');
  const cross = closeButton(closeDialog);
  cross.id = 'mx';
  need('mbox').replaceChildren(
    el('header', { class: 'head' }, el('h2', { class: 'title' }, title), cross),
    el('div', { class: 'body' }, ...content.filter(each => each !== false)),
  );
  modal.setAttribute('aria-label', title);
  if (!modal.hidden) return;
  modal.hidden = false;
  modal.classList.add('on');
  release = trapFocus(modal, closeDialog);
}

export const button = (text: string, look: string, press: () => void, id?: string) =>
  el('button', { type: 'button', class: `button ${look}`, id, onClick: press }, text);

interface Field {
  key: string;
  label: string;
  type: 'text' | 'email' | 'password';
  value?: string;
}

interface Form {
  title: string;
  fields: Field[];
  ok: string;
  danger?: boolean;
  /** Submits the form. `typed` contains the entered texts by field key. */
  run(typed: Record<string, string>): Promise<void>;
}

/**
 * Returns the `autocomplete` attribute. The browser fills in no stored passwords: the question for the
 * present one makes sure that the player is there.
 */
function hint({ type }: Field): string {
  if (type === 'email') return 'email';
  return type === 'password' ? 'new-password' : 'off';
}

export function showForm({ title, fields, ok, danger, run }: Form): void {
  const inputs = fields.map(field => {
    const input = el('input', {
      class: 'input',
      id: `f_${field.key}`,
      type: field.type,
      autocomplete: hint(field),
      maxlength: field.key === 'name' && 16,
    });
    input.value = field.value ?? '';
    return input;
  });
  const error = el('p', { id: 'ferr', class: 'error-text', role: 'alert' });
  const submit = el(
    'button',
    { type: 'submit', id: 'fok', class: `button ${danger ? 'danger' : 'gold'}` },
    ok,
  );
  const form = el(
    'form',
    { novalidate: true },
    ...fields.map((field, at) =>
      el('label', { class: 'field' }, el('span', {}, field.label), inputs[at]),
    ),
    error,
    el('div', { class: 'choices' }, button('Renunță', 'alt', closeDialog, 'fcancel'), submit),
  );
  form.addEventListener('submit', async event => {
    event.preventDefault();
    submit.disabled = true;
    error.textContent = '';
    try {
      await run(Object.fromEntries(fields.map(({ key }, at) => [key, inputs[at].value])));
      closeDialog();
      void loadAccount(true);
    } catch (failure) {
      showError(error, (failure as Error).message || 'Nu a mers.');
      submit.disabled = false;
    }
  });
  showDialog(title, form);
  setTimeout(() => inputs[0].focus(), 30);
}
