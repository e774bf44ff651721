/**
 * Returns a function that measures the time since now, and never runs backwards when the clock is
 * set back. Meant for durations, not for times of day.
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
