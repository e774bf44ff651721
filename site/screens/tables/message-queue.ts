/**
 * Returns a function that handles the server's messages in the order of their arrival. With long
 * polling, a reply that contains a state or a table list may arrive together with newer messages.
 * These have to wait until the caller has used the reply; otherwise the reply's older data would
 * replace the newer data.
 */
export function messageQueue() {
  let waiting: (() => void)[] | undefined;

  return function receive(handle: () => void, isReply = false): void {
    if (waiting) {
      waiting.push(() => receive(handle, isReply));
      return;
    }
    handle();
    if (!isReply) return;
    const behind: (() => void)[] = [];
    waiting = behind;
    setTimeout(() => {
      waiting = undefined;
      for (const next of behind) next();
    });
  };
}
