/**
 * Returns a function that handles the game server's messages in the order of their arrival. With long
 * polling, an answer with a state and newer updates may arrive together. The caller uses the answer
 * only after its promise has resolved; messages behind it wait until then, so that the older state
 * doesn't replace a newer one.
 */
export function messageQueue() {
  let waiting: (() => void)[] | undefined;

  return function receive(handle: () => void, isAnswerWithState = false): void {
    if (waiting) {
      waiting.push(() => receive(handle, isAnswerWithState));
      return;
    }
    handle();
    if (!isAnswerWithState) return;
    const behind: (() => void)[] = [];
    waiting = behind;
    setTimeout(() => {
      waiting = undefined;
      for (const next of behind) next();
    });
  };
}
