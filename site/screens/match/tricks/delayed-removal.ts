/**
 * Keeps a finished trick visible for `readMs`, then lets it leave the table. If the next card is
 * played earlier, `end` makes the trick leave at once.
 */
export function delayedRemoval(readMs: number, leaveMs: number) {
  let steps: ReturnType<typeof setTimeout>[] = [];
  let leave: (() => void) | undefined;

  const stop = () => {
    for (const step of steps) clearTimeout(step);
    steps = [];
    leave = undefined;
  };

  return {
    busy: () => steps.length > 0,
    stop,
    begin(go: () => void, done: () => void): void {
      stop();
      leave = go;
      const part = () => {
        leave = undefined;
        go();
      };
      const end = () => {
        stop();
        done();
      };
      steps = [setTimeout(part, readMs), setTimeout(end, readMs + leaveMs)];
    },
    end(): void {
      const go = leave;
      stop();
      go?.();
    },
  };
}
