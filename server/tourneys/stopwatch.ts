/**
 * Starts a stopwatch. The returned function returns the elapsed milliseconds. Changes of the system
 * clock don't affect it; if a test moves `now` forward, the stopwatch moves, too.
 */
export function stopwatch(now: () => number): () => number {
  const read = (): number => performance.now() + now() - Date.now();
  let seen = read();
  let passed = 0;
  return () => {
    const at = read();
    passed += Math.max(0, at - seen);
    seen = at;
    return passed;
  };
}
