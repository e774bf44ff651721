const drawn = new WeakMap<Element, string>();

/**
 * Builds what an element holds anew, but only when the facts it shows have changed: what stands
 * there may have been translated, and somebody may be about to press it.
 */
export function redraw(host: Element, facts: unknown, build: () => (Node | string)[]): void {
  const key = JSON.stringify(facts);
  if (drawn.get(host) === key) return;
  drawn.set(host, key);
  host.replaceChildren(...build());
}
