import { wait } from './motion.ts';

/** Delay between a failed request and the next try. */
export const RETRY_MS = 3000;

/**
 * Repeats a request until it succeeds. `failed` is called after each failed try and can end the
 * retries by throwing an error.
 */
export async function retryUntilSuccess<T>(
  ask: () => Promise<T>,
  failed: (error: unknown, tries: number) => void = () => {},
): Promise<T> {
  for (let tries = 1; ; tries++) {
    try {
      return await ask();
    } catch (error) {
      failed(error, tries);
    }
    await wait(RETRY_MS);
  }
}
