const drawn = new WeakMap<Element, string>();

/**
 * Rebuilds an element's content, but only if the values that it depends on have changed. An
 * unnecessary rebuild would undo translations and could lose a click.
 */
export function redraw(host: Element, dependencies: unknown, build: () => (Node | string)[]): void {
  const key = JSON.stringify(dependencies);
  if (drawn.get(host) === key) return;
  drawn.set(host, key);
  host.replaceChildren(...build());
}
