import { wait } from './motion.ts';

// When the player leaves the page, a request for a seat or for a new game may still be on its way, or
// the page may not have found the player's seat yet, because it has just been opened. The stake would
// be lost unseen, so the page first waits for the reply.

/** If the server doesn't answer for this time, the player can leave nevertheless. */
const MAX_WAIT_MS = 10_000;

const pending = new Set<Promise<unknown>>();

/** Remembers a request that may lead to a stake until it is answered, and returns the request. */
export function trackStake<Reply>(request: Promise<Reply>): Promise<Reply> {
  pending.add(request);
  const end = () => pending.delete(request);
  request.then(end, end);
  return request;
}

let requestLeaving = (): void => {};
/**
 * Resolves when the player wants to leave. A page that waits for something else, such as the phone
 * being turned, then has to find out about stakes at once.
 */
export const leavingRequested = new Promise<void>(done => {
  requestLeaving = done;
});

/** Waits until the page knows whether the player has a stake. */
export async function stakesKnown(): Promise<void> {
  requestLeaving();
  while (pending.size > 0) {
    const answered = Promise.allSettled(pending).then(() => true);
    if (!(await Promise.race([answered, wait(MAX_WAIT_MS)]))) return;
    // Gives the page time to use the reply, which may lead to another request.
    await wait(0);
  }
}
