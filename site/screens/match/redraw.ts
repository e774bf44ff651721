const drawn = new WeakMap<Element, string>();

/**
 * Rebuilds an element's content, but only if the `facts` that it shows have changed. An unnecessary
 * rebuild would undo translations and could lose a click.
 */
export function redraw(host: Element, facts: unknown, build: () => (Node | string)[]): void {
  const key = JSON.stringify(facts);
  if (drawn.get(host) === key) return;
  drawn.set(host, key);
  host.replaceChildren(...build());
}
