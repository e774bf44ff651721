/**
 * Calls `frame` in every animation frame with the elapsed share of the time, from 0 to exactly 1.
 * Returns a function that stops the animation early, without a last call.
 */
export function tween(ms: number, frame: (part: number) => void, done?: () => void): () => void {
  let start: number | undefined;
  let request = requestAnimationFrame(function step(time) {
    start ??= time;
    const part = Math.min(1, (time - start) / ms);
    if (part < 1) request = requestAnimationFrame(step);
    frame(part);
    if (part === 1) done?.();
  });
  return () => cancelAnimationFrame(request);
}
