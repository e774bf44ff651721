/**
 * Starts a stopwatch. The returned function returns the elapsed milliseconds, which never decrease,
 * even if the system clock is set back.
 */
export function stopwatch(now: () => number): () => number {
  let seen = now();
  let passed = 0;
  return () => {
    const at = now();
    passed += Math.max(0, at - seen);
    seen = at;
    return passed;
  };
}
