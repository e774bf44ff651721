/**
 * Returns a function that handles the server's messages in the order of their arrival. With long
 * polling, a reply that contains a state may arrive together with newer states. They have to wait
 * until the caller has used the reply; otherwise its older state would replace them.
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
