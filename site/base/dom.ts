type Child = Node | string | number | null | undefined | false;
type Props = Record<string, unknown>;

export const byId = <T extends Element = HTMLElement>(id: string): T | null =>
  document.getElementById(id) as unknown as T | null;

/** Returns an element without which the page can't work; throws if it is missing. */
export function need<T extends Element = HTMLElement>(id: string): T {
  const element = byId<T>(id);
  if (!element) throw new Error(`The page has no element "${id}"`);
  return element;
}

/**
 * Creates an HTML element. Strings become text nodes, so that text typed by users can never become
 * markup. `props` contains attributes, event listeners (`on…`) and a `dataset` record.
 */
export function el<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  props: Props = {},
  ...children: Child[]
): HTMLElementTagNameMap[K] {
  const element = document.createElement(tag);
  for (const [name, value] of Object.entries(props)) {
    if (value === undefined || value === null || value === false) continue;
    if (name === 'dataset') Object.assign(element.dataset, value);
    else if (name.startsWith('on') && typeof value === 'function')
      element.addEventListener(name.slice(2).toLowerCase(), value as EventListener);
    else element.setAttribute(name, value === true ? '' : String(value));
  }
  element.append(
    ...children.filter(isShown).map(child => (child instanceof Node ? child : `${child}`)),
  );
  return element;
}

const isShown = (child: Child): child is Node | string | number =>
  child !== null && child !== undefined && child !== false;

/** Creates an element from our own markup; not safe for text typed by users. */
export function markup<T extends Element = HTMLElement>(html: string): T {
  const template = document.createElement('template');
  template.innerHTML = html.trim();
  return template.content.firstElementChild as T;
}

/** Runs a function when the document has been parsed, or at once if it already is. */
export function ready(run: () => void): void {
  if (document.readyState === 'loading')
    document.addEventListener('DOMContentLoaded', run, { once: true });
  else run();
}

/** Returns whether the player is typing into a form field; keys must not control the game then. */
export function isTyping(): boolean {
  const field = document.activeElement;
  return (
    field instanceof HTMLElement &&
    (field.isContentEditable || field.matches('input, textarea, select'))
  );
}

/**
 * Returns whether a form field may get the focus without a press on it. On touch screens, the
 * on-screen keyboard would cover half of the page.
 */
export const mayAutofocus = (): boolean => !matchMedia('(pointer: coarse)').matches;

/** Forwards clicks from one button to another. */
export const forwardClicks = (id: string, other: string): void =>
  need(id).addEventListener('click', () => byId(other)?.click());
