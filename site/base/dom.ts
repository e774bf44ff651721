type Child = Node | string | number | null | undefined | false;
type Props = Record<string, unknown>;

export const byId = <T extends Element = HTMLElement>(id: string): T | null =>
  document.getElementById(id) as unknown as T | null;

/** An element that the page's frame promises; without it the page cannot work. */
export function need<T extends Element = HTMLElement>(id: string): T {
  const element = byId<T>(id);
  if (!element) throw new Error(`The page has no element "${id}"`);
  return element;
}

/**
 * Builds an element. Texts become text nodes, so what people typed can never turn into markup.
 * `class`, `style` and attributes go by name, `on…` takes a listener, `dataset` a record.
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

/** Turns markup of our own into one element. */
export function markup<T extends Element = HTMLElement>(html: string): T {
  const template = document.createElement('template');
  template.innerHTML = html.trim();
  return template.content.firstElementChild as T;
}

/** Runs once the page's markup has been read; at once when it has. */
export function ready(run: () => void): void {
  if (document.readyState === 'loading')
    document.addEventListener('DOMContentLoaded', run, { once: true });
  else run();
}

/** Whether the player is typing: keys then write instead of playing. */
export function typing(): boolean {
  const field = document.activeElement;
  return (
    field instanceof HTMLElement &&
    (field.isContentEditable || field.matches('input, textarea, select'))
  );
}

/** A press on one button is a press on another, which does what it does at that moment. */
export const standFor = (id: string, other: string): void =>
  need(id).addEventListener('click', () => byId(other)?.click());
