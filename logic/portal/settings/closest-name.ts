/** Counts the letters that must be changed, added or removed to turn one word into the other. */
function differences(a: string, b: string): number {
  let row = Array.from({ length: b.length + 1 }, (_, i) => i);
  for (const letter of a) {
    const next = [row[0] + 1];
    for (const [i, other] of [...b].entries()) {
      next.push(Math.min(next[i] + 1, row[i + 1] + 1, row[i] + (letter === other ? 0 : 1)));
    }
    row = next;
  }
  return row[b.length];
}

/** Returns the name that was probably meant, or undefined if none is similar. */
export function closestName(written: string, names: string[]): string | undefined {
  const [best] = names
    .map(name => ({ name, count: differences(written.toLowerCase(), name.toLowerCase()) }))
    .sort((a, b) => a.count - b.count);
  return best && best.count <= 0.4 * best.name.length ? best.name : undefined;
}
