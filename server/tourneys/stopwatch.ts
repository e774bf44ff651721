/** Time that only ever goes on, whatever becomes of the clock: for spans, not for hours. */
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
